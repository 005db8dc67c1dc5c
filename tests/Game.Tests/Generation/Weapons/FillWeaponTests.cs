/*
 * Plays the gap-filling weapons through an Armoury and checks the offers they make. A test sets a
 * board or an input, calls Use with a weapon number and reads the offer's Ids, Blocks (a shape
 * with its place) and IsSuccess. The expected answer follows from a drawn board or from
 * SlowSearch, which tries every placement. An Armoury keeps its board and inputs between calls of
 * Use, so the calls within one test build on one another.
 */
using Lumaret.Generation.Weapons;
using Lumaret.Platform;

namespace Lumaret.Tests.Generation.Weapons;

public class FillWeaponTests
{
    /// <summary>
    /// Rows are drawn from the top, so the five empty ones are y = 7 to 3, and the gap is x = 7 at
    /// y = 2, 1 and 0.
    /// </summary>
    private const string ThreeRowsWithAGap = "/////#######./#######./#######.";

    [Theory]
    [InlineData(400)]
    [InlineData(401)]
    [InlineData(403)]
    [InlineData(405)]
    [InlineData(406)]
    [InlineData(409)]
    [InlineData(410)]
    [InlineData(411)]
    [InlineData(413)]
    [InlineData(414)]
    [InlineData(415)]
    [InlineData(420)]
    [InlineData(4001)]
    public void A_gap_is_filled_with_the_shape_that_closes_it(int weapon)
    {
        using var armoury = new Armoury();
        var offer = armoury.Use(weapon, Boards.Draw(ThreeRowsWithAGap));
        // Shape 4 is three cells in a column with its place at the top cell, so (7, 2) covers y =
        // 2, 1 and 0.
        Assert.Equal(new GenBlockStruct(4, 7, 2), offer.Blocks[0]);
        Assert.False(offer.IsSuccess); // nothing smooths the board any further, so two shapes are left to chance
    }

    [Theory]
    [InlineData(409, 42, 2, false)]
    [InlineData(410, 31, 2, false)]
    [InlineData(411, 42, 2, true)]
    public void Each_slot_gets_what_trying_everything_finds_best(int weapon, int from, int to, bool clearsLines)
    {
        // Seeding with the weapon number brings the same boards on the next run.
        var random = new Random(weapon);
        using var armoury = new Armoury();
        int[] excluded = weapon == 409 ? WeaponUtility.IrregularBlocks : [];
        for (int round = 0; round < 100; round++)
        {
            int[,] start = Boards.Random(random), board = start;
            var offer = armoury.Use(weapon, start);
            int slot = 0;
            for (; slot < 3; slot++)
            {
                int edges = SlowSearch.InEdges(board);
                var places = WeaponHelper.GetMayUsePlace(board).ToArray();
                // The sort is stable: placements that complete a line come first (false sorts
                // before true), then those with fewer inner edges, and ties keep the trial order
                // with higher shapes first. For weapon 410 the range holds 31 - 2 + 1 = 30 shapes,
                // from 31 down to 2.
                var best = SlowSearch.TryAll(Enumerable.Range(to, from - to + 1).Reverse().Except(excluded), board)
                    .Where(t => t.InEdges < edges && places.Contains(new(t.Block.X, t.Block.Y)))
                    .OrderBy(t => t.Lines == 0).ThenBy(t => t.InEdges).FirstOrDefault();
                // Once nothing smooths the board, the remaining slots are not compared, and the
                // offer must count as unsuccessful.
                if (best == null)
                    break;
                Assert.Equal(best.Block, offer.Blocks[slot]);
                // Weapon 411 searches for its next slot on the cleared board, the other two on one
                // where full lines still stand.
                board = clearsLines ? SlowSearch.Clear(best.Board) : best.Board;
            }
            Assert.Equal(slot == 3, offer.IsSuccess);
        }
    }

    [Fact]
    public void The_diagonals_fill_gaps_only_on_rough_boards()
    {
        using var armoury = new Armoury();
        int[,] board = Boards.Draw("########/########/########/#.######/##.#####/###.####/########/########");
        armoury.SetBoard(board);
        // The limit is exclusive: at exactly 300 shape 39 stays out, and at 300.5 it closes the
        // gaps at (1, 4), (2, 3) and (3, 2).
        armoury.Input.CurComplexity = 300;
        Assert.DoesNotContain(39, armoury.Use(400).Ids);
        armoury.Input.CurComplexity = 300.5f;
        Assert.Equal(39, armoury.Use(400).Ids[0]);
    }

    [Fact]
    public void Without_gaps_the_fill_weapon_offers_shapes_that_complete_no_line()
    {
        using var armoury = new Armoury();
        var offer = armoury.Use(400, new int[8, 8]);
        Assert.All(offer.Blocks, block => Assert.True(WeaponHelper.CanPut(block.Id, block.X, block.Y, new int[8, 8])));
        Assert.False(offer.IsSuccess);
    }

    [Fact]
    public void Shapes_that_the_settings_exclude_come_neither_by_search_nor_by_chance()
    {
        using var armoury = new Armoury();
        // The entry x is no number and must not keep 4 and 5 from being excluded. Without this
        // setting, shape 4 is what weapon 401 finds on this board.
        Host.Current.Single<RemoteConfiguration>().Set("Application.WeaponConfig.Weapon401Blocks", "4,x,5");
        for (int i = 0; i < 50; i++)
        {
            var offer = armoury.Use(401, Boards.Draw(ThreeRowsWithAGap));
            Assert.DoesNotContain(4, offer.Ids);
            Assert.DoesNotContain(5, offer.Ids);
        }
    }

    [Fact]
    public void The_gentle_fill_weapon_leaves_out_its_last_first_shape_for_good()
    {
        using var armoury = new Armoury();
        int[,] board = Boards.Draw(ThreeRowsWithAGap);
        armoury.Input.GenBlockCount = 5;
        Assert.Equal(4, armoury.Use(4001, board).Ids[0]);
        armoury.Input.GenBlockCount = 6;
        Assert.NotEqual(4, armoury.Use(4001).Blocks[0].Id);
        // Another shape came first at 6, so this call shows that 4 stays excluded even when it is
        // no longer the latest first shape.
        armoury.Input.GenBlockCount = 20;
        Assert.NotEqual(4, armoury.Use(4001).Blocks[0].Id);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Only_in_a_streak_the_next_line_is_offered(bool isInStreak)
    {
        using var armoury = new Armoury();
        armoury.Input.IsInStreak = isInStreak;
        // A shape at x = 7 can complete y = 2 and y = 1, while y = 0 has two separate gaps.
        int[,] board = Boards.Draw("/////#######./#######./.#####.#");
        var first = armoury.Use(402, board).Blocks[0];
        Assert.Equal(isInStreak, WeaponHelper.CanClearBlockArr(first.Id, first.X, first.Y, board));
    }

    [Theory]
    [InlineData("", "1 1 1")]
    [InlineData(ThreeRowsWithAGap, "1 1 4")]
    public void Two_single_cells_come_with_a_small_shape_for_a_gap(string drawing, string ids)
    {
        using var armoury = new Armoury();
        var offer = armoury.Use(412, Boards.Draw(drawing));
        Assert.Equal(ids, string.Join(' ', offer.Ids));
        Assert.False(offer.IsSuccess);
    }

    [Fact]
    public void A_big_shape_that_completes_a_line_comes_first()
    {
        using var armoury = new Armoury();
        // Row y = 1 lacks exactly x = 4 to 7.
        var offer = armoury.Use(1101, Boards.Draw("//////####..../"));
        Assert.Equal(17, offer.Ids[0]); // the only big shape of four in a row
        Assert.Equal(35, offer.Ids[2]);
    }
}
