/*
 * Checks the weapons that offer a grey shape, one without room on the board, together with a key
 * shape whose cleared lines make room for it. Random boards are replayed with SlowSearch to prove
 * that such a puzzle is real, and drawn boards with a small pool pin down the exact shapes. In
 * these puzzles the key has index 0 and the grey shape index 1; weapon 934 adds a shape at index 2
 * that is played before both.
 */
using Lumaret.Generation.Weapons;

namespace Lumaret.Tests.Generation.Weapons;

public class GreyWeaponTests
{
    // Three in a column complete three rows; before that there is room for nothing longer than they.
    private const string Locked = "#######./#######./#######./.#.#.#.#/#.#.#.#./.#.#.#.#/#.#.#.#./.#.#.#.#";

    [Theory]
    [InlineData(93)]
    [InlineData(931)]
    [InlineData(932)]
    public void A_grey_shape_comes_with_the_one_that_makes_room_for_it(int weapon)
    {
        var random = new Random(weapon);
        using var armoury = new Armoury();
        int solved = 0;
        for (int round = 0; round < 300; round++)
        {
            int[,] board = Boards.Random(random);
            var offer = armoury.Use(weapon, board);
            if (!offer.IsSuccess)
                continue;
            solved++;
            var (key, grey) = (offer.Blocks[0], offer.Blocks[1]);
            Assert.False(SlowSearch.FitsSomewhere(grey.Id, board));
            Assert.True(WeaponHelper.CanPut(key.Id, key.X, key.Y, board));
            Assert.True(SlowSearch.FitsSomewhere(grey.Id, SlowSearch.Clear(WeaponHelper.PutBlock(key, (int[,])board.Clone()))));
            if (weapon == 932)
                Assert.NotEqual(13, grey.Id);
        }
        // The lower bound keeps the test from passing with hardly a puzzle checked; the upper one
        // demands a board without a puzzle.
        Assert.InRange(solved, 30, 299);
    }

    [Fact]
    public void A_second_grey_shape_joins_the_first_when_there_is_one()
    {
        using var armoury = new Armoury(seed: 1, pool: [1, 4, 13]);
        // Shape 1 fits too but completes a single row, which is not enough for the square 13.
        // Shape 4 clears y = 7, 6 and 5 at once.
        Assert.Equal([4, 13], armoury.Use(93, Boards.Draw(Locked)).Ids[..2]);
        armoury.SetPool(1, 4, 13, 22);
        Assert.Contains(armoury.Use(93).Ids[2], (int[])[13, 22]);
    }

    [Theory]
    [InlineData(200)]
    [InlineData(201)]
    public void The_square_is_a_challenge_only_where_it_has_no_room(int weapon)
    {
        using var armoury = new Armoury(seed: 1, pool: [4, 13, 5]);
        var offer = armoury.Use(weapon, Boards.Draw(Locked));
        Assert.True(offer.IsSuccess);
        // The square's place (0, 7) is free only after the 4 has cleared the three top rows, so
        // the places hold for playing in order.
        Assert.Equal([new GenBlockStruct(4, 7, 7), new GenBlockStruct(13, 0, 7)], offer.Blocks[..2]);
        Assert.False(armoury.Use(weapon, new int[8, 8]).IsSuccess);
    }

    [Fact]
    public void The_hidden_puzzle_can_be_solved_in_its_order()
    {
        var random = new Random(4);
        using var armoury = new Armoury();
        int solved = 0;
        for (int round = 0; round < 300; round++)
        {
            int[,] board = Boards.Random(random);
            var offer = armoury.Use(934, board);
            if (!offer.IsSuccess)
                continue;
            solved++;
            Assert.NotEqual(13, offer.Ids[1]);
            // MinBy keeps the first of equals, so on the reversed trials the last placement wins a
            // tie for the fewest outer edges.
            var start = SlowSearch.TryAll([offer.Ids[2]], board).AsEnumerable().Reverse().MinBy(t => t.OutEdges)!;
            int[,] prepared = SlowSearch.Clear(start.Board);
            // After the opening move the grey shape must still be stuck, or the key would not be
            // needed.
            Assert.False(SlowSearch.FitsSomewhere(offer.Ids[1], prepared));
            int[,] cleared = SlowSearch.Clear(WeaponHelper.PutBlock(offer.Blocks[0], prepared));
            Assert.True(SlowSearch.FitsSomewhere(offer.Ids[1], cleared));
        }
        Assert.InRange(solved, 30, 299);
    }

    [Fact]
    public void The_square_solves_the_hidden_puzzle_only_when_time_has_run_out()
    {
        using var armoury = new Armoury(seed: 1, pool: [4, 9, 13]);
        int[,] board = Boards.Draw("#######./#######./#######./.#.#.#.#/#.#.#.#./.#.#.#.#/..#.#..#/..#.#..#");
        // Shapes 4 and 9 fit already, which leaves only the square as a grey shape, and weapon 934
        // passes that over while it has time.
        Assert.False(armoury.Use(934, board).IsSuccess);
        armoury.Clock.StepUs = 150_000; // time for one of the two shapes that fit
        var offer = armoury.Use(934);
        Assert.True(offer.IsTimeOut);
        Assert.True(offer.IsSuccess);
        // Played in the order 9, 4, 13: the 4 clears the three top rows and the square goes there.
        Assert.Equal([4, 13, 9], offer.Ids);
    }

    [Fact]
    public void The_last_and_the_first_shape_that_fit_are_offered()
    {
        using var armoury = new Armoury();
        var offer = armoury.Use(202, new int[8, 8]);
        // Shapes 1 and 39 would fit as well, so 2 and 31 are the ends of the range that this
        // weapon goes through.
        Assert.Equal([31, 31, 2], offer.Ids);
        Assert.True(offer.IsSuccess);
    }
}
