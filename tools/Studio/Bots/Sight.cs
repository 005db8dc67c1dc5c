using System.Numerics;
using Lumaret.Core;

namespace Lumaret.Studio;

/// <summary>A board as a player sees it who plays for something.</summary>
/// <param name="Items">The cells with something that counts for a goal.</param>
/// <param name="Lasting">The cells that stay taken when a line through them is cleared.</param>
public readonly record struct Sight(BoardMask Board, ulong Items = 0, ulong Lasting = 0)
{
    /// <summary>How far the lines with items are filled, in cells.</summary>
    public int Promise
    {
        get
        {
            int cells = 0;
            for (int i = 0; Items != 0 && i < BoardMask.Size; i++)
            {
                ulong row = BoardMask.Row(i), column = BoardMask.Column(i);
                cells += (Items & row) == 0 ? 0 : BitOperations.PopCount(Board.Bits & row);
                cells += (Items & column) == 0 ? 0 : BitOperations.PopCount(Board.Bits & column);
            }
            return cells;
        }
    }

    public static implicit operator Sight(BoardMask board) => new(board);

    /// <summary>What it looks like once the cells are taken and full lines are cleared.</summary>
    public Sight Place(ulong cells, out int lines, out int collected)
    {
        var filled = Board.With(cells);
        ulong rows = filled.FullRows, columns = filled.FullColumns, cleared = rows | columns, gone = cleared & ~Lasting;
        lines = (BitOperations.PopCount(rows) + BitOperations.PopCount(columns)) / BoardMask.Size;
        collected = BitOperations.PopCount(Items & cleared);
        return new Sight(filled.Without(gone), Items & ~gone, Lasting);
    }

    /// <summary>Whether the groups can all be placed in some order.</summary>
    public bool CanPlaceAll(ReadOnlySpan<BlockGroupInformation> groups)
    {
        if (groups.Length == 1)
            return Board.HasRoomFor(groups[0]);
        for (int first = 0; first < groups.Length; first++)
        {
            BlockGroupInformation[] others = [.. groups[..first], .. groups[(first + 1)..]];
            foreach (var place in groups[first].Placements)
            {
                if (Board.Fits(place.Cells) && Place(place.Cells, out _, out _).CanPlaceAll(others))
                    return true;
            }
        }
        return false;
    }
}
