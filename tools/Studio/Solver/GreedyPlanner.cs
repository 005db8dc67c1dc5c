using Lumaret.Core;

namespace Lumaret.Studio;

/// <summary>Takes the move with the fewest ragged edges, and looks no further than whether the other groups can still follow.</summary>
/// <param name="keepsToClears">Whether other moves are left aside once one has been seen that clears a line.</param>
/// <param name="countsBorder">Whether edges along the border count, too.</param>
public sealed class GreedyPlanner(bool keepsToClears, bool countsBorder = true) : IPlanner
{
    public IReadOnlyList<PlannedMove> Plan(SolverBoard board, IReadOnlyList<BlockGroupInformation?> tray) =>
        (FindMove(board.Taken, tray, sparesOthers: true) ?? FindMove(board.Taken, tray, sparesOthers: false)) is { } move ? [move] : [];

    private PlannedMove? FindMove(BoardMask board, IReadOnlyList<BlockGroupInformation?> tray, bool sparesOthers)
    {
        PlannedMove? best = null;
        int leastOfClears = int.MaxValue, least = int.MaxValue;
        bool hasSeenClear = false;
        for (int slot = 0; slot < tray.Count; slot++)
        {
            BlockGroupInformation[] others = [.. tray.Where((_, other) => other != slot).OfType<BlockGroupInformation>()];
            foreach (var place in tray[slot] is { } shape ? shape.Placements : [])
            {
                if (!board.Fits(place.Cells))
                    continue;
                var after = board.Place(place.Cells, out int lines);
                hasSeenClear |= lines > 0;
                if (lines == 0 && hasSeenClear && keepsToClears)
                    continue;
                int edges = EdgesOf(board.Bits | place.Cells);
                ref int limit = ref lines > 0 ? ref leastOfClears : ref least;
                if (edges >= limit || (sparesOthers && !CanFollow(after, others)))
                    continue;
                limit = edges;
                best = new PlannedMove(slot, place.Origin);
            }
        }
        return best;
    }

    private int EdgesOf(ulong filled) => countsBorder ? Roughness.OutEdges(filled) : Roughness.InEdges(filled);

    /// <summary>Whether one of two groups can go somewhere so that the other still fits. The later one goes first, if it can.</summary>
    private static bool CanFollow(BoardMask board, BlockGroupInformation[] others)
    {
        if (others is not [var earlier, var later])
            return others.All(board.HasRoomFor);
        var (first, second) = board.HasRoomFor(later) ? (later, earlier) : (earlier, later);
        foreach (var place in first.Placements)
            if (board.Fits(place.Cells) && board.Place(place.Cells, out _).HasRoomFor(second))
                return true;
        return false;
    }
}
