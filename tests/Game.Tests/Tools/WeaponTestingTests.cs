using Lumaret.Studio;

namespace Lumaret.Tests.Tools;

public class WeaponTestingTests
{
    [Fact]
    public async Task A_weapon_does_the_same_whichever_others_are_tested_beside_it()
    {
        using var folder = new TemporaryFolder();
        string[] all = await Test(folder, tries: 2, 400, 102, 0), alone = await Test(folder, tries: 2, 102);
        Assert.Equal(1 + 3 * 4, all.Length);
        Assert.Equal(alone[1..], all[5..9]);
        string[] tries = all[1].Split('\t');
        Assert.Equal(["400_fit_to_clear_3", "尝试次数"], tries[..2]);
        Assert.All(tries[2..11], static count => Assert.True(int.Parse(count) > 0, $"a range was never tried: {count}"));
    }

    [Fact]
    public async Task A_test_that_is_stopped_tells_what_it_has_seen()
    {
        using var folder = new TemporaryFolder();
        var testing = new WeaponTesting([0, 1]);
        var running = testing.Run(needTryCount: int.MaxValue, seed: 1, folder.Path, new ReadingClock());
        while (!testing.Tests.Any(static test => test.Ranges[0].TryCount > 0))
            await Task.Yield();
        testing.Stop();
        Assert.Contains("WeaponTestingResult_2026-01-01_12-00-00.txt", await running);
        Assert.Equal(1 + 2 * 4, File.ReadAllLines(await running).Length);
    }

    // Two tries are asked for. The complexities are those of the boards that the weapon has dealt to.
    [Theory]
    [InlineData("50 100", true, false, true)] // on both bounds, and it takes one more
    [InlineData("50 75 100", true, false, false)]
    [InlineData("49.9 75 100.1 200", true, true, true)]
    [InlineData("75", false, true, false)] // it never works here, and elsewhere all is known
    [InlineData("75", false, false, true)]
    public void A_range_is_tested_until_enough_is_known(string complexities, bool hasWorked, bool hasEnoughElsewhere, bool goesOn)
    {
        var range = new SingleWeaponTestData(50, 100);
        foreach (string complexity in complexities.Split(' '))
            range.Add(float.Parse(complexity), hasWorked, hasTimedOut: false);
        range.OnGameOver(needTryCount: 2, isLast: false, hasEnoughElsewhere);
        Assert.Equal(goesOn, range.IsNeedTest);
    }

    [Fact]
    public void A_range_whose_boards_never_come_does_not_hold_up_the_test()
    {
        var range = new SingleWeaponTestData(50, 100);
        int rounds = 0;
        for (; range.IsNeedTest; rounds++)
        {
            if (rounds == 150)
                range.Add(60, hasWorked: false, hasTimedOut: false);
            range.OnGameOver(needTryCount: 20, isLast: false, hasEnoughElsewhere: false);
        }
        Assert.Equal(351, rounds);
    }

    private static async Task<string[]> Test(TemporaryFolder folder, int tries, params int[] weapons) =>
        await File.ReadAllLinesAsync(await new WeaponTesting(weapons).Run(tries, seed: 7, folder.Path, new ReadingClock()), TestContext.Current.CancellationToken);
}
