/*
 * Checks the rules that decide whether an interstitial may come. Caps and chances are tried on an
 * Entrance alone. The other tests go through Ask, which builds a config, puts the question to
 * InterAdTopics and gives back the reason for a no, or an empty string for a yes. A yes starts the
 * cool time, so the order of questions within a test matters.
 */
using Lumaret.Ads;

namespace Lumaret.Tests.Ads;

public sealed class PacingTests : IDisposable
{
    private static readonly Entrance Open = new() { StartRate = 1, TopRate = 1, StartCap = -1, TopCap = -1 };

    /// <summary>
    /// At 20:00, so that five hours more lead into the next day.
    /// </summary>
    private readonly HeadlessHost host = new(new HostSetup { Clock = new ManualClock(new(2026, 3, 1, 20, 0, 0, TimeSpan.Zero)) });

    public void Dispose() => host.Dispose();

    [Theory]
    [InlineData(2, 6, 4, 0, "1 2 3 4 5 6 6")]
    [InlineData(1, 3, 2, 0, "1 2 3 3 3 3 3")]
    [InlineData(2, 6, 0, 0, "0 0 0 0 0 0 0")] // no finite number
    [InlineData(0, 0, 1, 0, "0 0 0 0 0 0 0")]
    public void The_cap_grows_with_the_days(int start, int top, int duration, int startDay, string expected)
    {
        var rule = new Entrance { StartCap = start, TopCap = top, Duration = duration, StartDay = startDay };
        // For each of seven days this counts how many ads would pass one after another. A 3 means
        // that counts 0, 1 and 2 are below the cap and 3 is not.
        Assert.Equal(expected, string.Join(' ', Enumerable.Range(0, 7).Select(day => Enumerable.Range(0, 20).TakeWhile(count => rule.IsBelowCap(day, count)).Count())));
    }

    /// <summary>
    /// On day 2 of 4 the chance is 0.2 + 0.8 * 2 / 4 = 0.6. Before the start day it is 0, after the
    /// duration it stays at the top rate, and with no duration the top rate holds at once.
    /// </summary>
    [Theory]
    [InlineData(0.2f, 1, 4, 0, 2, 0.6)]
    [InlineData(0.2f, 1, 4, 3, 2, 0)]
    [InlineData(0.2f, 1, 4, 0, 40, 1)]
    [InlineData(0.2f, 0.5f, 0, 0, 0, 0.5)]
    public void The_chance_grows_with_the_days(float start, float top, int duration, int startDay, int day, double expected) =>
        Assert.Equal(expected, new Entrance { StartRate = start, TopRate = top, Duration = duration, StartDay = startDay }.RateAt(day), 5);

    /// <summary>
    /// Ask sets only two rules. The start day of -1 switches Replay off, and BonusGameOver, left at
    /// its defaults, is stopped by its cap.
    /// </summary>
    [Theory]
    [InlineData(InterAdEntrance.RoundOver, "")]
    [InlineData(InterAdEntrance.JourneyLevelWin, "")]
    [InlineData(InterAdEntrance.Replay, "switch_off")]
    [InlineData(InterAdEntrance.BonusGameOver, "capping")]
    public void Each_moment_has_its_rule(InterAdEntrance entrance, string reason) => Assert.Equal(reason, Ask(entrance));

    /// <summary>
    /// A value of -1 takes a rule out of use. When all three are out, none can hold and the player
    /// stays protected.
    /// </summary>
    [Theory]
    [InlineData(3, -1, -1, "new_protect")] // of two rounds
    [InlineData(2, -1, -1, "")]
    [InlineData(3, 0, -1, "")] // one rule that holds is enough
    [InlineData(-1, -1, -1, "new_protect")]
    public void New_players_are_spared(int round, int day, int session, string reason) => Assert.Equal(reason, Ask(begin: new(round, day, session)));

    [Fact]
    public void After_an_ad_some_time_has_to_pass_in_each_mode_by_itself()
    {
        InterAdTopics.Instance.GetJourneyCoolTime = static () => 5;
        // All three are asked at the same moment. The yes to the first does not hold up the
        // journey, but it does hold up the third, even with a cool time of 0.
        Assert.Equal(["", "", "cool_time"], new[] { Ask(), Ask(InterAdEntrance.JourneyReplay), Ask() });
        host.Run(7);
        Assert.Equal(("cool_time", ""), (Ask(coolSeconds: 10), Ask(InterAdEntrance.JourneyLevelLose)));
        // 12 s after the first yes. The refusal at 7 s must not have started the time anew, or
        // only 5 of the 10 s would have passed.
        host.Run(5);
        Assert.Equal("", Ask(coolSeconds: 10));
    }

    [Fact]
    public void The_ads_of_yesterday_do_not_count()
    {
        var once = Open with { StartCap = 0, TopCap = 1 };
        Assert.Equal("", Ask(rule: once));
        InterAdTopics.Instance.IncreaseCurrentAdCount();
        // Gets past the cool time of the first yes, which would otherwise be a reason of its own.
        host.Run(2);
        Assert.Equal("capping", Ask(rule: once));
        ((ManualClock)host.Clock).Advance(TimeSpan.FromHours(5)); // past midnight
        Assert.Equal("", Ask(rule: once));
    }

    [Fact]
    public void As_shipped_no_ad_comes_between_rounds_and_nothing_is_written()
    {
        using var shipped = TestHost.Create();
        InterAdsConfigManager.Instance.Refresh();
        foreach (var entrance in Enum.GetValues<InterAdEntrance>())
            Assert.False(InterAdTopics.Instance.ShouldShowAd(entrance, InterAdsConfigManager.Instance.InterAdsConfig).IsAllowed);
        Assert.Equal("switch_off", InterAdTopics.Instance.ShouldShowAd(InterAdEntrance.RoundOver, InterAdsConfigManager.Instance.InterAdsConfig).Reason);
        // The times are written on a yes, so after refusals alone the store has neither.
        Assert.False(shipped.Store.Has("inter_ad_cool_time") || shipped.Store.Has("journey_inter_ad_cool_time"));
    }

    /// <summary>After two rounds.</summary>
    /// <returns>What is in the way of an ad.</returns>
    private static string Ask(InterAdEntrance entrance = InterAdEntrance.RoundOver, InterstitialBegin? begin = null, double coolSeconds = 0, Entrance? rule = null)
    {
        InterAdTopics.Instance.CountRounds = static () => 2;
        // JourneyReplay is judged by the Replay rule, so that is switched on for this entrance
        // only. The default begin asks for 0 rounds, which two rounds fulfil.
        var config = new InterAdsConfig(coolSeconds, begin ?? new(0, -1, -1), new() { RoundOver = rule ?? Open, Replay = new() { StartDay = entrance == InterAdEntrance.JourneyReplay ? 0 : -1, StartRate = 1, TopRate = 1, StartCap = -1 } });
        var (isAllowed, reason) = InterAdTopics.Instance.ShouldShowAd(entrance, config);
        return isAllowed ? "" : reason;
    }
}
