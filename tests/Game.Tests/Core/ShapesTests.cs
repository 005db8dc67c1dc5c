/*
 * Pins the shapes numbered 1 to 42 by what follows from their cells: the lines that a placement
 * can complete, the bounds around the anchor, and the numbers reached by turning. It also pins
 * both ways to look up a shape, by its number and by cells that lie anywhere on a board.
 */
using Lumaret.Core;

namespace Lumaret.Tests.Core;

public class ShapesTests
{
    /// <summary>
    /// A column is written as its distance from the anchor and a row as 100 plus its distance.
    /// Shape 8 has its anchor above the left end of a row of three: 0 and 100 are the anchor's own
    /// lines, 99 the row below, 1 and 2 the columns to the right. The bounds stand in the order
    /// left, right, bottom, top, here 0, 2, -1, 0.
    /// </summary>
    [Theory]
    [InlineData(1, "0, 100", "0, 0, 0, 0", "1")]
    [InlineData(2, "0, 100, 99", "0, 0, -1, 0", "2, 3")]
    [InlineData(3, "0, 100, 1", "0, 1, 0, 0", "3, 2")]
    [InlineData(4, "0, 100, 99, 98", "0, 0, -2, 0", "4, 5")]
    [InlineData(5, "0, 100, 1, 2", "0, 2, 0, 0", "5, 4")]
    [InlineData(6, "0, 100, 1, 99", "0, 1, -1, 0", "6, 15, 28, 27")]
    [InlineData(7, "0, 100, 99, 98, 97", "0, 0, -3, 0", "7, 17")]
    [InlineData(8, "0, 100, 99, 1, 2", "0, 2, -1, 0", "8, 31, 30, 29")]
    [InlineData(9, "0, 100, 1, 99", "0, 1, -1, 0", "9")]
    [InlineData(10, "0, 100, 1, 2, 101", "0, 2, 0, 1", "10, 20, 26, 25")]
    [InlineData(11, "0, 100, 1, 2, 3, 4", "0, 4, 0, 0", "11, 22")]
    [InlineData(12, "0, 100, 1, 2, 99, 98", "0, 2, -2, 0", "12, 24, 23, 21")]
    [InlineData(13, "0, 100, 1, 2, 99, 98", "0, 2, -2, 0", "13")]
    [InlineData(14, "0, 100, 1, 101, 2", "0, 2, 0, 1", "14, 16")]
    [InlineData(15, "0, 100, 1, 99", "0, 1, -1, 0", "15, 28, 27, 6")]
    [InlineData(16, "0, 100, 99, 1, 98", "0, 1, -2, 0", "16, 14")]
    [InlineData(17, "0, 100, 1, 2, 3", "0, 3, 0, 0", "17, 7")]
    [InlineData(18, "0, 100, 1, 99, 2", "0, 2, -1, 0", "18, 19")]
    [InlineData(19, "0, 100, 1, 101, 99", "0, 1, -1, 1", "19, 18")]
    [InlineData(20, "0, 100, 99, 1, 98", "0, 1, -2, 0", "20, 26, 25, 10")]
    [InlineData(21, "0, 100, 1, 2, 99, 98", "0, 2, -2, 0", "21, 12, 24, 23")]
    [InlineData(22, "0, 100, 99, 98, 97, 96", "0, 0, -4, 0", "22, 11")]
    [InlineData(23, "0, 100, 99, 98, 1, 2", "0, 2, -2, 0", "23, 21, 12, 24")]
    [InlineData(24, "0, 100, 1, 2, 102, 101", "0, 2, 0, 2", "24, 23, 21, 12")]
    [InlineData(25, "0, 100, 1, 101, 99", "0, 1, -1, 1", "25, 10, 20, 26")]
    [InlineData(26, "0, 100, 1, 2, 99", "0, 2, -1, 0", "26, 25, 10, 20")]
    [InlineData(27, "0, 100, 99, 1", "0, 1, -1, 0", "27, 6, 15, 28")]
    [InlineData(28, "0, 100, 1, 101", "0, 1, 0, 1", "28, 27, 6, 15")]
    [InlineData(29, "0, 100, 1, 102, 101", "0, 1, 0, 2", "29, 8, 31, 30")]
    [InlineData(30, "0, 100, 1, 2, 99", "0, 2, -1, 0", "30, 29, 8, 31")]
    [InlineData(31, "0, 100, 1, 99, 98", "0, 1, -2, 0", "31, 30, 29, 8")]
    [InlineData(32, "0, 100, 1, 99, 98", "0, 1, -2, 0", "32, 33, 42, 34")]
    [InlineData(33, "0, 100, 1, 2, 101", "0, 2, 0, 1", "33, 42, 34, 32")]
    [InlineData(34, "0, 100, 1, 2, 99", "0, 2, -1, 0", "34, 32, 33, 42")]
    [InlineData(35, "0, 100, 1, 2, 99", "0, 2, -1, 0", "35, 36")]
    [InlineData(36, "0, 100, 1, 99, 98", "0, 1, -2, 0", "36, 35")]
    [InlineData(37, "0, 100, 1, 99", "0, 1, -1, 0", "37, 38")]
    [InlineData(38, "0, 100, 1, 101", "0, 1, 0, 1", "38, 37")]
    [InlineData(39, "0, 100, 1, 99, 2, 98", "0, 2, -2, 0", "39, 40")]
    [InlineData(40, "0, 100, 1, 101, 2, 102", "0, 2, 0, 2", "40, 39")]
    [InlineData(41, "0, 100, 1, 101, 2, 102", "0, 2, 0, 2", "41, 39, 40")]
    [InlineData(42, "0, 100, 99, 98, 1", "0, 1, -2, 0", "42, 34, 32, 33")]
    public void Lines_bounds_and_rotations_follow_from_the_cells(int id, string lines, string bounds, string rotations)
    {
        var shape = Shapes.Get(id);
        // The order counts as well as the numbers: 12 and 23 touch the same lines but list them
        // differently.
        Assert.Equal(lines, string.Join(", ", shape.CheckDestroyRowCols));
        Assert.Equal(bounds, $"{shape.CheckLeftX}, {shape.CheckRightX}, {shape.CheckBottomY}, {shape.CheckTopY}");
        // The list starts with the shape itself and follows the turns, so the members of a cycle
        // have the same numbers from another start. A shape that looks the same when turned, such
        // as 9, stands alone; 41 leads into the pair 39 and 40, which does not lead back to it.
        Assert.Equal(rotations, string.Join(", ", Shapes.Rotations(id)));
    }

    /// <summary>
    /// Covers zero, a negative number and the first number past the last shape. The very object of
    /// shape 1 has to come back, not just an equal one.
    /// </summary>
    [Theory]
    [InlineData(0)]
    [InlineData(-3)]
    [InlineData(43)]
    public void An_unknown_number_is_the_single_cell(int id) => Assert.Same(Shapes.Get(1), Shapes.Get(id));

    [Fact]
    public void Cells_are_recognised_wherever_they_lie()
    {
        // Seen from (5, 5), these cells are the anchor, the one below it and two more to the
        // right, which is shape 8.
        Assert.Equal(8, Shapes.Find([new(5, 5), new(5, 4), new(6, 4), new(7, 4)])?.Id);
        // The cells of the diagonal are given out of order, so the search may not rely on their
        // sequence.
        Assert.Equal(40, Shapes.Find([new(0, 0), new(2, 2), new(1, 1)])?.Id);
        Assert.Null(Shapes.Find([new(0, 0), new(1, 0), new(3, 0)]));
    }
}
