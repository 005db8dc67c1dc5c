/*
 * Checks weapons that draw shapes by chance, some from the armoury's pool and some from lists of
 * their own. A fixed seed and a small pool make the outcome certain, or frequent enough to be
 * counted over many offers. Boards with little room decide which draws need help. The rescue tests
 * also rely on two input collections, one that counts within the round and one that records the
 * complexity at each rescue, both carried from call to call.
 */
using Lumaret.Generation.Weapons;

namespace Lumaret.Tests.Generation.Weapons;

public class RandomWeaponTests
{
    /// <summary>
    /// No two empty cells share a side, so of the pools used with this board only the single cell,
    /// shape 1, fits.
    /// </summary>
    private const string Checkers = "#.#.#.#./.#.#.#.#/#.#.#.#./.#.#.#.#/#.#.#.#./.#.#.#.#/#.#.#.#./.#.#.#.#";

    // Only shapes in one row fit, and a row of three fills a gap.
    private const string Slits = "########/#...####/########/##...###/########/####...#/########/########";

    [Theory]
    [InlineData(1202, 2)]
    [InlineData(1206, 4)]
    [InlineData(1203, 6)]
    [InlineData(1207, 2)]
    [InlineData(1208, 4)]
    [InlineData(1209, 6)]
    [InlineData(1201, 20)]
    public void A_rescue_comes_so_often_in_a_round(int weapon, int times)
    {
        using var armoury = new Armoury(seed: 1, pool: [13, 22, 24]);
        // The limit holds only while this collection is there to count in. A later test leaves it
        // unset, and weapon 1202, limited to 2 here, rescues ten times in a row.
        armoury.Input.WeaponInRoundTotal = [];
        armoury.Input.RandomRescueComplexity = [];
        armoury.SetBoard(Boards.Draw(Slits));
        for (int offer = 0; offer < 20; offer++)
            Assert.Equal(offer < times, armoury.Use(weapon).Ids.Contains(5));
        Assert.Equal(times, armoury.Input.RandomRescueComplexity.Count);
        armoury.Input.WeaponInRoundTotal.Clear(); // the next round
        Assert.True(armoury.Use(weapon).IsSuccess);
    }

    [Fact]
    public void Only_the_last_rescues_are_remembered()
    {
        using var armoury = new Armoury(seed: 1, pool: 13);
        armoury.Input.RandomRescueComplexity = [.. Enumerable.Repeat(0f, 5000)];
        armoury.SetBoard(Boards.Draw(Slits));
        armoury.Use(1201);
        // The 5000 old entries and the new one shrink to 100, with the newest at the end.
        Assert.Equal(100, armoury.Input.RandomRescueComplexity.Count);
        Assert.Equal(armoury.Input.CurComplexity, armoury.Input.RandomRescueComplexity[^1]);
    }

    [Fact]
    public void A_rescue_is_left_out_when_all_shapes_fit_and_works_where_nobody_counts()
    {
        using var armoury = new Armoury(seed: 1, pool: [1, 1, 1]);
        Assert.False(armoury.Use(1202, Boards.Draw(Slits)).IsSuccess);
        armoury.SetPool(13, 13, 13);
        Assert.All(Enumerable.Range(0, 10), _ => Assert.True(armoury.Use(1202).IsSuccess));
    }

    [Fact]
    public void Big_shapes_make_half_of_an_offer_of_fitting_ones()
    {
        using var armoury = new Armoury(seed: 1, pool: [11, 13, 7, 8, 9, 10, 2, 3]);
        int big = Enumerable.Range(0, 1000).Sum(_ => armoury.Use(1200, new int[8, 8]).Ids.Count(WeaponUtility.BigBlocks.Contains));
        // A thousand offers hold 3000 shapes, so half of them is 1500, give or take 100.
        Assert.InRange(big, 1400, 1600);
        Assert.All(armoury.Use(1200, Boards.Draw(Slits)).Ids, id => Assert.Contains(id, (int[])[3, 0])); // 0: it comes once
        Assert.False(armoury.Use(1200, Boards.Draw("########/########/########/########/########/########/########/########")).IsSuccess);
    }

    [Fact]
    public void Three_shapes_that_fit_nowhere_are_not_left_to_the_player()
    {
        using var armoury = new Armoury(seed: 1, pool: [1, 13, 22, 24]);
        for (int i = 0; i < 50; i++)
        {
            var offer = armoury.Use(1205, Boards.Draw(Checkers));
            Assert.True(offer.IsSuccess);
            // Exactly one of the three ids has to be 1. Without it nothing in the offer could be
            // played, and with more than one the weapon would have done too much.
            Assert.Single(offer.Ids, 1);
        }
        Assert.False(armoury.Use(1205, new int[8, 8]).IsSuccess);
    }

    [Fact]
    public void A_shape_that_the_first_two_make_room_for_comes_third()
    {
        using var armoury = new Armoury(seed: 1, pool: [4, 4, 13]);
        // The square fits nowhere at first. A 4 at x = 7 clears the three top rows for it, and the
        // other 4 has room in the gap two cells wide below.
        var offer = armoury.Use(933, Boards.Draw("#######./#######./#######./####..##/####..##/####..##/.#######/.#######"));
        Assert.Equal([4, 4, 13], offer.Ids);
        Assert.True(offer.IsSuccess);
        Assert.False(armoury.Use(933, new int[8, 8]).IsSuccess); // all fit from the start
        // Neither shape fits on this board, so there is no first move that could make room.
        armoury.SetPool(13, 22);
        Assert.False(armoury.Use(933, Boards.Draw(Checkers)).IsSuccess);
    }

    [Theory]
    [InlineData(99, "", "10 11 12 13 14 16 18 19 21 22 23", true)]
    [InlineData(1213, "", "9 11 12 13 14 16 18 19 20 21 22 23 24 25 26", true)]
    [InlineData(1211, "", "7 13 22", true)]
    [InlineData(1211, Checkers, "0", true)]
    [InlineData(1212, Checkers, "7 13 22", true)]
    [InlineData(1210, Checkers, "7 13 22", true)]
    [InlineData(1204, Checkers, "1 2 7 13 22", true)]
    public void Shapes_come_from_a_list(int weapon, string drawing, string ids, bool isSuccess)
    {
        using var armoury = new Armoury(seed: 1, pool: [1, 2, 7, 13, 22]);
        armoury.SetBoard(Boards.Draw(drawing));
        var offers = Enumerable.Range(0, 300).Select(_ => armoury.Use(weapon)).ToList();
        // The comparison works both ways: a shape from outside the list fails the test, and so
        // does a listed one that 900 draws never bring. Where no listed shape fits, weapon 1211
        // gives only the id 0 and still reports success.
        Assert.Equal(ids.Split(' ').Select(int.Parse), offers.SelectMany(o => o.Ids).Distinct().Order());
        Assert.All(offers, offer => Assert.Equal(isSuccess, offer.IsSuccess));
    }

    [Fact]
    public void The_bigger_of_two_shapes_comes_twice()
    {
        using var armoury = new Armoury(seed: 1, pool: [7, 13, 22]);
        for (int i = 0; i < 100; i++)
        {
            int[] ids = armoury.Use(1210, new int[8, 8]).Ids;
            // At equal size the second shape wins, because it is sorted to the front and MaxBy
            // keeps the first of equals.
            if (ids[0] != ids[1])
                Assert.Equal(ids[..2].OrderBy(id => id == ids[1] ? 0 : 1).MaxBy(WeaponHelper.GetBlockSize), ids[2]);
        }
        // Of these only 7 is a shape that the two weapons draw, and one is too few for them.
        armoury.SetPool(1, 2, 7);
        Assert.False(armoury.Use(1210).IsSuccess);
        Assert.False(armoury.Use(1212).IsSuccess);
    }
}
