using Lumaret.Core;
using Lumaret.Generation.Weapons;

namespace Lumaret.Tests.Generation.Weapons;

/// <summary>A placement with all that searches compare, worked out on the grid in the plainest way.</summary>
internal sealed record Trial(GenBlockStruct Block, int[,] Board, int InEdges, int OutEdges, int Lines)
{
    public int Id => Block.Id;
}

/// <summary>Tries every placement, cell by cell. The fast searches have to agree with what follows from these trials.</summary>
internal static class SlowSearch
{
    private static readonly (int X, int Y)[] Sides = [(0, 1), (0, -1), (1, 0), (-1, 0)];

    /// <summary>By shape, then column by column from the left, each from below.</summary>
    public static List<Trial> TryAll(IEnumerable<int> ids, int[,] board) =>
        [.. from id in ids
            from x in Enumerable.Range(0, 8)
            from y in Enumerable.Range(0, 8)
            let cells = Shapes.Get(id).BlocksPosition
            where cells.All(c => IsInside(x + c.X, y + c.Y) && board[x + c.X, y + c.Y] == 0)
            select Try(new GenBlockStruct(id, x, y), board)];

    public static int InEdges(int[,] board) => CountSides(board, outside: 0);

    public static int OutEdges(int[,] board) => CountSides(board, outside: 1);

    /// <summary>Takes one from every cell of a full line, twice where two cross.</summary>
    public static int[,] Clear(int[,] before)
    {
        int[,] board = (int[,])before.Clone();
        var all = Enumerable.Range(0, 8).ToList();
        var columns = all.Where(x => all.All(y => before[x, y] != 0)).ToList();
        var rows = all.Where(y => all.All(x => before[x, y] != 0)).ToList();
        foreach (int i in all)
        {
            columns.ForEach(x => board[x, i]--);
            rows.ForEach(y => board[i, y]--);
        }
        return board;
    }

    public static bool FitsSomewhere(int id, int[,] board) => TryAll([id], board).Count > 0;

    private static Trial Try(GenBlockStruct block, int[,] before)
    {
        int[,] board = WeaponHelper.PutBlock(block, (int[,])before.Clone());
        var all = Enumerable.Range(0, 8).ToList();
        int lines = all.Count(x => all.All(y => board[x, y] != 0)) + all.Count(y => all.All(x => board[x, y] != 0));
        return new Trial(block, board, InEdges(board), OutEdges(board), lines);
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
