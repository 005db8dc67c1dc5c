/*
 * Holds every registered weapon to the same rules, whatever its strategy: it must be registered,
 * make a well-formed offer on any board and leave the pool alone. The boards include a full and an
 * empty one, the extremes where searches find nothing or everything. A separate test measures that
 * the search helpers allocate no memory once they have run before.
 */
using Lumaret.Core;
using Lumaret.Generation.Weapons;

namespace Lumaret.Tests.Generation.Weapons;

public class EveryWeaponTests
{
    [Fact]
    public void No_weapon_has_been_forgotten()
    {
        using var armoury = new Armoury();
        // Reflection finds each concrete weapon class, so a new one that is not registered fails
        // here without any change to the test.
        var written = typeof(BaseWeapon).Assembly.GetTypes().Where(type => type.IsSubclassOf(typeof(BaseWeapon)) && !type.IsAbstract);
        Assert.Empty(written.Except(armoury.Weapons.Weapons.Select(weapon => weapon.GetType())));
    }

    /// <summary>The journey keeps no counts, and its cells can hold more than one.</summary>
    [Theory]
    [InlineData(1, true)]
    [InlineData(12, false)]
    public void Every_weapon_makes_an_offer_on_every_board(int mostHitPoints, bool isClassic)
    {
        var random = new Random(mostHitPoints);
        int[,] full = new int[8, 8], empty = new int[8, 8];
        for (int i = 0; i < 64; i++)
            full[i / 8, i % 8] = 1;
        using var armoury = new Armoury(seed: 1, pool: [0, .. Enumerable.Range(1, 43), 1000]); // tables can name shapes that do not exist
        int[] pool = [.. armoury.Pool.Select(block => block.BlockId)];
        // Only the classic game gets these lists; in the journey case the weapons must cope
        // without them.
        if (isClassic)
            (armoury.Input.WeaponInRoundTotal, armoury.Input.RandomRescueComplexity) = ([], []);
        foreach (int[,] board in Enumerable.Range(0, 8).Select(_ => Boards.Random(random, mostHitPoints)).Append(full).Append(empty))
        {
            foreach (var weapon in armoury.Weapons.Weapons)
            {
                var offer = armoury.Use(weapon.WeaponId, board);
                Assert.DoesNotContain(-1, offer.Ids);
                // A shape has either no place at all or one that its cells allow. Whether those
                // cells are free on the board is not asked.
                Assert.All(offer.Blocks, block => Assert.True(block is { X: -1, Y: -1 } || Shapes.Get(block.Id).CellsAt(block.X, block.Y) != null));
            }
        }
        Assert.Equal(pool, armoury.Pool.Select(block => block.BlockId));
    }

    [Fact]
    public void Searching_allocates_nothing()
    {
        // The conversion from the array happens before measuring, so its cost is not counted.
        WeaponBoard board = Boards.Draw("##.##.##/#.####.#/##.#.###/.#######/###.##../#.#.####/####.#.#/##.###.#");
        // The first run takes the one-time cost of static tables and caches, leaving only what
        // each search needs itself.
        Search(board);
        // The count is for this thread only, so tests running beside this one do not disturb it.
        long before = GC.GetAllocatedBytesForCurrentThread();
        Search(board);
        Assert.Equal(before, GC.GetAllocatedBytesForCurrentThread());
    }

    private static void Search(WeaponBoard board)
    {
        var ids = WeaponHelper.ShapesDown(42, 1);
        WeaponHelper.GetWeightValue(board);
        WeaponHelper.GetBlockEdgeAddMax(ids, board);
        WeaponHelper.GetBlockEdgeReducedMax(ids, board);
        WeaponHelper.GetBlockEdgeReduceCanClear(ids, board, 9, out _, out _, [new ChessPositionData(2, 7)]);
        WeaponHelper.GetBlockCanClearMost(ids, board, out _);
        WeaponHelper.GetBlockAddEdgeFlare(ids, board);
        for (int first = 1; first <= 42; first++)
            WeaponHelper.HasDirectJudgeDeath(first, 2, 7, 13, 22, board);
    }
}
