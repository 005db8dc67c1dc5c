using Lumaret.Core;

namespace Lumaret.Journey;

/// <summary>A cleared line has gone through a block.</summary>
public readonly record struct BlockHit(ChessPositionData Cell, int Was, int Becomes);

/// <summary>An item that counts for a goal, on the cell where it was.</summary>
public readonly record struct CollectedItem(ChessPositionData Cell, int ItemId);

/// <summary>How clears count for the goals.</summary>
public sealed partial class JGameData
{
    private readonly List<BlockHit> hits = [];
    private readonly List<CollectedItem> collected = [];

    /// <summary>What the last placement has hit, in this order.</summary>
    public IReadOnlyList<BlockHit> Hits => hits;

    /// <summary>What the last placement has brought for the goals.</summary>
    public IReadOnlyList<CollectedItem> Collected => collected;

    /// <summary>
    /// Clears line by line. Where two of them cross, the second meets what the first has left; a block that has gone with the
    /// first counts for both.
    /// </summary>
    public override void ClearLine(IReadOnlyList<int> canClearLines)
    {
        hits.Clear();
        collected.Clear();
        int[,] board = GetChessBoard();
        foreach (int line in canClearLines)
            foreach (var cell in LineId.CellsOf(line))
            {
                int block = board[cell.X, cell.Y];
                if (block == BlockIds.Empty)
                    block = hits.FindLast(hit => hit.Cell == cell).Was;
                else
                    hits.Add(new BlockHit(cell, block, board[cell.X, cell.Y] = HitBlock(block)));
                if (GoalOf(block) is not { } goal)
                    continue;
                goal.ItemCollectedCount++;
                collected.Add(new CollectedItem(cell, goal.ItemId));
            }
    }

    private CollectItemInfo? GoalOf(int block)
    {
        if (JLevelData.CurMode == JLevelMode.Score || block <= BlockIds.LastColour)
            return null;
        int target = JBlockHelper.Instance.GetBlockSettingData(block).TargetId;
        return JLevelData.CurCollectSetting.Find(goal => goal.ItemId == target);
    }
}
