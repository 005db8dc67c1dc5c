using Lumaret.Core;
using Lumaret.Generation.Weapons;

namespace Lumaret.Tests.Generation.Weapons;

/// <summary>A placement with all that searches compare, worked out on the grid in the plainest way.</summary>
internal sealed record Trial(GenBlockStruct Block, int[,] Board)
{
    public int Id => Block.Id;

    public int InEdges { get; } = SlowSearch.InEdges(Board);

    public int OutEdges { get; } = SlowSearch.OutEdges(Board);

    public int Lines { get; } = SlowSearch.FullLines(Board).Count(isFull => isFull);
}

/// <summary>Tries every placement, cell by cell. The fast searches have to agree with what follows from these trials.</summary>
internal static class SlowSearch
{
    private static readonly (int X, int Y)[] Sides = [(0, 1), (0, -1), (1, 0), (-1, 0)];

    /// <summary>By shape, then column by column from the left, each from below.</summary>
    public static List<Trial> TryAll(IEnumerable<int> ids, int[,] board)
    {
        var trials = new List<Trial>();
        foreach (int id in ids)
        {
            for (int x = 0; x < 8; x++)
            {
                for (int y = 0; y < 8; y++)
                {
                    if (Fits(id, x, y, board))
                        trials.Add(new Trial(new GenBlockStruct(id, x, y), WeaponHelper.PutBlock(id, x, y, (int[,])board.Clone())));
                }
            }
        }
        return trials;
    }

    public static bool FitsSomewhere(int id, int[,] board)
    {
        for (int x = 0; x < 8; x++)
            for (int y = 0; y < 8; y++)
                if (Fits(id, x, y, board))
                    return true;
        return false;
    }

    public static int InEdges(int[,] board) => CountSides(board, outside: 0);

    public static int OutEdges(int[,] board) => CountSides(board, outside: 1);

    /// <summary>Of the eight columns and then the eight rows, which are full.</summary>
    public static bool[] FullLines(int[,] board)
    {
        bool[] full = new bool[16];
        Array.Fill(full, true);
        for (int x = 0; x < 8; x++)
            for (int y = 0; y < 8; y++)
                if (board[x, y] == 0)
                    full[x] = full[8 + y] = false;
        return full;
    }

    /// <summary>Takes one from every cell of a full line, twice where two cross.</summary>
    public static int[,] Clear(int[,] before)
    {
        int[,] board = (int[,])before.Clone();
        bool[] full = FullLines(before);
        for (int x = 0; x < 8; x++)
            for (int y = 0; y < 8; y++)
                board[x, y] -= (full[x] ? 1 : 0) + (full[8 + y] ? 1 : 0);
        return board;
    }

    public static bool Fits(int id, int x, int y, int[,] board)
    {
        foreach (var cell in Shapes.Get(id).BlocksPosition)
            if (!IsInside(x + cell.X, y + cell.Y) || board[x + cell.X, y + cell.Y] != 0)
                return false;
        return true;
    }

    private static int CountSides(int[,] board, int outside)
    {
        int count = 0;
        for (int x = 0; x < 8; x++)
            for (int y = 0; y < 8; y++)
                foreach (var side in Sides)
                    if (board[x, y] != 0)
                        count += !IsInside(x + side.X, y + side.Y) ? outside : board[x + side.X, y + side.Y] == 0 ? 1 : 0;
        return count;
    }

    private static bool IsInside(int x, int y) => x is >= 0 and < 8 && y is >= 0 and < 8;
}
