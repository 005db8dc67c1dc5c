/*
 * Checks WeaponHelper and WeaponBoard against SlowSearch and against small drawn boards. The
 * random tests list every placement, state the rule of a search as a query over that list, and
 * expect the same shape at the same place. They therefore fix how ties are settled as well as what
 * is best, and the trial order (shapes as given, then columns from the left, each from below) is
 * part of the contract. Expect turns a query without a result into GenBlockStruct.None.
 */
using Lumaret.Generation.Weapons;

namespace Lumaret.Tests.Generation.Weapons;

public class WeaponHelperTests
{
    private const int Rounds = 300;

    [Theory]
    [InlineData("", -14.799988f, 0, 0)]
    [InlineData("########/########/########/########/########/########/########/########", 742, 32, 0)]
    [InlineData("#", 0, 4, 2)]
    [InlineData("/.#", 0, 4, 4)]
    public void Complexity_and_edges_follow_the_board(string drawing, float complexity, int outEdges, int inEdges)
    {
        int[,] board = Boards.Draw(drawing);
        // A complexity of 0 in the data means that the case checks only the edges.
        if (complexity != 0)
            Assert.Equal(complexity, WeaponHelper.GetWeightValue(board));
        // Sides at the wall count only as outer edges: a cell in the corner has 4 outer and 2
        // inner ones, and a full board has 4 * 8 = 32 outer and none inside.
        Assert.Equal((outEdges, inEdges), (WeaponHelper.GetOutEdgeNum(board), WeaponHelper.GetInEdgeNum(board)));
    }

    [Fact]
    public void Full_lines_take_one_from_each_cell_and_two_where_they_cross()
    {
        // Column x = 1 and row y = 4 are full. The top cell goes from 3 to 2 and the crossing from
        // 1 to 1 - 2 = -1.
        int[,] board = Boards.Draw(".3/.#/.#/########/.#/.#/.#/.#");
        WeaponHelper.ClearBoard(board);
        Assert.Equal(Boards.Draw(".2///.-"), board);
        // Any value but zero occupies a cell, so the -1 at the crossing blocks it.
        Assert.False(WeaponHelper.CanPut(1, 1, 4, board));
    }

    [Fact]
    public void Clearing_with_a_count_empties_the_lines_and_counts_what_held_an_item()
    {
        // The 10 and the 12 lie in the full row and are counted, while the 11 at (0, 0) lies
        // outside and stays as the one filled cell of 64. This overload empties the cells
        // outright, where the other would leave 9 and 11.
        int[,] board = Boards.Draw("########");
        (board[2, 7], board[5, 7], board[0, 0]) = (10, 12, 11);
        WeaponHelper.ClearBoard(board, out int lines, out int items);
        Assert.Equal((1, 2), (lines, items));
        Assert.Equal(63, WeaponHelper.GetEmptyCount(board));
    }

    [Fact]
    public void A_board_of_hit_points_goes_through_a_search_as_its_grid_does()
    {
        var random = new Random(3);
        for (int round = 0; round < 2000; round++)
        {
            // Cells with several hit points stay filled when their line is cleared, so a board
            // that only knew filled from empty would drift from the grid within these three steps.
            int[,] grid = Boards.Random(random, mostHitPoints: 10);
            WeaponBoard board = grid;
            for (int step = 0; step < 3; step++)
            {
                var trials = SlowSearch.TryAll([random.Next(1, 43)], grid);
                if (trials.Count == 0)
                    break;
                var trial = trials[random.Next(trials.Count)];
                grid = SlowSearch.Clear(trial.Board);
                board = board.With(trial.Block).Clear();
                Assert.Equal(((WeaponBoard)grid).Filled, board.Filled);
            }
        }
    }

    [Fact]
    public void Searches_agree_with_trying_every_placement()
    {
        var random = new Random(5);
        for (int round = 0; round < Rounds; round++)
        {
            int[,] board = Boards.Random(random);
            int[] ids = [.. Enumerable.Range(1, 42)];
            // Shuffling matters because ties go by the order of the ids. The cut leaves 1 to 14
            // shapes, and when it leaves one, the exclusion takes it away and the searches with
            // excluded shapes must find nothing.
            random.Shuffle(ids);
            ids = ids[..random.Next(1, 15)];
            int[] excluded = [ids[0]];
            var all = SlowSearch.TryAll(ids, board);
            var allowed = all.Where(t => t.Id != ids[0]).ToList();
            int inEdges = SlowSearch.InEdges(board), outEdges = SlowSearch.OutEdges(board);
            var smoother = all.Where(t => t.InEdges < inEdges).ToList();

            Expect(smoother.MinBy(t => t.InEdges), WeaponHelper.GetBlockEdgeReducedMax(ids, board));
            // With limit1Block the single cell counts only where it removes four inner edges,
            // which takes a hole with four filled neighbours. A hole at the wall has three at
            // most.
            Expect(
                smoother.Where(t => t.Id != ids[0] && (t.Id != 1 || t.InEdges == inEdges - 4)).MinBy(t => t.InEdges),
                WeaponHelper.GetBlockEdgeReducedMax(ids, board, excluded, limit1Block: true));
            Expect(all.Where(t => t.Lines > 0).MinBy(t => t.InEdges), WeaponHelper.GetBlockCanClearMaxEdgeReduce(ids, board));
            // Takes the last smoothing placement that completes no line, not the smoothest; only
            // when there is none does the fewest inner edges decide.
            Expect(
                smoother.LastOrDefault(t => t.Lines == 0) ?? smoother.MinBy(t => t.InEdges),
                WeaponHelper.GetBlockEdgeReduceNotClear(ids, board));
            Expect(
                smoother.Exists(t => t.Lines > 0) ? smoother.MaxBy(t => t.Lines) : smoother.MinBy(t => t.InEdges),
                WeaponHelper.GetBlockEdgeReduceCanClearMost(ids, board));
            // Judges each shape by its gentlest placement and takes the shape for which even that
            // adds the most. From 20 outer edges, with shape A reaching 22 to 30 and shape B 26 to
            // 28, B wins with 26.
            Expect(
                all.GroupBy(t => t.Id).Select(g => g.MinBy(t => t.OutEdges)!).Where(t => t.OutEdges > outEdges).MaxBy(t => t.OutEdges),
                WeaponHelper.GetBlockEdgeAddMax(ids, board));
            // Judges each shape by its roughest placement but returns its gentlest. With the same
            // numbers A wins, as 30 beats 28, and its place with 22 edges is returned.
            Expect(
                all.GroupBy(t => t.Id).Where(g => g.Max(t => t.OutEdges) > outEdges).MaxBy(g => g.Max(t => t.OutEdges))?.MinBy(t => t.OutEdges),
                WeaponHelper.GetBlockEdgeWorstAddMax(ids, board));
            // A shape that fits nowhere forms no group and is passed over here, unlike in the last
            // check of this test.
            Expect(
                all.GroupBy(t => t.Id).FirstOrDefault(g => g.All(t => t.Lines == 0))?.Last(),
                WeaponHelper.GetBlockAddEdgeFlare(ids, board));
            Expect(
                all.Where(t => t.Id == ids[0]).OrderBy(t => t.Lines == 0).ThenBy(t => t.InEdges).FirstOrDefault(),
                WeaponHelper.GetBlockEdgeMinPos(ids[0], board));
            Expect(
                allowed.Where(t => t.Lines is > 0 and < 7).MaxBy(t => t.Lines),
                WeaponHelper.GetBlockCanClearMost(ids, board, out _, excluded));
            // With smallBlock a placement without any line is acceptable too, and the last of
            // equals wins instead of the first.
            Expect(
                all.Where(t => t.Lines < 7).GroupBy(t => t.Lines).MaxBy(g => g.Key)?.Last(),
                WeaponHelper.GetBlockCanClearMost(ids, board, out _, smallBlock: true));
            Expect(all.Find(t => t.Lines >= 2), WeaponHelper.GetBlockCanClearGreater(ids, board, 2));
            Expect(all.FirstOrDefault(), WeaponHelper.GetFirstFitting(ids, board));

            Assert.Equal(
                from shape in all.GroupBy(t => t.Id)
                where shape.All(t => t.Lines == 0)
                let last = shape.LastOrDefault(t => t.InEdges < inEdges)
                where last != null
                select last.Block,
                WeaponHelper.GetAllBlockEdgeReduceNotClear(ids, board));
            // All is true for an empty sequence, so a shape that fits nowhere counts as one that
            // completes no line.
            Assert.Equal(
                ids.Except(excluded).Where(id => all.Where(t => t.Id == id).All(t => t.Lines == 0)),
                WeaponHelper.GetNotClearLineBlock(board, ids, 0, excluded));
        }
    }

    [Fact]
    public void The_fill_search_prefers_completed_lines_and_tries_places_in_their_order()
    {
        var random = new Random(6);
        for (int round = 0; round < Rounds; round++)
        {
            int[,] board = Boards.Random(random);
            var places = WeaponHelper.GetMayUsePlace(board).ToArray();
            int edges = SlowSearch.InEdges(board);
            var expected = SlowSearch.TryAll(Enumerable.Range(2, 41).Reverse(), board)
                .Where(t => t.InEdges < edges && places.Contains(new(t.Block.X, t.Block.Y)))
                .OrderBy(t => t.Lines == 0).ThenBy(t => t.InEdges).FirstOrDefault();

            var found = WeaponHelper.GetBlockEdgeReduceCanClear(WeaponHelper.ShapesDown(42, 2), board, edges, out int after, out bool clears, places);

            Expect(expected, found);
            Assert.Equal(expected?.Lines > 0, clears);
            // The edge count is updated only when a line is completed; otherwise the value passed
            // in comes back, even if a smoothing placement was found.
            Assert.Equal(clears ? expected!.InEdges : edges, after);
        }
    }

    /// <summary>
    /// Two steps along rows or columns from a lone cell reach 12 cells in the middle of the board
    /// and 5 from a corner. The 28 equals the number of cells along the border, 4 * 7.
    /// </summary>
    [Theory]
    [InlineData("", 28)]
    [InlineData("////...#", 12)]
    [InlineData("#", 5)]
    public void Places_to_fill_lie_near_filled_cells(string drawing, int count) =>
        Assert.Equal(count, WeaponHelper.GetMayUsePlace(Boards.Draw(drawing)).ToArray().Distinct().Count());

    [Fact]
    public void Looking_ahead_agrees_with_playing_it_out()
    {
        var random = new Random(8);
        for (int round = 0; round < Rounds; round++)
        {
            int[,] board = Boards.Random(random);
            int a = random.Next(1, 43), b = random.Next(1, 43), c = random.Next(1, 43);
            var tries = SlowSearch.TryAll([a], board);

            // The first shape may go anywhere it fits, and its lines are cleared before the second
            // is tried.
            Assert.Equal(tries.Exists(t => SlowSearch.FitsSomewhere(b, SlowSearch.Clear(t.Board))), WeaponHelper.CanClearBlock(a, b, board));
            foreach (var trial in tries.Take(3))
            {
                var better = tries.Where(t => t.InEdges < trial.InEdges).ToList();
                Assert.Equal(better.Count > 0, WeaponHelper.HasMoreReduceEdge(a, trial.Block.X, trial.Block.Y, board));
                // Asks whether a smoother placement of a exists after which b can no longer make
                // room for c. Here b is tried on the board as a leaves it, with full lines still
                // standing.
                Assert.Equal(
                    better.Exists(t => !WeaponHelper.CanClearBlock(b, c, t.Board)),
                    WeaponHelper.HasDirectJudgeDeath(a, trial.Block.X, trial.Block.Y, b, c, board));
            }

            int[,] played = board;
            // Each step must fit on the board that the steps before it have left. Without a
            // solution the list is empty and there is nothing to replay.
            foreach (var step in WeaponHelper.BoardHasSolution([a, b, c], board))
            {
                Assert.Contains(SlowSearch.TryAll([step.Id], played), t => t.Block == step);
                played = SlowSearch.Clear(WeaponHelper.PutBlock(step, (int[,])played.Clone()));
            }
        }
    }

    [Theory]
    [InlineData(13, 4, 1, 3)] // the column completes three rows and so makes room for the square
    [InlineData(13, 22, 1, 0)]
    [InlineData(1, 1, 1, 3)]
    public void A_tray_that_can_be_played_has_a_solution(int a, int b, int c, int steps)
    {
        int[,] board = Boards.Draw("#######./#######./#######./.#.#.#.#/#.#.#.#./.#.#.#.#/#.#.#.#./.#.#.#.#");
        // A solution may reorder the tray: for 13, 4, 1 the 4 has to go before the 13. With 13,
        // 22, 1 the single cell makes room for neither of the others, so no step is returned, not
        // even the one that fits.
        Assert.Equal(steps, WeaponHelper.BoardHasSolution([a, b, c], board).Count);
    }

    /// <summary>
    /// Walls close a hole as filled cells do: in the last case the empty corner has only two
    /// neighbours, and both are filled.
    /// </summary>
    [Theory]
    [InlineData("########/########/###.####/########/########/########/########/########", 1)]
    [InlineData("", 0)]
    [InlineData(".#/#", 1)]
    public void Isolated_holes_are_counted(string drawing, int count) => Assert.Equal(count, WeaponHelper.GetDeadNums(Boards.Draw(drawing)));

    private static void Expect(Trial? trial, GenBlockStruct found) => Assert.Equal(trial?.Block ?? GenBlockStruct.None, found);
}
