using System.Numerics;
using Lumaret.Core;
using Lumaret.Platform;

namespace Lumaret.Recording;

/// <summary>
/// Where a group is, from the tray's middle, when it lies over a cell of the board, and the other way round. So records can be
/// made and played where there are no views. They go by the cells of the usual look, whatever the round has worn.
/// </summary>
public static class DropPlace
{
    /// <summary>The board's middle from the tray's, as the classic scene places them.</summary>
    private static readonly Vector2 Board = new(0, 694);

    private static readonly Vector2 Corner = new(BoardMask.Size / 2f);

    /// <param name="cell">Where the group's origin is to lie.</param>
    public static Vector2 Over(BlockGroupInformation shape, ChessPositionData cell) =>
        Board + (new Vector2(cell.X + 0.5f, cell.Y + 0.5f) - Corner - shape.FromMiddle(default)) * Look.Live.BlockSize;

    /// <summary>The cell under the group's origin. It can lie outside the board.</summary>
    public static ChessPositionData CellUnder(BlockGroupInformation shape, Vector2 place)
    {
        var cell = (place - Board) / Look.Live.BlockSize + Corner + shape.FromMiddle(default);
        return new ChessPositionData((int)MathF.Floor(cell.X), (int)MathF.Floor(cell.Y));
    }
}
