/*
 * Checks the weapons that set puzzles, offer rescues or leave the player without room. A grey
 * shape fits nowhere on the current board and a white one does; the keys of a puzzle are the
 * shapes that come with a place and make room for the grey one. Solves replays two keys, clearing
 * lines after each, and FindPuzzleSlowly searches exhaustively for comparison with weapon 301.
 * Most tests run over seeded boards and assert how many offers were really checked.
 */
using Lumaret.Generation.Weapons;

namespace Lumaret.Tests.Generation.Weapons;

public class DeathWeaponTests
{
    [Theory]
    [InlineData(991)]
    [InlineData(992)]
    [InlineData(993)]
    [InlineData(994)]
    [InlineData(995)]
    [InlineData(301)]
    public void A_puzzle_can_be_solved_at_its_places_and_punishes_the_wrong_ones(int weapon)
    {
        var random = new Random(weapon);
        using var armoury = new Armoury();
        int puzzles = 0;
        for (int round = 0; round < 400; round++)
        {
            int[,] board = Boards.Random(random);
            var offer = armoury.Use(weapon, board);
            var keys = offer.Blocks.Where(block => block.X >= 0).ToList();
            if (!offer.IsSuccess || keys.Count != 2) // a success without places is a rescue without a trap
                continue;
            puzzles++;
            // A puzzle names no place for the grey shape, which is how it is told from the two
            // keys.
            int grey = offer.Blocks.Single(block => block.X < 0).Id;
            Assert.False(SlowSearch.FitsSomewhere(grey, board));
            // The offer does not say which key goes first, so either order may solve it.
            Assert.True(Solves(keys[0], keys[1], grey, board) || Solves(keys[1], keys[0], grey, board));
            foreach (var (key, other) in new[] { (keys[0], keys[1]), (keys[1], keys[0]) })
            {
                Assert.False(WeaponHelper.CanClearBlock(key.Id, grey, board)); // neither key does it alone
                // Weapon 301 has its own idea of a trap, judged by each key alone. For the others
                // the second key and the grey shape matter as well.
                Assert.True(weapon == 301
                    ? WeaponHelper.HasMoreReduceEdge(key.Id, key.X, key.Y, board)
                    : WeaponHelper.HasDirectJudgeDeath(key.Id, key.X, key.Y, other.Id, grey, board));
            }
            if (weapon == 994)
                Assert.NotEqual(keys[0].Id, keys[1].Id);
        }
        Assert.InRange(puzzles, 5, 400);
    }

    // None of these boards has a puzzle, but each has several ways to make room for a grey shape.
    [Theory]
    [InlineData("##.#.###/####.###/#..##.../####..##/.##.###./##.##..#/######.#/###.####", "2 2 7")] // no key is tied to one place
    [InlineData("...##.#./####.##./.#####.#/..#..#.#/.####.##/.#.###.#/.#.#.#.#/#####.##", "2 7 8")] // not both keys are tiny
    [InlineData("##.#..../###.#..#/..#.##../.#.#.#../..##.###/#.####../...##..#/#...###.", "2 6 11")] // they have most places
    public void Without_a_trap_the_rescue_that_leaves_most_freedom_is_offered(string drawing, string ids)
    {
        // Several seeds show that the choice does not depend on chance.
        for (int seed = 0; seed < 4; seed++)
        {
            using var armoury = new Armoury(seed);
            var offer = armoury.Use(993, Boards.Draw(drawing));
            Assert.Equal(ids, string.Join(' ', offer.Ids.Order()));
            Assert.True(offer.IsSuccess);
            Assert.All(offer.Blocks, block => Assert.Equal(-1, block.X));
        }
    }

    [Fact]
    public void The_first_puzzle_is_the_one_that_trying_everything_in_order_finds()
    {
        var random = new Random(2);
        using var armoury = new Armoury();
        // Only boards with a puzzle count, so the loop goes on until ten have been compared.
        for (int puzzles = 0; puzzles < 10;)
        {
            int[,] board = Boards.Random(random);
            var offer = armoury.Use(301, board);
            if (!offer.IsSuccess)
                continue;
            puzzles++;
            // The comparison ignores the order of the shapes, but ids and places must agree.
            Assert.Equivalent(FindPuzzleSlowly(board), offer.Blocks, strict: true);
        }
    }

    [Theory]
    [InlineData(3)]
    [InlineData(302)]
    public void A_grey_shape_comes_with_what_can_make_room_for_it(int weapon)
    {
        var random = new Random(weapon);
        using var armoury = new Armoury();
        int rescues = 0;
        for (int round = 0; round < 400; round++)
        {
            int[,] board = Boards.Random(random);
            var offer = armoury.Use(weapon, board);
            if (!offer.IsSuccess)
            {
                // Even without a rescue, weapon 302 must name a place when one of the shapes 2 to
                // 5 has a best one.
                if (weapon == 302 && WeaponHelper.GetBlockEdgeAddMax([2, 3, 4, 5], board).IsFound)
                    Assert.Contains(offer.Blocks, block => block.X >= 0);
                continue;
            }
            rescues++;
            // At least one of the offered shapes must fit nowhere yet, or there was nothing to
            // rescue.
            int[] grey = [.. offer.Ids.Where(id => !SlowSearch.FitsSomewhere(id, board))];
            Assert.NotEmpty(grey);
        }
        Assert.InRange(rescues, 20, 400);
    }

    [Fact]
    public void Time_is_watched_at_every_placement()
    {
        var random = new Random(9);
        using var armoury = new Armoury();
        armoury.Clock.StepUs = 1_000; // ten shapes make 25 pairs of a grey and a white one, too few to use up the time by themselves
        Assert.Contains(Enumerable.Range(0, 200), _ => armoury.Use(993, Boards.Random(random)).IsTimeOut);
    }

    /// <summary>
    /// The second value is the least number of shapes that must fit. Weapon 991 promises none, and
    /// only 302 names places when it gives up.
    /// </summary>
    [Theory]
    [InlineData(301, 3, false)]
    [InlineData(302, 3, true)]
    [InlineData(991, 0, false)]
    public void When_time_runs_out_an_easier_offer_serves(int weapon, int fitting, bool hasPlaces)
    {
        using var armoury = new Armoury(seed: 1, pool: [1, 2, 3, 13, 22]);
        // A step of 300,000 microseconds is 300 milliseconds, against the limit of 200 that holds
        // without remote settings.
        armoury.Clock.StepUs = 300_000;
        int[,] board = Boards.Draw("#.#.#.#./.#.#.#.#/#.#.#.#./.#.#.#.#/#.#.#.#./...#.#.#/...#.#.#/....#.#.");
        var offer = armoury.Use(weapon, board);
        Assert.True(offer.IsTimeOut);
        Assert.False(offer.IsSuccess);
        Assert.InRange(offer.Ids.Count(id => SlowSearch.FitsSomewhere(id, board)), fitting, 3);
        Assert.Equal(hasPlaces, offer.Blocks.Any(block => block.X >= 0));
    }

    [Fact]
    public void Three_shapes_that_fit_nowhere_are_offered_where_there_are_three()
    {
        using var armoury = new Armoury(seed: 1, pool: [1, 13, 22, 24]);
        // On a chequered board no two free cells share a side, so shape 1 still fits but the other
        // three of the pool do not.
        int[,] board = Boards.Draw("#.#.#.#./.#.#.#.#/#.#.#.#./.#.#.#.#/#.#.#.#./.#.#.#.#/#.#.#.#./.#.#.#.#");
        Assert.Equal([13, 22, 24], armoury.Use(98, board).Ids.Order());
        Assert.False(armoury.Use(98, new int[8, 8]).IsSuccess);
    }

    [Fact]
    public void Three_shapes_fit_in_the_right_order_only()
    {
        var random = new Random(980);
        using var armoury = new Armoury();
        int found = 0;
        for (int round = 0; round < 200; round++)
        {
            int[,] board = Boards.Random(random);
            var offer = armoury.Use(980, board);
            if (!offer.IsSuccess)
                continue;
            found++;
            // Some order must work in which the last shape fits at the start, loses its room to
            // the first shape and regains it through the second.
            Assert.Contains(Permutations(offer.Blocks), p =>
            {
                // The clone keeps the board unchanged for the other permutations and for the
                // checks below.
                int[,] afterFirst = SlowSearch.Clear(WeaponHelper.PutBlock(p[0], (int[,])board.Clone()));
                return WeaponHelper.CanPut(p[0].Id, p[0].X, p[0].Y, board)
                    && SlowSearch.FitsSomewhere(p[2].Id, board) && !SlowSearch.FitsSomewhere(p[2].Id, afterFirst)
                    && Solves(p[0], p[1], p[2].Id, board);
            });
        }
        Assert.InRange(found, 20, 200);
    }

    [Fact]
    public void The_first_shape_leaves_mostly_no_room_for_the_others()
    {
        var random = new Random(940);
        using var armoury = new Armoury();
        int found = 0;
        for (int round = 0; round < 1000; round++)
        {
            int[,] board = Boards.Random(random);
            var offer = armoury.Use(940, board);
            if (!offer.IsSuccess)
                continue;
            found++;
            // One board for each place where the first shape can go, with completed lines already
            // cleared.
            var places = SlowSearch.TryAll([offer.Ids[0]], board).Select(t => SlowSearch.Clear(t.Board)).ToList();
            // More than 60 percent of these places must block each of the other shapes. A first
            // shape without any place fails too, since 0 is not above 0.
            Assert.All(offer.Ids[1..], id => Assert.True(places.Count(after => !SlowSearch.FitsSomewhere(id, after)) > 0.6 * places.Count));
        }
        Assert.InRange(found, 10, 1000);
    }

    /// <summary>
    /// Tells whether both shapes can go down at their places in this order and leave room for the
    /// last one anywhere. Lines are cleared after each shape, as the room may come only from that.
    /// </summary>
    private static bool Solves(GenBlockStruct first, GenBlockStruct second, int last, int[,] board)
    {
        if (!WeaponHelper.CanPut(first.Id, first.X, first.Y, board))
            return false;
        int[,] after = SlowSearch.Clear(WeaponHelper.PutBlock(first, (int[,])board.Clone()));
        return WeaponHelper.CanPut(second.Id, second.X, second.Y, after)
            && SlowSearch.FitsSomewhere(last, SlowSearch.Clear(WeaponHelper.PutBlock(second, after)));
    }

    private static GenBlockStruct[][] Permutations(GenBlockStruct[] b) =>
        [[b[0], b[1], b[2]], [b[0], b[2], b[1]], [b[1], b[0], b[2]], [b[1], b[2], b[0]], [b[2], b[0], b[1]], [b[2], b[1], b[0]]];

    /// <summary>
    /// Returns the first puzzle in search order: grey shapes outermost, then the first key with its
    /// places, then the second. Changing the order of these loops would find another puzzle than
    /// the weapon does.
    /// </summary>
    private static GenBlockStruct[] FindPuzzleSlowly(int[,] board)
    {
        // The search goes from id 42 down to 1.
        int[] all = [.. Enumerable.Range(1, 42).Reverse()];
        var white = all.Where(id => SlowSearch.FitsSomewhere(id, board)).ToList();
        // The set is not emptied for the next grey shape, so a key that was too easy for one is
        // left out for all later ones.
        var tooEasy = new HashSet<int>();
        foreach (int grey in all.Except(white))
        {
            foreach (var first in white.SelectMany(id => SlowSearch.TryAll([id], board)))
            {
                // Asked again for every place, because a shape can enter the set while its own
                // places are still being tried.
                if (tooEasy.Contains(first.Id))
                    continue;
                if (WeaponHelper.CanClearBlock(first.Id, grey, board))
                {
                    tooEasy.Add(first.Id);
                    continue;
                }
                // All shapes are tried here, not just the white ones, since the first key may have
                // made room for more.
                foreach (var second in SlowSearch.TryAll(all, SlowSearch.Clear(first.Board)))
                {
                    if (tooEasy.Contains(second.Id))
                        continue;
                    // A shape that makes room alone is no key for this grey shape, even if the
                    // pair would solve the board.
                    if (WeaponHelper.CanClearBlock(second.Id, grey, board))
                        tooEasy.Add(second.Id);
                    else if (SlowSearch.FitsSomewhere(grey, SlowSearch.Clear(second.Board))
                        && WeaponHelper.HasMoreReduceEdge(first.Id, first.Block.X, first.Block.Y, board)
                        && WeaponHelper.HasMoreReduceEdge(second.Id, second.Block.X, second.Block.Y, board))
                        return [first.Block, second.Block, new GenBlockStruct(grey, -1, -1)];
                }
            }
        }
        // No puzzle was found, which fails the comparison with an offer of three shapes.
        return [];
    }
}
