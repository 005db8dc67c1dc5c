using Lumaret.Core;
using Lumaret.Foundation;
using Lumaret.Journey;
using Lumaret.Studio;

namespace Lumaret.Bench.Bots;

/// <summary>A tray as the player met it.</summary>
/// <param name="IsSolvable">Whether it can be placed whole.</param>
internal readonly record struct LevelTray(int Weapon, bool IsSolvable);

/// <summary>A try at a level that a bot has played to its end.</summary>
/// <param name="Offset">How hard it was.</param>
/// <param name="Groups">Placements.</param>
/// <param name="Progress">The share of the goal that was reached.</param>
internal sealed record LevelTry(float Offset, bool IsWon, int Groups, float Progress, IReadOnlyList<LevelTray> Trays)
{
    /// <param name="random">Chance in the player's head; that of the game is its own.</param>
    public static LevelTry Play(TovrinEditorGame game, DRLevelData level, int curLevel, Bot bot, Random random)
    {
        var trays = new List<LevelTray>();
        var shapes = new BlockGroupInformation?[GameConfig.DepthCount];
        int groups = 0;
        game.StartNewGame(level, curLevel);
        while (!game.IsOver)
        {
            var tray = game.Data.GetBottomBlocks();
            for (int slot = 0; slot < shapes.Length; slot++)
                shapes[slot] = tray[slot] is { } group ? Shapes.Get(group.ShapeId) : null;
            var sight = LookAt(game.Data);
            if (groups % GameConfig.DepthCount == 0)
                trays.Add(new(game.Data.JStrategyData.CurWeaponId, sight.CanPlaceAll(shapes!)));
            if (bot.Choose(sight, shapes, random) is not { } move)
                throw new InvalidOperationException("The game waits for a move, and there is none.");
            game.PutBlockOnChess(move.Slot, move.Place.Origin);
            groups++;
        }
        var end = game.Data.JLevelData;
        return new LevelTry(game.Data.JStrategyData.JourneyFuuuTarget, game.IsWon, groups, (float)end.GetCurLevelProcessCount() / end.GetTargetLevelProcessCount(), trays);
    }

    private static Sight LookAt(JGameData data)
    {
        ulong items = 0, lasting = 0;
        int[,] board = data.GetChessBoard();
        var goals = data.JLevelData.CurCollectSetting;
        for (int x = 0; x < BoardMask.Size; x++)
            for (int y = 0; y < BoardMask.Size; y++)
            {
                if (board[x, y] <= BlockIds.LastColour)
                    continue;
                var kind = JBlockHelper.Instance.GetBlockSettingData(board[x, y]);
                int target = kind.TargetId != 0 || kind.ConvertedId == 0 ? kind.TargetId : JBlockHelper.Instance.GetBlockSettingData(kind.ConvertedId).TargetId;
                if (goals.Exists(goal => goal.ItemId == target && goal.ItemCollectedCount < goal.ItemNeedCount))
                    items |= BoardMask.Cell(x, y);
                if (kind.AfterHit != BlockIds.Empty)
                    lasting |= BoardMask.Cell(x, y);
            }
        return new Sight(data.BasicData.Mask, items, lasting);
    }
}
