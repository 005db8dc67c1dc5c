/*
 * Covers what the weapons have in common: finding one by id or strategy name, the random offer
 * with its weighted draw, the text form of a board and the time limit. The tests of lookup and
 * drawing need an Armoury, which sets up a seeded game and a pool of shapes. The limit is read
 * through a host of its own after the remote setting has been stored.
 */
using Lumaret.Generation;
using Lumaret.Generation.Weapons;
using Lumaret.Platform;

namespace Lumaret.Tests.Generation.Weapons;

public class BaseWeaponTests
{
    [Fact]
    public void A_weapon_that_nobody_knows_is_served_by_the_random_offer()
    {
        using var armoury = new Armoury();
        Assert.Equal(0, armoury.Weapons.GetWeaponById(12345).WeaponId);
        Assert.Equal(0, armoury.Weapons.GetWeaponWithStrategyName("random").WeaponId);
        Assert.Equal(0, armoury.Weapons.GetWeaponWithStrategyName("0_random_3").WeaponId);
    }

    [Fact]
    public void The_random_offer_leaves_out_the_single_cell_and_the_pool_as_it_is()
    {
        using var armoury = new Armoury(seed: 1, pool: [1, 2, 3, 4]);
        for (int i = 0; i < 100; i++)
            Assert.DoesNotContain(1, armoury.Use(0).Ids);
        // The pool is shared by later offers, so leaving out shape 1 must not remove it from the
        // list itself.
        Assert.Equal([1, 2, 3, 4], armoury.Pool.Select(b => b.BlockId));

        armoury.SetPool(7, 8, 9);
        Assert.Contains(Enumerable.Range(0, 100), _ => armoury.Use(0).Ids.Contains(7));
        // Without shape 1 this pool would be empty, yet the offer still has to hold three shapes.
        armoury.SetPool(1);
        Assert.Equal([1, 1, 1], armoury.Use(0).Ids);
    }

    [Fact]
    public void Drawing_follows_the_weights_and_always_fills_the_offer()
    {
        using var armoury = new Armoury();
        // The exact ids depend on the seed of 1 and on this being the first draw.
        Assert.Equal([5, 6, 5], WeaponTools.RandomGetId([new(5, 1), new(6, 1)], 3));
        Assert.Equal([1, 1], WeaponTools.RandomGetId([], 2));

        BlockWeight[] pool = [new(5, 30), new(6, 0), new(7, 10), new(8, 0)];
        var drawn = Enumerable.Range(0, 4000).SelectMany(_ => WeaponTools.RandomGetId(pool, 3)).CountBy(id => id).ToDictionary();
        // The weights 30 and 10 alone would give a ratio of 3. Three 5s come up in 27 of 64 offers
        // but three 7s in only 1, so replacing pulls the ratio down.
        Assert.InRange(drawn[5] / (double)drawn[7], 1.5, 3); // three of a kind get one replaced, which favours the rarer
        Assert.DoesNotContain(8, drawn.Keys);
    }

    /// <summary>
    /// The text is a hexadecimal number with one bit per cell. The cases agree with bit (7 - x) * 8
    /// + (7 - y): [0, 7] is bit 56, [0, 0] bit 63 and [7, 7] bit 0.
    /// </summary>
    [Theory]
    [InlineData("", "0")]
    [InlineData("#", "100000000000000")]
    [InlineData("///////#", "8000000000000000")]
    [InlineData(".......#", "1")]
    public void A_board_is_written_as_text_and_read_back(string drawing, string text)
    {
        int[,] board = Boards.Draw(drawing);
        Assert.Equal(text, WeaponTools.GetCurBoard(board));
        Assert.Equal(board, WeaponTools.ParseBoard(text));
    }

    /// <summary>
    /// A later default_limit overrides an earlier one, and 200 holds when there is none that can be
    /// read as a number.
    /// </summary>
    [Theory]
    [InlineData("""{"weapon_timeout_limit": [{"default_limit": 350}]}""", 350)]
    [InlineData("""{"weapon_timeout_limit": [{"default_limit": 350}, {"other": 1}, {"default_limit": 90}]}""", 90)]
    [InlineData("""{"weapon_timeout_limit": []}""", 200)]
    [InlineData("""{"weapon_timeout_limit": [{"default_limit": "soon"}]}""", 200)]
    [InlineData("no settings", 200)]
    public void The_time_limit_comes_from_the_remote_settings(string text, float limit)
    {
        using var host = TestHost.Create();
        host.Single<RemoteConfiguration>().Set(NavrelTopic.WeaponStrategy, "weapon_timeout_limit", text);
        Assert.Equal(limit, WeaponSetting.Instance.Timeout);
    }
}
