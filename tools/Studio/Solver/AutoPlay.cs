using Lumaret.Core;
using Lumaret.Journey;

namespace Lumaret.Studio;

/// <summary>Lets a planner play rounds and levels to their end, without a window.</summary>
public static class AutoPlay
{
    /// <summary>The next move on any board, or null when nothing fits.</summary>
    public static PlannedMove? NextMove(IPlanner planner, BaseGameData game) =>
        planner.Plan(SolverBoard.Of(game.GetChessBoard()), Array.ConvertAll(game.GetBottomBlocks(), static group => group == null ? null : Shapes.Get(group.ShapeId))) is [var move, ..] ? move : null;

    /// <returns>How many groups were placed.</returns>
    public static int PlayRound(EmulationGame game, IPlanner planner, int mostGroups = int.MaxValue)
    {
        int groups = 0;
        for (game.StartNewGame(); !game.IsOver && groups < mostGroups && NextMove(planner, game.Data) is { } move; groups++)
            game.PutBlock(move.Slot, move.Cell);
        return groups;
    }

    /// <param name="curLevel">How far in the journey the level stands, from 0.</param>
    public static int PlayLevel(TovrinEditorGame game, DRLevelData level, int curLevel, IPlanner planner)
    {
        int groups = 0;
        for (game.StartNewGame(level, curLevel); !game.IsOver && NextMove(planner, game.Data) is { } move; groups++)
            game.PutBlockOnChess(move.Slot, move.Cell);
        return groups;
    }
}
