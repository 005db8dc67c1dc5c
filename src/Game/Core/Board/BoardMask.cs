using System.Numerics;

namespace Lumaret.Core;

/// <summary>
/// Which cells of the board are taken, one bit each: cell (x, y) is bit x + 8·y. Rules, offers and bots search on it,
/// so nothing here allocates.
/// </summary>
public readonly record struct BoardMask(ulong Bits)
{
    public const int Size = GameConfig.chessRank;

    private const ulong LeftColumn = 0x0101010101010101, BottomRow = 0xFF;

    public static readonly BoardMask Empty, Full = new(ulong.MaxValue);

    /// <summary>How many cells are taken.</summary>
    public int Count => BitOperations.PopCount(Bits);

    /// <summary>All cells of the full rows.</summary>
    public ulong FullRows
    {
        get
        {
            // A row is a byte. Halving it three times leaves its lowest bit when all eight were set.
            ulong full = Bits & (Bits >> 4);
            full &= full >> 2;
            full &= full >> 1;
            return (full & LeftColumn) * BottomRow;
        }
    }

    /// <summary>All cells of the full columns.</summary>
    public ulong FullColumns
    {
        get
        {
            ulong full = Bits & BitOperations.RotateRight(Bits, 32);
            full &= BitOperations.RotateRight(full, 16);
            return full & BitOperations.RotateRight(full, 8);
        }
    }

    /// <summary>How many rows and columns are full.</summary>
    public int FullLineCount => (BitOperations.PopCount(FullRows) + BitOperations.PopCount(FullColumns)) / Size;

    public bool this[int x, int y] => (Bits & Cell(x, y)) != 0;

    public static ulong Cell(int x, int y) => 1UL << (x + Size * y);

    public static ulong Row(int y) => BottomRow << (Size * y);

    public static ulong Column(int x) => LeftColumn << x;

    /// <summary>Reads a grid [x, y]; every value above 0 is a taken cell.</summary>
    public static BoardMask Of(int[,] board)
    {
        ulong bits = 0;
        for (int x = 0; x < Size; x++)
            for (int y = 0; y < Size; y++)
                if (board[x, y] > 0)
                    bits |= Cell(x, y);
        return new BoardMask(bits);
    }

    /// <param name="lineId">See <see cref="LineId"/>.</param>
    public bool IsFull(int lineId) => (~Bits & LineId.Cells(lineId)) == 0;

    /// <param name="cells">A shape where it would lie, as <see cref="BlockGroupInformation.Placements"/> gives it.</param>
    public bool Fits(ulong cells) => (Bits & cells) == 0;

    public BoardMask With(ulong cells) => new(Bits | cells);

    public BoardMask Without(ulong cells) => new(Bits & ~cells);

    /// <summary>The board once the cells are taken and all lines that are full then are empty again.</summary>
    public BoardMask Place(ulong cells, out int lines)
    {
        var filled = With(cells);
        // Both directions are judged before either is emptied: a crossing cell counts for its row and its column.
        ulong rows = filled.FullRows, columns = filled.FullColumns;
        if ((rows | columns) == 0)
        {
            lines = 0;
            return filled;
        }
        lines = (BitOperations.PopCount(rows) + BitOperations.PopCount(columns)) / Size;
        return filled.Without(rows | columns);
    }

    /// <summary>The cells where the shape's origin can lie so that the whole shape lies on free cells.</summary>
    public ulong OriginsFor(BlockGroupInformation shape)
    {
        ulong free = ~Bits, origins = shape.OriginsOnBoard;
        foreach (int shift in shape.Shifts)
            origins &= shift >= 0 ? free >> shift : free << -shift;
        return origins;
    }

    public bool HasRoomFor(BlockGroupInformation shape) => OriginsFor(shape) != 0;
}
