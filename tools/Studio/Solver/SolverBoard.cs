using System.Numerics;
using Lumaret.Core;

namespace Lumaret.Studio;

/// <summary>A board of any mode, as the solver sees it: a full line becomes empty, whatever its cells hold.</summary>
/// <param name="Special">The cells with something to collect or to break.</param>
public readonly record struct SolverBoard(BoardMask Taken, ulong Special = 0)
{
    private const int LastPlainId = 99;

    /// <summary>Reads a grid [x, y] of block ids.</summary>
    public static SolverBoard Of(int[,] ids)
    {
        ulong special = 0;
        for (int x = 0; x < BoardMask.Size; x++)
            for (int y = 0; y < BoardMask.Size; y++)
                if (ids[x, y] > LastPlainId)
                    special |= BoardMask.Cell(x, y);
        return new SolverBoard(BoardMask.Of(ids), special);
    }

    /// <param name="items">How many special cells are cleared.</param>
    public SolverBoard Place(ulong cells, out int lines, out int items)
    {
        var after = Taken.Place(cells, out lines);
        ulong left = Special & after.Bits;
        items = BitOperations.PopCount(Special ^ left);
        return new SolverBoard(after, left);
    }
}
