using Lumaret.Core;
using Lumaret.Journey;

namespace Lumaret.Studio;

/// <summary>A tray as the player met it.</summary>
/// <param name="IsSolvable">Whether it can be placed whole.</param>
public readonly record struct LevelTray(int Weapon, bool IsSolvable);

/// <summary>A try at a level that a bot has played to its end.</summary>
/// <param name="Offset">How hard it was.</param>
/// <param name="IsSaved">Whether it was lost, and then won with a second chance.</param>
/// <param name="Groups">Placements, without those after a second chance. So are the others.</param>
/// <param name="Progress">The share of the goal that was reached.</param>
public sealed record LevelTry(float Offset, bool IsWon, bool IsSaved, int Groups, float Progress, IReadOnlyList<LevelTray> Trays)
{
    private const int MostGroups = 1000;

    /// <param name="random">Chance in the player's head; that of the game is its own.</param>
    public static LevelTry Play(TovrinEditorGame game, DRLevelData level, int curLevel, Bot bot, Random random)
    {
        var trays = new List<LevelTray>();
        game.StartNewGame(level, curLevel);
        int groups = PlayOn(game, bot, random, trays);
        var end = game.Data.JLevelData;
        var played = new LevelTry(game.Data.JStrategyData.JourneyFuuuTarget, game.IsWon, IsSaved: false, groups, (float)end.GetCurLevelProcessCount() / end.GetTargetLevelProcessCount(), trays);
        if (!game.CanRevive)
            return played;
        game.Revive();
        PlayOn(game, bot, random, []);
        return played with { IsSaved = game.IsWon };
    }

    /// <returns>How many groups have been placed. A bot that cannot reach the goal gives up some day.</returns>
    private static int PlayOn(TovrinEditorGame game, Bot bot, Random random, List<LevelTray> trays)
    {
        var shapes = new BlockGroupInformation?[GameConfig.DepthCount];
        int groups = 0;
        while (!game.IsOver && groups < MostGroups)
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
        return groups;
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
