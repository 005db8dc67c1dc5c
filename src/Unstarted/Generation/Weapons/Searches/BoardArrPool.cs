using Lumaret.Core;

namespace Lumaret.Generation.Weapons;

/// <summary>Lends scratch copies of grids to those who try out moves on them. Searches on bits need none.</summary>
public static class BoardArrPool
{
    /// <summary>A copy of the board, until it is released.</summary>
    public static int[,] Acquire(int[,] board)
    {
        var boards = Host.Current.Single<Boards>();
        if (!boards.Spare.TryPop(out int[,]? copy))
            copy = new int[BoardMask.Size, BoardMask.Size];
        Array.Copy(board, copy, copy.Length);
        boards.Lent.Add(copy);
        return copy;
    }

    /// <summary>Takes a copy back. A board that is not lent is left alone.</summary>
    public static void Release(int[,] board)
    {
        var boards = Host.Current.Single<Boards>();
        if (boards.Lent.Remove(board))
            boards.Spare.Push(board);
    }

    private sealed class Boards
    {
        public Stack<int[,]> Spare { get; } = [];

        public HashSet<int[,]> Lent { get; } = [];
    }
}
