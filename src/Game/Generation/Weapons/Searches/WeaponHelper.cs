using Lumaret.Core;

namespace Lumaret.Generation.Weapons;

/// <summary>
/// What offers, rules and reports ask about a board and the shapes that could be put on it. Origins are tried column by
/// column from the left, each from below; "the first" is the first in that order.
/// </summary>
public static partial class WeaponHelper
{
    private const int Last = BoardMask.Size - 1;

    public static IReadOnlyList<ChessPositionData> GetStandardBlockArr(int blockId) => Shapes.Get(blockId).BlocksPosition;

    public static int GetBlockSize(int blockId) => GetStandardBlockArr(blockId).Count;

    public static int GetEmptyCount(WeaponBoard board) => BoardMask.Size * BoardMask.Size - board.Mask.Count;

    /// <summary>Whether the shape fits with its origin on this cell.</summary>
    public static bool CanPut(int blockId, int x, int y, WeaponBoard board) =>
        Shapes.Get(blockId).CellsAt(x, y) is { } cells && board.Fits(cells);

    /// <summary>Whether the shape fits anywhere.</summary>
    public static bool BlockCanPut(int blockId, WeaponBoard board) => board.Mask.HasRoomFor(Shapes.Get(blockId));

    /// <summary>Sorts out the shapes that fit nowhere; both lists keep the order.</summary>
    public static List<int> AllBlockCanPut(IEnumerable<int> blockIds, WeaponBoard board, out List<int> canNotPut)
    {
        var canPut = new List<int>();
        canNotPut = [];
        foreach (int id in blockIds)
            (BlockCanPut(id, board) ? canPut : canNotPut).Add(id);
        return canPut;
    }

    /// <summary>Writes 1 into the shape's cells. The caller knows that it fits.</summary>
    public static int[,] PutBlock(int blockId, int x, int y, int[,] board)
    {
        foreach (var cell in GetStandardBlockArr(blockId))
            board[x + cell.X, y + cell.Y] = 1;
        return board;
    }

    public static int[,] PutBlock(GenBlockStruct block, int[,] board) => PutBlock(block.Id, block.X, block.Y, board);

    /// <summary>Whether a full line stands on the board once the shape lies there. The caller knows that it fits.</summary>
    public static bool CanClearBlockArr(int blockId, int x, int y, WeaponBoard board) =>
        Shapes.Get(blockId).CellsAt(x, y) is { } cells && HasFullLine(board.Filled | cells);

    /// <summary>Takes one from every cell of a full line, twice where two of them cross.</summary>
    public static int[,] ClearBoard(int[,] board)
    {
        var mask = ((WeaponBoard)board).Mask;
        ulong columns = mask.FullColumns, rows = mask.FullRows;
        for (int x = 0; x < BoardMask.Size; x++)
        {
            for (int y = 0; y < BoardMask.Size; y++)
            {
                ulong cell = BoardMask.Cell(x, y);
                board[x, y] -= ((columns & cell) != 0 ? 1 : 0) + ((rows & cell) != 0 ? 1 : 0);
            }
        }
        return board;
    }

    /// <summary>Empties the full lines.</summary>
    /// <param name="itemCount">How many of the emptied cells held more than 9, which stands for an item.</param>
    public static int[,] ClearBoard(int[,] board, out int clearLineCount, out int itemCount)
    {
        var mask = ((WeaponBoard)board).Mask;
        ulong full = mask.FullColumns | mask.FullRows;
        clearLineCount = mask.FullLineCount;
        itemCount = 0;
        for (int x = 0; x < BoardMask.Size; x++)
        {
            for (int y = 0; y < BoardMask.Size; y++)
            {
                if ((full & BoardMask.Cell(x, y)) == 0)
                    continue;
                itemCount += board[x, y] > BlockIds.LastColour ? 1 : 0;
                board[x, y] = 0;
            }
        }
        return board;
    }
}
