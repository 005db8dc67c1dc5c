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

    /// <summary>
    /// What a level asks for beyond all that board and trays can bring; nothing when it can be won. Where two cleared lines cross
    /// a block counts twice, but no level may need such luck.
    /// </summary>
    public static IEnumerable<(int ItemId, long Missing)> GetMissingItems(DRLevelData level)
    {
        var game = new JGameData();
        level = JLevelManager.ApplySettings(level);
        game.BeginLevel(level);
        int[]? gems = game.BringsGems && level.TovrinFrequency.Skip(1).Any(static weight => weight > 0) ? game.GetRoomForGems(level) : null;
        foreach (var (i, goal) in game.JLevelData.CurCollectSetting.Index())
        {
            long items = game.GetChessBoard().Cast<int>().Sum(block => game.CountItems(block, goal));
            if (gems != null)
                items += gems[i] * game.CountItems(goal.ItemId, goal);
            if (items < goal.ItemNeedCount)
                yield return (goal.ItemId, goal.ItemNeedCount - items);
        }
    }

    /// <summary>How often a block counts for a goal until it is gone; one that stays does so as often as needed.</summary>
    private long CountItems(int block, CollectItemInfo goal)
    {
        long items = 0;
        var met = new HashSet<int>();
        for (; block != BlockIds.Empty && met.Add(block); block = HitBlock(block))
            if (GoalOf(block) == goal)
                items++;
        return block == BlockIds.Empty || items == 0 ? items : goal.ItemNeedCount;
    }

    private CollectItemInfo? GoalOf(int block)
    {
        if (JLevelData.CurMode == JLevelMode.Score || block <= BlockIds.LastColour)
            return null;
        int target = JBlockHelper.Instance.GetBlockSettingData(block).TargetId;
        return JLevelData.CurCollectSetting.Find(goal => goal.ItemId == target);
    }
}
