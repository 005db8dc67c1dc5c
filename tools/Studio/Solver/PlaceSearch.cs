using System.Numerics;
using Lumaret.Core;
using Lumaret.Generation.Weapons;

namespace Lumaret.Studio;

/// <summary>Finds the best place for a group, or for two that follow each other. Nothing here allocates.</summary>
/// <param name="weights">What it goes by, when not by the usual.</param>
public sealed class PlaceSearch(SearchWeights? weights = null)
{
    private readonly SearchWeights weights = weights ?? new();

    /// <param name="waiting">The groups that have to wait; it is bad when they fit nowhere afterwards.</param>
    /// <returns>Where its origin goes, or null when it fits nowhere.</returns>
    public ChessPositionData? FindBest(SolverBoard board, BlockGroupInformation shape, ReadOnlySpan<BlockGroupInformation> waiting)
    {
        ChessPositionData? best = null;
        var (leastScore, leastStuck) = (0f, 0);
        foreach (var place in shape.Placements)
        {
            if (!board.Taken.Fits(place.Cells))
                continue;
            var after = board.Place(place.Cells, out int lines, out int items).Taken;
            float score = ScoreOf(after, lines, items);
            int stuck = CountStuck(after, waiting);
            if (best is not { } cell)
                (best, leastScore) = (place.Origin, score); // taken for one that leaves room for all
            else if (stuck < leastStuck || score < leastScore || (score == leastScore && place.Origin.X + place.Origin.Y < cell.X + cell.Y))
                (best, leastScore, leastStuck) = (place.Origin, score, stuck);
        }
        return best;
    }

    /// <summary>Looks for the best places of two groups, the first of which is placed before the second.</summary>
    /// <param name="isReverse">Whether they have been tried in the other order: then what comes to the same is left out.</param>
    /// <returns>
    /// How many of the waiting groups fit nowhere afterwards, and the score; lower is better, and no score makes up for a group
    /// that is stuck. Null when the two do not both fit.
    /// </returns>
    public (int Stuck, float Score)? FindBestPair(
        SolverBoard board, BlockGroupInformation first, BlockGroupInformation second, ReadOnlySpan<BlockGroupInformation> waiting,
        bool isReverse, out ChessPositionData firstCell, out ChessPositionData secondCell)
    {
        (firstCell, secondCell) = (default, default);
        (int Stuck, float Score)? least = null;
        foreach (var place in first.Placements)
        {
            if (!board.Taken.Fits(place.Cells))
                continue;
            var between = board.Place(place.Cells, out int lines, out int items);
            foreach (var next in second.Placements)
            {
                // The order matters only when one of them clears something alone.
                if (!between.Taken.Fits(next.Cells) || (isReverse && lines == 0 && board.Taken.With(next.Cells).FullLineCount == 0))
                    continue;
                var after = between.Place(next.Cells, out int moreLines, out int moreItems).Taken;
                int stuck = CountStuck(after, waiting);
                if (stuck > least?.Stuck)
                    continue;
                float score = ScoreOf(after, lines + moreLines, items + moreItems);
                if (least is null || stuck < least.Value.Stuck || score < least.Value.Score)
                    (least, firstCell, secondCell) = ((stuck, score), place.Origin, next.Origin);
            }
        }
        return least;
    }

    /// <summary>How good a board is that a placement has left; lower is better.</summary>
    /// <param name="items">Special cells that were cleared.</param>
    private float ScoreOf(BoardMask board, int lines, int items)
    {
        int holes = BitOperations.PopCount(WeaponHelper.ClosedCells(~board.Bits));
        float complexity = Roughness.ComplexityOf(board);
        // The fuller the board, the more its outline counts, and the less the ragged edges within.
        float outer = Between(
            weights.OutEdgeStartValue, weights.OutEdgeEndValue, complexity, weights.EdgeStartChangeWeight, weights.EdgeEndChangeWeight);
        float inner = Between(
            weights.InEdgeStartValue, weights.InEdgeEndValue, complexity, weights.EdgeStartChangeWeight, weights.EdgeEndChangeWeight);
        float edges = outer * Roughness.OutEdges(board.Bits) + inner * Roughness.InEdges(board.Bits);
        float worth = weights.ClearLinePer * lines + (items > 0 ? weights.ClearSpecialLinePer * items : 0);
        float divisor = Between(
            weights.WeightStartValue, weights.WeightEndValue, complexity, weights.WeightStartChangeWeight, weights.WeightEndChangeWeight);
        return weights.DeadNumsPer * holes + (edges - worth) + complexity / divisor;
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
        complexity <= start ? from : complexity >= end ? to : from + (to - from) * ((complexity - start) / (end - start));
}
