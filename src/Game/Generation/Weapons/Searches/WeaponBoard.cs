using Lumaret.Core;

namespace Lumaret.Generation.Weapons;

/// <summary>
/// The board as offers see it. A full line takes one from each of its cells; the journey's cells can hold more than one.
/// A crossing cell of two full lines that held 1 goes below 0 and stays filled: offers are made by that rule, although
/// the player's own board is emptied. A value, so a search tries out a placement without copying a grid.
/// </summary>
public readonly record struct WeaponBoard
{
    // A search clears three times at most, which takes no more than six from a cell.
    private const int MostHitPoints = 8;

    private readonly ulong lasting; // cells that no search can empty
    private readonly ulong ones, twos, fours; // what the other cells hold beyond 1, as binary digits

    private WeaponBoard(ulong filled, ulong lasting, ulong ones, ulong twos, ulong fours)
    {
        Filled = filled;
        this.lasting = lasting;
        this.ones = ones;
        this.twos = twos;
        this.fours = fours;
    }

    public ulong Filled { get; }

    public BoardMask Mask => new(Filled);

    /// <summary>Reads a grid [x, y], where 0 is an empty cell.</summary>
    public static implicit operator WeaponBoard(int[,] board)
    {
        ulong filled = 0, lasting = 0, ones = 0, twos = 0, fours = 0;
        for (int x = 0; x < BoardMask.Size; x++)
        {
            for (int y = 0; y < BoardMask.Size; y++)
            {
                int value = board[x, y];
                if (value == 0)
                    continue;
                ulong cell = BoardMask.Cell(x, y);
                filled |= cell;
                if (value == 1)
                    continue;
                if (value is < 0 or > MostHitPoints)
                {
                    lasting |= cell;
                    continue;
                }
                int beyond = value - 1;
                ones |= (beyond & 1) != 0 ? cell : 0;
                twos |= (beyond & 2) != 0 ? cell : 0;
                fours |= (beyond & 4) != 0 ? cell : 0;
            }
        }
        return new WeaponBoard(filled, lasting, ones, twos, fours);
    }

    public bool Fits(ulong cells) => (Filled & cells) == 0;

    public WeaponBoard With(ulong cells) => new(Filled | cells, lasting, ones, twos, fours);

    /// <summary>The board with a placement that a search has found.</summary>
    public WeaponBoard With(GenBlockStruct block) => With(Shapes.Get(block.Id).CellsAt(block.X, block.Y) ?? 0);

    /// <summary>The board after its full lines have taken one from each of their cells.</summary>
    public WeaponBoard Clear()
    {
        ulong columns = Mask.FullColumns, rows = Mask.FullRows;
        return (columns | rows) == 0 ? this : TakeOne(columns).TakeOne(rows);
    }

    /// <summary>Subtracts 1 in all of the cells at once, digit by digit: a digit that is 0 borrows from the next.</summary>
    private WeaponBoard TakeOne(ulong cells)
    {
        ulong more = cells & (ones | twos | fours);
        ulong emptied = cells & Filled & ~lasting & ~more, belowZero = cells & ~Filled;
        ulong borrowed = more & ~ones;
        return new WeaponBoard(
            (Filled & ~emptied) | belowZero, lasting | belowZero, ones ^ more, twos ^ borrowed, fours ^ (borrowed & ~twos));
    }
}
