/*
 * Checks the solver against slow reference searches on plain grids and against boards with known
 * answers. FindSlowly and FindPairSlowly try each placement, remove full lines with Clear and rate
 * what remains with ScoreOf, where less is better. The pair test compares the float scores
 * exactly, so a change to the arithmetic of the solver has to be repeated in ScoreOf. Both sides
 * must use the same weights, which is why the field is set before the search is built. The other
 * tests cover planners, refused weights, the order of a board and play on the screen.
 */
using Lumaret.Core;
using Lumaret.Generation.Weapons;
using Lumaret.Studio;
using Lumaret.Tests.Generation.Weapons;

namespace Lumaret.Tests.Tools;

public class SolverTests
{
    /// <summary>
    /// Clear takes a cell above 99 for an item, so this value counts as one when its line goes.
    /// </summary>
    private const int Gem = 110;

    /// <summary>
    /// Rows are written from the top, the last being row 0. Row 1 lacks only column 7; once a
    /// single cell there has cleared it, columns 5 to 7 are free in rows 0 to 2.
    /// </summary>
    private const string FreedByAClear = "..######/..######/..######/..######/..######/#####.../#######./##......";

    private SearchWeights weights = new();

    [Theory]
    [InlineData]
    [InlineData(
        "OutEdgeStartValue=2", "OutEdgeEndValue=1", "InEdgeStartValue=0.7", "InEdgeEndValue=3", "EdgeStartChangeWeight=150", "EdgeEndChangeWeight=250",
        "WeightStartValue=1", "WeightEndValue=9", "WeightStartChangeWeight=100", "WeightEndChangeWeight=300", "ClearLinePer=20", "ClearSpecialLinePer=7", "DeadNumsPer=4")]
    public void The_search_finds_what_a_search_on_grids_finds(params string[] changes)
    {
        // Each change yields the weights for the next one; without changes the usual weights
        // remain.
        weights = changes.Aggregate(weights, static (changed, change) => changed.UpdateChangeValue(change));
        // The fixed seed gives the same boards and shapes in each run, so a failure can be
        // repeated.
        var (search, random) = (new PlaceSearch(weights), new Random(5));
        for (int i = 0; i < 3000; i++)
        {
            int[,] board = RandomBoard(random);
            int[] shapes = [.. Enumerable.Range(0, 3).Select(_ => random.Next(1, Shapes.Count + 1))];
            // Only the first shape is placed. The other two merely wait, and count by whether they
            // still fit afterwards.
            Assert.Equal(FindSlowly(board, shapes[0], shapes[1..]), search.FindBest(SolverBoard.Of(board), Shapes.Get(shapes[0]), [Shapes.Get(shapes[1]), Shapes.Get(shapes[2])]));
            // Pairs are tried on every tenth board only, 300 in all, because the slow search
            // places the second shape anew for each place of the first.
            if (i % 10 > 0)
                continue;
            // When the first order has no pair at all, the comparison below is with null and gives
            // false, so its negation demands that the reverse pair be found.
            var pair = FindPairSlowly(board, shapes[0], shapes[1], shapes[2]);
            Assert.Equal(pair, FindPair(shapes[0], shapes[1], isReverse: false));
            // Of the other order only what is better has to be found.
            if (FindPairSlowly(board, shapes[1], shapes[0], shapes[2]) is { } reverse && !(pair?.Worth.CompareTo(reverse.Worth) <= 0))
                Assert.Equal(reverse, FindPair(shapes[1], shapes[0], isReverse: true));

            ((int, float) Worth, ChessPositionData, ChessPositionData)? FindPair(int first, int second, bool isReverse) =>
                search.FindBestPair(SolverBoard.Of(board), Shapes.Get(first), Shapes.Get(second), [Shapes.Get(shapes[2])], isReverse, out var cell, out var next) is { } worth ? (worth, cell, next) : null;
        }
    }

    [Theory]
    [InlineData("ClearLinesPer=5", "ClearLinePer")] // it tells those that there are
    [InlineData("ClearLinePer=0", "above 0")]
    [InlineData("ClearLinePer=much", "above 0")]
    [InlineData("ClearLinePer", "above 0")]
    public void A_weight_that_would_change_nothing_is_refused(string change, string told) =>
        Assert.Contains(told, Assert.Throws<MistakeException>(() => weights.UpdateChangeValue(change)).Message);

    // A gem is a "g". Moves are slot:column,row of the origin.
    [Theory]
    [InlineData("slots", FreedByAClear, "13 1 0", "1:7,1 0:5,2")] // the square fits nowhere until the single cell has cleared a row
    [InlineData("order", FreedByAClear, "13 1 0", "1:7,1 0:5,2")]
    [InlineData("greedy", FreedByAClear, "13 1 0", "1:2,0")] // a column makes room, too, and leaves fewer edges
    [InlineData("order", "/////#..###/######/######", "7 13 13", "0:6,3 1:3,5 2:0,5")] // the tidiest place for two of them leaves the other none
    [InlineData("slots", "", "0 0 0", "")]
    [InlineData("order", Boards.NearlyFull, "13 13 13", "")]
    [InlineData("greedy", Boards.NearlyFull, "13 13 13", "")]
    [InlineData("slots", "#######./#######.//////###g###.", "1 0 0", "0:7,0")] // one gem outweighs all else
    public void A_tray_is_planned(string planner, string board, string tray, string expected)
    {
        IPlanner plans = planner switch { "slots" => new SlotPlanner(), "order" => new OrderPlanner(), _ => new GreedyPlanner(keepsToClears: true) };
        // The drawing has one character for a cell, so a gem goes in as 9 and is turned into its
        // real value afterwards.
        int[,] ids = Boards.Draw(board.Replace('g', '9'));
        for (int x = 0; x < 8; x++)
            for (int y = 0; y < 8; y++)
                ids[x, y] = ids[x, y] == 9 ? Gem : ids[x, y];
        // A 0 in the tray becomes null, an empty slot that keeps its place, so the slot numbers of
        // the moves still fit the tray.
        var moves = plans.Plan(SolverBoard.Of(ids), [.. tray.Split(' ').Select(int.Parse).Select(static id => id == 0 ? null : Shapes.Get(id))]);
        Assert.Equal(expected, string.Join(' ', moves.Select(static move => $"{move.Slot}:{move.Cell.X},{move.Cell.Y}")));
    }

    /// <summary>
    /// The second board differs from the first by a block in column 6 of the second row, which
    /// touches no edge. An empty board does not count as in order.
    /// </summary>
    [Theory]
    [InlineData("......#.//#", true)]
    [InlineData("......#./......#./#", false)]
    [InlineData("", false)]
    public void A_board_is_in_order_when_all_blocks_keep_to_the_edge(string board, bool isInOrder) =>
        Assert.Equal(isInOrder, SolverPlans.IsOrderRound(BoardMask.Of(Boards.Draw(board))));

    [Theory]
    [InlineData(0)]
    [InlineData(4)]
    public void It_plays_on_the_screen_of_either_mode(int level)
    {
        using var host = new HeadlessHost(LumaretGame.Setup with { Seed = 3, Clock = new ReadingClock() });
        var hand = ClassicHand.Start(host);
        hand.SkipTutorial();
        if (level > 0)
            hand.EnterLevel(level);
        int placed = 0;
        host.Events.Subscribe<BlockGroupPutEndEvent>((_, _) => placed++);
        // Four is more than the three slots of a tray hold, so the solver has to go on after a new
        // deal.
        hand.Solve(4);
        host.Step(); // which tells of the last one
        Assert.Equal(4, placed);
    }

    private static int[,] RandomBoard(Random random)
    {
        int[,] board = Boards.Random(random);
        // Up to two gems are tried. A draw that hits an empty cell is lost, so the block count
        // stays as it was and there may be fewer gems.
        for (int gems = random.Next(3); gems > 0; gems--)
            if (random.Next(8) is var x && random.Next(8) is var y && board[x, y] != 0)
                board[x, y] = Gem;
        return board;
    }

    /// <summary>
    /// Gives null when the shape fits nowhere. Fewer stuck shapes or a lower score is enough to
    /// replace the best, so the result depends on the order of the trials: from score 5 with none
    /// stuck it moves to 4 with two stuck, then to 9 with one stuck. Sorting by both would give
    /// other cells than the search is held to here.
    /// </summary>
    private ChessPositionData? FindSlowly(int[,] board, int shape, int[] waiting)
    {
        (ChessPositionData Cell, float Score, int Stuck)? best = null;
        foreach (var trial in SlowSearch.TryAll([shape], board))
        {
            int[,] after = Clear(trial.Board, out int lines, out int items);
            var (cell, score, stuck) = (new ChessPositionData(trial.Block.X, trial.Block.Y), ScoreOf(after, lines, items), waiting.Count(other => !SlowSearch.FitsSomewhere(other, after)));
            if (best is not { } last)
                best = (cell, score, 0);
            else if (stuck < last.Stuck || score < last.Score || (score == last.Score && cell.X + cell.Y < last.Cell.X + last.Cell.Y))
                best = (cell, score, stuck);
        }
        return best?.Cell;
    }

    /// <summary>
    /// Pairs are compared by whether the waiting shape is stuck, then by score; among equals MinBy
    /// keeps the first one tried. The second shape is placed on the board as the first has left it,
    /// and the lines and items of both count together.
    /// </summary>
    private ((int, float) Worth, ChessPositionData, ChessPositionData)? FindPairSlowly(int[,] board, int first, int second, int waiting)
    {
        var pairs = new List<((int, float) Worth, ChessPositionData, ChessPositionData)>();
        foreach (var one in SlowSearch.TryAll([first], board))
            foreach (var other in SlowSearch.TryAll([second], Clear(one.Board, out int lines, out int items)))
            {
                int[,] after = Clear(other.Board, out int moreLines, out int moreItems);
                var worth = (SlowSearch.FitsSomewhere(waiting, after) ? 0 : 1, ScoreOf(after, lines + moreLines, items + moreItems));
                pairs.Add((worth, new(one.Block.X, one.Block.Y), new(other.Block.X, other.Block.Y)));
            }
        return pairs.Count == 0 ? null : pairs.MinBy(static pair => pair.Worth);
    }

    private static int[,] Clear(int[,] board, out int lines, out int items)
    {
        // Entries 0 to 7 are columns, 8 to 15 rows.
        bool[] full = SlowSearch.FullLines(board);
        lines = full.Count(static isFull => isFull);
        items = 0;
        // Fullness and items are read from the board while only the copy is emptied. A cell where
        // two full lines cross is thus counted as one item, though it belongs to two lines.
        int[,] after = (int[,])board.Clone();
        for (int x = 0; x < 8; x++)
            for (int y = 0; y < 8; y++)
                if (full[x] || full[8 + y])
                {
                    items += board[x, y] > 99 ? 1 : 0;
                    after[x, y] = 0;
                }
        return after;
    }

    private float ScoreOf(int[,] board, int lines, int items)
    {
        float weight = WeaponHelper.GetWeightValue(board);
        // Between its bounds the board weight blends two values. With bounds 150 and 250, a weight
        // of 200 gives a share of 0.5, and an outer edge value going from 2 to 1 becomes 1.5.
        float edge = ShareOf(weights.EdgeStartChangeWeight, weights.EdgeEndChangeWeight), rough = ShareOf(weights.WeightStartChangeWeight, weights.WeightEndChangeWeight);
        float outer = Mix(weights.OutEdgeStartValue, weights.OutEdgeEndValue, edge), inner = Mix(weights.InEdgeStartValue, weights.InEdgeEndValue, edge);
        // Without items the term is exactly 0 whatever the weight, even an infinite one, which
        // times 0 would be NaN.
        float worth = weights.ClearLinePer * lines + (items == 0 ? 0 : weights.ClearSpecialLinePer * items);
        return weights.DeadNumsPer * WeaponHelper.GetDeadNums(board) + (outer * SlowSearch.OutEdges(board) + inner * SlowSearch.InEdges(board) - worth)
            + weight / Mix(weights.WeightStartValue, weights.WeightEndValue, rough);

        float ShareOf(float start, float end) => weight < start ? 0 : weight > end ? 1 : (weight - start) / (end - start);

        // A full share returns the end itself, as start + (end - start) can round to a
        // neighbouring float and break the exact comparison.
        static float Mix(float start, float end, float share) => share == 1 ? end : start + (end - start) * share;
    }
}
