using System.Numerics;
using Lumaret.Core;
using Lumaret.Generation.Weapons;

namespace Lumaret.Studio;

/// <summary>Finds the best place for a group, or for two that follow each other. Nothing here allocates.</summary>
public static class PlaceSearch
{
    private const float HoleCost = 10, LineWorth = 3;

    /// <summary>A pair is worth no more than this when the second group fits nowhere.</summary>
    private const float NoPair = 9999999;

    /// <param name="waiting">The groups that have to wait; it is bad when they fit nowhere afterwards.</param>
    /// <returns>Where its origin goes, or null when it fits nowhere.</returns>
    public static ChessPositionData? FindBest(SolverBoard board, BlockGroupInformation shape, ReadOnlySpan<BlockGroupInformation> waiting)
    {
        var best = new BestPlace();
        Try(board, shape, waiting, linesBefore: 0, itemsBefore: 0, ref best);
        return best.IsFound ? best.Cell : null;
    }

    /// <summary>Looks for the best places of two groups, the first of which is placed before the second.</summary>
    /// <returns>The score, lower for better ones, or null when they do not both fit.</returns>
    public static float? FindBestPair(SolverBoard board, BlockGroupInformation first, BlockGroupInformation second, ReadOnlySpan<BlockGroupInformation> waiting, out ChessPositionData firstCell, out ChessPositionData secondCell)
    {
        (firstCell, secondCell) = (default, default);
        float least = NoPair;
        var best = new BestPlace();
        foreach (var place in first.Placements)
        {
            if (!board.Taken.Fits(place.Cells))
                continue;
            best.ForgetScore();
            Try(board.Place(place.Cells, out int lines, out int items), second, waiting, lines, items, ref best);
            if (best.Score <= least)
                (least, firstCell, secondCell) = (best.Score, place.Origin, best.Cell);
        }
        return least < NoPair ? least : null;
    }

    /// <summary>How good a board is that a placement has left; lower is better.</summary>
    /// <param name="items">Special cells that were cleared. One is worth more than anything else.</param>
    public static float ScoreOf(BoardMask board, int lines, int items)
    {
        if (items > 0)
            return float.NegativeInfinity;
        int holes = BitOperations.PopCount(WeaponHelper.ClosedCells(~board.Bits));
        float complexity = Roughness.ComplexityOf(board);
        // The fuller the board, the more its outline counts, and the less the ragged edges within.
        float outer = Between(0.4f, 1.2f, complexity, 240, 330), inner = Between(1.6f, 0.5f, complexity, 240, 330);
        float edges = outer * Roughness.OutEdges(board.Bits) + inner * Roughness.InEdges(board.Bits);
        return HoleCost * holes + (edges - LineWorth * lines) + complexity / Between(5, 3, complexity, 0, 260);
    }

    private static void Try(SolverBoard board, BlockGroupInformation shape, ReadOnlySpan<BlockGroupInformation> waiting, int linesBefore, int itemsBefore, ref BestPlace best)
    {
        foreach (var place in shape.Placements)
        {
            if (!board.Taken.Fits(place.Cells))
                continue;
            var after = board.Place(place.Cells, out int lines, out int items).Taken;
            best.Judge(place.Origin, ScoreOf(after, linesBefore + lines, itemsBefore + items), CountStuck(after, waiting));
        }
    }

    private static int CountStuck(BoardMask board, ReadOnlySpan<BlockGroupInformation> waiting)
    {
        int stuck = 0;
        foreach (var shape in waiting)
            stuck += board.HasRoomFor(shape) ? 0 : 1;
        return stuck;
    }

    /// <summary>Goes from one value to another while the complexity goes through a range.</summary>
    private static float Between(float from, float to, float complexity, float start, float end) =>
        complexity < start ? from : complexity > end ? to : from + (to - from) * ((complexity - start) / (end - start));
}
