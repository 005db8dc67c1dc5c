/*
 * Runs these weapons on seeded random boards and on a few drawn ones, then replays their offers
 * with SlowSearch or BoardMask to see whether they keep their promise. The random loops skip
 * offers without success and count the rest, so the range asserted at the end makes a test fail
 * when a weapon hardly ever succeeds. The position of a shape in an offer matters, as it tells
 * which one prepares and which one finishes. An X of -1 means that the offer names no place for
 * that shape.
 */
using Lumaret.Core;
using Lumaret.Generation.Weapons;

namespace Lumaret.Tests.Generation.Weapons;

/// <summary>The weapons that prepare a big clear, keep a streak or set the hardest puzzle.</summary>
public class ComboWeaponTests
{
    [Theory]
    [InlineData(407, 4)]
    [InlineData(408, 4)]
    [InlineData(4071, 4)]
    [InlineData(4072, 3)]
    public void The_third_shape_completes_many_lines_after_the_first_two(int weapon, int lines)
    {
        // A fixed seed gives the same boards in every run, so the counts below can be relied on.
        var random = new Random(weapon);
        using var armoury = new Armoury();
        int found = 0;
        for (int round = 0; round < 600; round++)
        {
            int[,] board = Boards.Random(random);
            var offer = armoury.Use(weapon, board);
            if (!offer.IsSuccess)
                continue;
            found++;
            // The second filler is tried on the board that the first one leaves. Single throws if
            // the offered place is not among the possible ones.
            foreach (var filler in offer.Blocks[..2])
                board = SlowSearch.Clear(SlowSearch.TryAll([filler.Id], board).Single(t => t.Block == filler).Board);
            // Six is the most that a shape spanning three rows and three columns can complete.
            Assert.InRange(SlowSearch.TryAll([offer.Ids[2]], board).Single(t => t.Block == offer.Blocks[2]).Lines, lines, 6);
        }
        Assert.InRange(found, 10, 600);
    }

    /// <summary>
    /// Each filler is written as id, x and y, with y = 7 for the uppermost row. In the first case
    /// shape 4 covers [1, 7] down to [1, 5] and shape 1 covers [1, 4], right beside the four filled
    /// cells.
    /// </summary>
    [Theory]
    [InlineData("#/#/#/#", "4 1 7, 1 1 4")] // four more would fit in better farther on, but they could complete the column before
    [InlineData("///////..######", "17 4 1, 3 2 1")] // two in a row serve although they could complete it
    [InlineData("/..#/..#/..#/..#/..####", "42 3 5, 32 3 6")] // no diagonal, as none would smooth the board
    [InlineData("##/##/##/##/##/...#####/...#####/...#####", "13 0 2, 4 2 2")] // only a square with five lines may complete some
    public void The_first_two_shapes_fit_in_without_completing_a_line(string drawing, string fillers)
    {
        using var armoury = new Armoury();
        var offer = armoury.Use(407, Boards.Draw(drawing));
        Assert.Equal(fillers, string.Join(", ", offer.Blocks[..2].Select(block => $"{block.Id} {block.X} {block.Y}")));
    }

    [Fact]
    public void A_big_clear_comes_once_in_a_round()
    {
        var random = new Random(8);
        using var armoury = new Armoury();
        armoury.Input.WeaponInRoundTotal = [];
        // The weapon itself adds to the list when it succeeds, which ends the loop. From then on
        // the round counts as having had its big clear.
        while (armoury.Input.WeaponInRoundTotal.Count == 0)
            armoury.Use(408, Boards.Random(random));

        // Three rows lack only their cell at x = 7, which would invite a big clear if one were
        // still allowed.
        int[,] board = Boards.Draw("/////#######./#######./#######.");
        var offer = armoury.Use(408, board);
        Assert.Equal(new GenBlockStruct(4, 7, 2), offer.Blocks[0]); // what the fill weapon offers
        Assert.False(offer.IsSuccess);
    }

    [Fact]
    public void The_shapes_of_the_last_big_clear_are_left_out()
    {
        var random = new Random(9);
        using var armoury = new Armoury();
        int found = 0;
        for (int round = 0; round < 100; round++)
        {
            armoury.SetBoard(Boards.Random(random));
            // Both offers are made on the same board, so they can differ only by what the weapon
            // remembers and by chance.
            var first = armoury.Use(4072);
            var second = armoury.Use(4072);
            if (!first.IsSuccess || !second.IsSuccess)
                continue;
            found++;
            Assert.Empty(first.Ids.Intersect(second.Ids));
        }
        Assert.InRange(found, 3, 100);
    }

    [Theory]
    [InlineData(416)]
    [InlineData(4073)]
    public void One_shape_that_completes_three_lines_is_enough(int weapon)
    {
        using var armoury = new Armoury();
        // The gaps at [7, 2], [7, 1] and [7, 0] lie on top of each other, so one upright shape of
        // three cells completes all three rows.
        var offer = armoury.Use(weapon, Boards.Draw("/////#######./#######./#######."));
        Assert.True(offer.IsSuccess);
        Assert.Equal(3, SlowSearch.TryAll([offer.Ids[0]], armoury.Input.BoardArr).Single(t => t.Block == offer.Blocks[0]).Lines);
        Assert.Equal([-1, -1], offer.Blocks[1..].Select(block => block.X));
    }

    [Fact]
    public void Two_shapes_complete_three_lines_when_the_second_goes_first()
    {
        var random = new Random(416);
        using var armoury = new Armoury();
        int pairs = 0;
        for (int round = 0; round < 300; round++)
        {
            int[,] board = Boards.Random(random);
            var offer = armoury.Use(416, board);
            // An offer whose second shape has no place succeeded with one shape alone and has no
            // order to check.
            if (!offer.IsSuccess || offer.Blocks[1].X < 0)
                continue;
            pairs++;
            // The shape at index 1 goes down first, and the one at index 0 has to complete the
            // lines on what is left.
            int[,] after = SlowSearch.Clear(SlowSearch.TryAll([offer.Ids[1]], board).Single(t => t.Block == offer.Blocks[1]).Board);
            // Sixteen is every row and column of the board.
            Assert.InRange(SlowSearch.TryAll([offer.Ids[0]], after).Single(t => t.Block == offer.Blocks[0]).Lines, 3, 16);
        }
        Assert.InRange(pairs, 10, 300);
    }

    [Fact]
    public void The_pools_for_a_line_hold_every_shape_with_so_many_cells_in_one()
    {
        // The pool for a length is at index length - 1. The ids are compared in ascending order,
        // so the order within the pools counts too.
        for (int length = 1; length <= 5; length++)
        {
            Assert.Equal(ShapesWith(length, cell => cell.Y), KeepStreak.InRow[length - 1].Select(block => block.BlockId));
            Assert.Equal(ShapesWith(length, cell => cell.X), KeepStreak.InColumn[length - 1].Select(block => block.BlockId));
        }

        // Cells are grouped by the line they lie in, and a shape belongs to the pool if any line
        // holds exactly this many. The range covers ids 2 to 42, so the single cell is not
        // expected.
        static IEnumerable<int> ShapesWith(int length, Func<ChessPositionData, int> line) =>
            Enumerable.Range(2, 41).Except(WeaponUtility.IrregularBlocks)
                .Where(id => Shapes.Get(id).BlocksPosition.CountBy(line).Any(count => count.Value == length));
    }

    [Theory]
    [InlineData("", true, 0)]
    [InlineData("#......./.#....../..#...../...#..../....#.../.....#../......#./.......#", false, 0)]
    [InlineData("#.######/.#######/########/########/########/########/########/########", true, 1)]
    public void A_streak_is_kept_by_lines_or_by_a_rescue(string drawing, bool isSuccess, int rescues)
    {
        // Only the diagonal drawing is longer than 60 characters and expects no rescue, so it
        // alone gets a pool of single cells. The others draw from shape 13.
        using var armoury = new Armoury(seed: 1, pool: drawing.Length > 60 && rescues == 0 ? [1, 1, 1] : [13, 13, 13]);
        armoury.Input.RandomRescueComplexity = [];
        armoury.SetBoard(Boards.Draw(drawing));
        // This has to follow SetBoard, which would overwrite it with the complexity of the board.
        // The value stays just below the 120 where the next test begins.
        armoury.SetComplexity(119.9f);
        Assert.Equal(isSuccess, armoury.Use(500).IsSuccess);
        Assert.Equal(rescues, armoury.Input.RandomRescueComplexity.Count);
    }

    [Theory]
    [InlineData(120)]
    [InlineData(280)]
    public void On_a_rough_board_a_line_can_be_completed_at_once(float complexity)
    {
        using var armoury = new Armoury();
        int[,] board = Boards.Draw("/////#######./#######./#######.");
        armoury.SetBoard(board);
        armoury.SetComplexity(complexity);
        var offer = armoury.Use(500);
        Assert.True(offer.IsSuccess);
        Assert.Contains(new GenBlockStruct(4, 7, 2), offer.Blocks);
        // No cell is free here, so no shape can be put down and no line completed.
        armoury.SetBoard(Boards.Draw("########/########/########/########/########/########/########/########"));
        armoury.SetComplexity(complexity);
        Assert.False(armoury.Use(500).IsSuccess);
    }

    [Fact]
    public void Two_shapes_make_room_for_a_big_one()
    {
        var random = new Random(990);
        using var armoury = new Armoury();
        int puzzles = 0, solvable = 0;
        for (int round = 0; round < 500; round++)
        {
            int[,] board = Boards.Random(random);
            var offer = armoury.Use(990, board);
            if (!offer.IsSuccess)
                continue;
            puzzles++;
            Assert.Contains(offer.Ids[2], WeaponUtility.BigBlocks);
            // The big shape must not fit at the start, or the other two would not be needed.
            Assert.False(SlowSearch.FitsSomewhere(offer.Ids[2], board));
            Assert.All(offer.Blocks, block => Assert.Equal(-1, block.X));
            var player = BoardMask.Of(board);
            // The first two shapes may go in either order, but the big one stays last because it
            // has no room before.
            solvable += CanPlay(offer.Ids, player) || CanPlay([offer.Ids[1], offer.Ids[0], offer.Ids[2]], player) ? 1 : 0;
        }
        Assert.InRange(puzzles, 20, 500);
        Assert.InRange(solvable, 0.98 * puzzles, puzzles); // a key that completes another line by chance can spoil it
    }

    [Fact]
    public void Without_a_grey_big_shape_the_hard_puzzle_offers_shapes_that_complete_no_line()
    {
        using var armoury = new Armoury();
        // Every shape fits on an empty board, so none can be grey and the weapon has to fall back.
        var offer = armoury.Use(990, new int[8, 8]);
        Assert.False(offer.IsSuccess);
        Assert.All(offer.Blocks, block => Assert.True(WeaponHelper.CanPut(block.Id, block.X, block.Y, new int[8, 8])));
    }

    /// <summary>Whether a player can put the shapes in this order. His board is emptied where two lines cross.</summary>
    private static bool CanPlay(ReadOnlySpan<int> ids, BoardMask board)
    {
        // All shapes have been put down, so this order works.
        if (ids.IsEmpty)
            return true;
        foreach (ref readonly var place in Shapes.Get(ids[0]).Placements)
        {
            // After a dead end the loop tries the next place on the same board, so each attempt
            // must start from the board as it was before Place.
            if (board.Fits(place.Cells) && CanPlay(ids[1..], board.Place(place.Cells, out _)))
                return true;
        }
        return false;
    }
}
