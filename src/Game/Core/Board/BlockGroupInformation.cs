using System.Numerics;

namespace Lumaret.Core;

/// <summary>A shape on the board: its cells as a mask, and the cell on which its origin lies.</summary>
public readonly record struct Placement(ulong Cells, ChessPositionData Origin);

/// <summary>
/// What follows from a shape's cells. The origin is the uppermost cell of the leftmost column; all places count from it.
/// </summary>
public sealed class BlockGroupInformation
{
    private readonly Placement[] placements;
    private readonly int[] shifts;

    /// <param name="cells">The origin first. Their order is that of the group's blocks.</param>
    internal BlockGroupInformation(int id, ChessPositionData[] cells)
    {
        Id = id;
        BlocksPosition = cells;
        CheckDestroyRowCols = [.. cells.SelectMany(cell => new[] { LineId.Column(cell.X), LineId.Row(cell.Y) }).Distinct()];
        (CheckLeftX, CheckRightX) = (cells.Min(c => c.X), cells.Max(c => c.X));
        (CheckBottomY, CheckTopY) = (cells.Min(c => c.Y), cells.Max(c => c.Y));

        foreach (var cell in cells)
            Mask |= BoardMask.Cell(cell.X - CheckLeftX, cell.Y - CheckBottomY);
        placements = [.. from x in Enumerable.Range(-CheckLeftX, BoardMask.Size - CheckRightX + CheckLeftX)
                         from y in Enumerable.Range(-CheckBottomY, BoardMask.Size - CheckTopY + CheckBottomY)
                         select new Placement(Mask << (x + CheckLeftX + BoardMask.Size * (y + CheckBottomY)), new(x, y))];
        foreach (var placement in placements)
            OriginsOnBoard |= BoardMask.Cell(placement.Origin.X, placement.Origin.Y);
        shifts = [.. cells.Select(cell => cell.X + BoardMask.Size * cell.Y)];
    }

    public int Id { get; }

    public IReadOnlyList<ChessPositionData> BlocksPosition { get; }

    /// <summary>The lines that the shape touches, counted from its origin; see <see cref="LineId.OnBoard"/>.</summary>
    public IReadOnlyList<int> CheckDestroyRowCols { get; }

    public int CheckLeftX { get; }

    public int CheckRightX { get; }

    public int CheckBottomY { get; }

    public int CheckTopY { get; }

    /// <summary>The shape in the board's lower left corner.</summary>
    public ulong Mask { get; }

    /// <summary>Every place on the board, column by column from the left, each from below.</summary>
    public ReadOnlySpan<Placement> Placements => placements;

    /// <summary>The cells on which the origin can lie without a part of the shape leaving the board.</summary>
    internal ulong OriginsOnBoard { get; }

    /// <summary>For each cell, how many bits it lies behind the origin.</summary>
    internal ReadOnlySpan<int> Shifts => shifts;

    /// <summary>Where a cell of the shape lies from the middle of its bounds, in cells.</summary>
    public Vector2 FromMiddle(ChessPositionData cell) => new(cell.X - CheckRightX / 2f, cell.Y - (CheckBottomY + CheckTopY) / 2f);

    /// <summary>The shape's cells with the origin on a cell of the board, or null when a part would lie outside.</summary>
    public ulong? CellsAt(int x, int y)
    {
        bool isInside = x + CheckLeftX >= 0 && x + CheckRightX < BoardMask.Size && y + CheckBottomY >= 0 && y + CheckTopY < BoardMask.Size;
        return isInside ? Mask << (x + CheckLeftX + BoardMask.Size * (y + CheckBottomY)) : null;
    }
}
