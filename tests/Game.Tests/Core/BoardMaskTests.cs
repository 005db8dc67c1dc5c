/*
 * Holds BoardMask, which keeps a board as bits, against a plain search over an int array. For
 * random boards and shapes, both must agree on where a shape fits, on the board after the drop and
 * on the number of lines cleared. A second test makes sure that the search with bits allocates no
 * memory.
 */
using Lumaret.Core;
using Lumaret.Tests.Generation.Weapons;

namespace Lumaret.Tests.Core;

public class BoardMaskTests
{
    [Fact]
    public void Searching_with_bits_finds_what_trying_every_cell_finds()
    {
        // The fixed seed makes a failure come back in the next run.
        var random = new Random(7);
        for (int round = 0; round < 3000; round++)
        {
            int[,] board = Boards.Random(random, mostHitPoints: 9);
            var mask = BoardMask.Of(board);
            // Shape ids start at 1, and the upper bound of Next is exclusive, hence the + 1.
            var shape = Shapes.Get(random.Next(1, Shapes.Count + 1));
            var fitting = SlowPlaces(board, shape).ToList();

            var found = new List<ChessPositionData>();
            foreach (var placement in shape.Placements)
            {
                Assert.Equal(placement.Cells, shape.CellsAt(placement.Origin.X, placement.Origin.Y));
                if (!mask.Fits(placement.Cells))
                    continue;
                found.Add(placement.Origin);
                // Place must leave mask as it was, since the next placement and OriginsFor below
                // start from the same board.
                var after = mask.Place(placement.Cells, out int lines);
                Assert.Equal(SlowPlace(board, shape, placement.Origin, out int slowLines), after);
                Assert.Equal(slowLines, lines);
            }
            // The order counts too: Placements has to go through x first and y within it, as
            // SlowPlaces does.
            Assert.Equal(fitting, found);
            Assert.Equal(fitting.Aggregate(0UL, (all, cell) => all | BoardMask.Cell(cell.X, cell.Y)), mask.OriginsFor(shape));
        }
    }

    [Fact]
    public void Searching_allocates_nothing()
    {
        var mask = BoardMask.Of(Boards.Random(new Random(1)));
        // A first pass gets one-time allocations, such as those of static data, out of the way
        // before measuring.
        SumOfLines(mask);
        long before = GC.GetAllocatedBytesForCurrentThread();
        SumOfLines(mask);
        Assert.Equal(before, GC.GetAllocatedBytesForCurrentThread());
    }

    private static int SumOfLines(BoardMask mask)
    {
        int sum = 0;
        for (int id = 1; id <= Shapes.Count; id++)
            foreach (var placement in Shapes.Get(id).Placements)
                if (mask.Fits(placement.Cells))
                    sum += mask.Place(placement.Cells, out int lines).Count + lines;
        return sum;
    }

    private static IEnumerable<ChessPositionData> SlowPlaces(int[,] board, BlockGroupInformation shape) =>
        from x in Enumerable.Range(0, 8)
        from y in Enumerable.Range(0, 8)
        where SlowSearch.Fits(shape.Id, x, y, board)
        select new ChessPositionData(x, y);

    private static BoardMask SlowPlace(int[,] before, BlockGroupInformation shape, ChessPositionData at, out int lines)
    {
        int[,] board = (int[,])before.Clone();
        foreach (var cell in shape.BlocksPosition)
            board[cell.X + at.X, cell.Y + at.Y] = 1;
        // Full columns and rows are both found before anything is cleared, because a cell where
        // they cross counts for both.
        var all = Enumerable.Range(0, 8).ToList();
        var columns = all.Where(x => all.All(y => board[x, y] > 0)).ToList();
        var rows = all.Where(y => all.All(x => board[x, y] > 0)).ToList();
        foreach (int i in all)
        {
            columns.ForEach(x => board[x, i] = 0);
            rows.ForEach(y => board[i, y] = 0);
        }
        lines = rows.Count + columns.Count;
        return BoardMask.Of(board);
    }
}
