/*
 * Compares offers with what trying every placement shows: how many outer edges a pair of shapes
 * can leave, and whether an offered shape could complete a line. A weapon that misses its goal
 * still makes an offer but reports it with IsSuccess = false, and the tests pin down both
 * outcomes. Random boards give breadth, while empty and full boards give cases whose answer is
 * known beforehand.
 */
using Lumaret.Generation.Weapons;

namespace Lumaret.Tests.Generation.Weapons;

/// <summary>The weapons that roughen the board or let no line be completed.</summary>
public class RoughWeaponTests
{
    [Theory]
    [InlineData(1)]
    [InlineData(104)]
    [InlineData(105)]
    public void The_first_two_shapes_can_leave_the_board_as_rough_as_any_two(int weapon)
    {
        // Six shapes give 30 ordered pairs with up to 64 * 64 placements each, so a larger pool
        // soon makes the slow search costly.
        int[] pool = [2, 5, 9, 13, 16, 24];
        var random = new Random(weapon);
        using var armoury = new Armoury(seed: 1, pool);
        for (int round = 0; round < 10; round++)
        {
            int[,] board = Boards.Random(random);
            // Order within a pair counts, because lines completed by the first shape are cleared
            // before the second is tried. A pair that cannot be played in its order forms no
            // group. Edges is the roughest end that the pair can reach.
            var best = (from a in pool
                        from b in pool
                        where a != b
                        from first in SlowSearch.TryAll([a], board)
                        from second in SlowSearch.TryAll([b], SlowSearch.Clear(first.Board))
                        group SlowSearch.OutEdges(SlowSearch.Clear(second.Board)) by (a, b) into pair
                        select (pair.Key, Edges: pair.Max())).ToList();
            var offer = armoury.Use(weapon, board);
            if (best.Count == 0)
                continue;
            int most = best.Max(pair => pair.Edges);
            // Several pairs can tie for the most edges, so the offer has to be one of them and not
            // a particular one.
            Assert.Contains(best, pair => pair.Edges == most && pair.Key == (offer.Ids[0], offer.Ids[1]));
            if (weapon == 104)
                Assert.Contains(offer.Ids[2], offer.Ids[..2]);
            // Leaving the board exactly as rough as it was still counts as success.
            if (weapon != 1)
                Assert.Equal(most >= SlowSearch.OutEdges(board), offer.IsSuccess);
        }
    }

    [Theory]
    [InlineData(104)]
    [InlineData(105)]
    public void Without_two_shapes_that_fit_chance_makes_the_offer(int weapon)
    {
        using var armoury = new Armoury();
        var offer = armoury.Use(weapon, Boards.Draw("########/########/########/########/########/########/########/########"));
        // Nothing fits on a full board, so there is no pair to choose, and -1 must not reach the
        // offer in place of a shape.
        Assert.DoesNotContain(-1, offer.Ids);
        Assert.False(offer.IsSuccess);
    }

    [Theory]
    [InlineData(102, false)]
    [InlineData(103, true)]
    [InlineData(1001, true)]
    [InlineData(1002, true)]
    public void On_an_empty_board_every_rough_shape_can_be_put(int weapon, bool isSuccess)
    {
        using var armoury = new Armoury();
        var offer = armoury.Use(weapon, new int[8, 8]);
        Assert.Equal(isSuccess, offer.IsSuccess);
        // A negative X marks a shape that is offered without a place. Weapon 1002 places two
        // shapes and leaves the third without one.
        Assert.Equal(weapon == 1002 ? 2 : 3, offer.Blocks.Count(block => block.X >= 0));
        Assert.All(offer.Blocks.Where(block => block.X >= 0), block => Assert.True(WeaponHelper.CanPut(block.Id, block.X, block.Y, new int[8, 8])));
    }

    [Theory]
    [InlineData(97, "1 2 3")]
    [InlineData(971, "6 7 8")]
    public void Without_a_line_to_complete_the_first_shapes_of_the_pool_come(int weapon, string ids)
    {
        using var armoury = new Armoury();
        var offer = armoury.Use(weapon, new int[8, 8]);
        Assert.Equal(ids, string.Join(' ', offer.Ids));
        Assert.True(offer.IsSuccess);
    }

    [Theory]
    [InlineData(94)]
    [InlineData(97)]
    [InlineData(971)]
    [InlineData(1003)]
    [InlineData(1004)]
    public void A_successful_offer_lets_no_line_be_completed(int weapon)
    {
        var random = new Random(weapon);
        using var armoury = new Armoury();
        int succeeded = 0;
        for (int round = 0; round < 100; round++)
        {
            int[,] board = Boards.Random(random);
            var offer = armoury.Use(weapon, board);
            if (!offer.IsSuccess)
                continue;
            succeeded++;
            Assert.All(SlowSearch.TryAll(offer.Ids, board), trial => Assert.Equal(0, trial.Lines));
            if (weapon == 1004)
            {
                // For weapon 1004 the second shape must complete no line after the first either.
                // The board needs no clearing in between, since the check above has shown that the
                // first shape completes nothing.
                var after = SlowSearch.TryAll([offer.Ids[0]], board).SelectMany(first => SlowSearch.TryAll(offer.Ids[1..2], first.Board));
                Assert.All(after, trial => Assert.Equal(0, trial.Lines));
            }
        }
        // Fewer than ten successes would leave the checks in the loop with too little to prove
        // anything.
        Assert.InRange(succeeded, 10, 100);
    }

    [Fact]
    public void What_there_was_no_time_to_judge_is_not_offered()
    {
        using var armoury = new Armoury(seed: 1, pool: [13, 2, 3]);
        // With steps this long the time is up before the shapes are judged, and an offer that was
        // not judged may not claim success.
        armoury.Clock.StepUs = 300_000;
        var offer = armoury.Use(1004, new int[8, 8]);
        Assert.Equal((13, false, true), (offer.Ids[0], offer.IsSuccess, offer.IsTimeOut));
    }

    [Fact]
    public void Three_shapes_that_complete_no_line_are_too_few_to_choose_from()
    {
        using var armoury = new Armoury(seed: 1, pool: [4, 7, 2]);
        var offer = armoury.Use(1003, new int[8, 8]);
        // No shape can complete a line on an empty board, so all three qualify, yet the weapon
        // returns them in pool order and without success.
        Assert.Equal([4, 7, 2], offer.Ids);
        Assert.False(offer.IsSuccess);
    }
}
