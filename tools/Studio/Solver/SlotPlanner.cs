using Lumaret.Core;

namespace Lumaret.Studio;

/// <summary>Places the groups one by one, in the order of their slots. One that fits nowhere waits for a clear.</summary>
/// <param name="weights">What the search goes by, when not by the usual.</param>
public sealed class SlotPlanner(SearchWeights? weights = null) : IPlanner
{
    private readonly PlaceSearch search = new(weights);

    public IReadOnlyList<PlannedMove> Plan(SolverBoard board, IReadOnlyList<BlockGroupInformation?> tray)
    {
        var moves = new List<PlannedMove>();
        var grey = new List<int>();
        for (int slot = 0; slot < tray.Count; slot++)
            if (tray[slot] != null)
                Place(slot, [.. tray.Skip(slot + 1).OfType<BlockGroupInformation>(), .. grey.Select(other => tray[other]!)]);
        return moves;

        void Place(int slot, BlockGroupInformation[] waiting)
        {
            if (!TryPlace(slot, waiting, out int lines))
            {
                grey.Add(slot);
                return;
            }
            for (int i = grey.Count - 1; i >= 0 && lines > 0; i--)
                if (TryPlace(grey[i], waiting, out _))
                    grey.RemoveAt(i);
        }

        bool TryPlace(int slot, BlockGroupInformation[] waiting, out int lines)
        {
            lines = 0;
            var shape = tray[slot]!;
            if (search.FindBest(board, shape, waiting) is not { } cell)
                return false;
            board = board.Place(shape.CellsAt(cell.X, cell.Y)!.Value, out lines, out _);
            moves.Add(new PlannedMove(slot, cell));
            return true;
        }
    }
}
