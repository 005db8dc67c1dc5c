using System.Numerics;

namespace Lumaret.Core;

/// <summary>
/// The number of a line: column x is x, row y is 100 + y. A shape numbers the lines it touches the same way, counted
/// from its origin cell; its rows can lie below 100 then.
/// </summary>
public static class LineId
{
    private const int FirstRow = 100;

    // Lies between the columns of a shape, up to 4, and its rows, from 96 on.
    private const int Border = 50;

    public static int Column(int x) => x;

    public static int Row(int y) => FirstRow + y;

    /// <summary>For a line of the board.</summary>
    public static bool IsRow(int lineId) => lineId >= FirstRow;

    /// <summary>The column's x or the row's y.</summary>
    public static int Position(int lineId) => IsRow(lineId) ? lineId - FirstRow : lineId;

    /// <summary>All cells of a line of the board.</summary>
    public static ulong Cells(int lineId) => IsRow(lineId) ? BoardMask.Row(lineId - FirstRow) : BoardMask.Column(lineId);

    /// <summary>The same cells one by one, from the left or from below.</summary>
    public static IEnumerable<ChessPositionData> CellsOf(int lineId)
    {
        int position = Position(lineId);
        for (int i = 0; i < BoardMask.Size; i++)
            yield return IsRow(lineId) ? new ChessPositionData(i, position) : new ChessPositionData(position, i);
    }

    /// <summary>The middle of some lines in cells. Where none of them runs along an axis, the other place counts.</summary>
    public static Vector2 MiddleOf(IReadOnlyList<int> lines, Vector2 otherwise)
    {
        var columns = lines.Where(static line => !IsRow(line)).ToList();
        var rows = lines.Where(IsRow).ToList();
        return new Vector2(
            columns.Count > 0 ? (float)columns.Average(Position) : otherwise.X,
            rows.Count > 0 ? (float)rows.Average(Position) : otherwise.Y);
    }

    /// <summary>The line of the board on which a shape's line lies when the shape's origin lies on a cell.</summary>
    public static int OnBoard(int lineOfShape, int x, int y) => lineOfShape + (lineOfShape < Border ? x : y);
}
