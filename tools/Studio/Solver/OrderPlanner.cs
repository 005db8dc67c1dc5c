/*
 * Tries ordered pairs of the tray's groups with PlaceSearch and leads with the pair that comes out
 * lowest. SlotPlanner then places the other groups on the board that this pair leaves. When no two
 * groups fit together, SlotPlanner plans the whole tray.
 */
using Lumaret.Core;

namespace Lumaret.Studio;

/// <summary>Finds the two groups that go together best, in either order, before the others.</summary>
/// <param name="weights">What the search goes by, when not by the usual.</param>
public sealed class OrderPlanner(SearchWeights? weights = null) : IPlanner
{
    private readonly PlaceSearch search = new(weights);
    private readonly SlotPlanner rest = new(weights);

    public IReadOnlyList<PlannedMove> Plan(SolverBoard board, IReadOnlyList<BlockGroupInformation?> tray)
    {
        if (FindPair(board, tray) is not var (first, second))
            return rest.Plan(board, tray);
        BlockGroupInformation?[] left = [.. tray];
        foreach (var move in new[] { first, second })
        {
            // The cell has come from this shape's own placements, so CellsAt has a value here.
            board = board.Place(tray[move.Slot]!.CellsAt(move.Cell.X, move.Cell.Y)!.Value, out _, out _);
            left[move.Slot] = null;
        }
        return [first, second, .. rest.Plan(board, left)];
    }

    private (PlannedMove First, PlannedMove Second)? FindPair(SolverBoard board, IReadOnlyList<BlockGroupInformation?> tray)
    {
        (PlannedMove, PlannedMove)? best = null;
        // Stuck is compared before Score, so any pair found beats this start; on a tie the earlier
        // pair stays.
        var least = (Stuck: int.MaxValue, Score: 0f);
        // Equal shapes are searched once: with ids 7, 7, 9 only three of the six ordered pairs
        // are.
        var tried = new HashSet<(int, int)>();
        for (int i = 0; i < tray.Count; i++)
            for (int k = 0; k < tray.Count; k++)
            {
                if (i == k || tray[i] is not { } first || tray[k] is not { } second || !tried.Add((first.Id, second.Id)))
                    continue;
                BlockGroupInformation[] waiting = [.. tray.Where((_, slot) => slot != i && slot != k).OfType<BlockGroupInformation>()];
                if (search.FindBestPair(board, first, second, waiting, isReverse: k < i, out var cell, out var next) is { } found
                    && found.CompareTo(least) < 0)
                    (least, best) = (found, (new PlannedMove(i, cell), new PlannedMove(k, next)));
            }
        return best;
    }
}
