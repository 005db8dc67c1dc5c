/*
 * Follows the search for a rewarded video through units in three tiers, from the high one down to
 * the low one. `Start` writes the settings and then starts the network, and `Search` answers load
 * after load until the wanted unit is filled or the game asks for no more. The order of the units
 * is read from `ScriptedAds.Loads`, and the rests of failed tiers, in seconds, from the host's
 * store. Other cases carry the rests over to a second host or change the units by the player's
 * day.
 */
using Lumaret.Ads;
using Lumaret.Platform;

namespace Lumaret.Tests.Ads;

public sealed class WaterfallTests : IDisposable
{
    /// <summary>
    /// Three high units, two middle ones and a low one. A change in these numbers can switch the
    /// waterfall off, as the case with only two high units shows.
    /// </summary>
    private const string Units = """{"reward": {"H": ["h1", "h2", "h3"], "M": ["m1", "m2"], "L": ["low"]}}""";

    private readonly HeadlessHost host = new(new HostSetup { Clock = new ManualClock(new(2026, 3, 1, 12, 0, 0, TimeSpan.Zero)) });

    public void Dispose() => host.Dispose();

    /// <summary>The unit that has an ad at last, after all before it had none.</summary>
    [Theory]
    [InlineData("h1", "h1", "2 0 0", 0, 0)]
    [InlineData("h2", "h1 h2", "1 2 0", 300, 0)]
    [InlineData("h3", "h1 h2 h3", "1 1 2", 300, 0)]
    [InlineData("", "h1 h2 h3", "1 1 1", 300, 0)] // the next search begins in the middle
    public void Units_are_asked_from_the_dearest_down_and_a_tier_that_has_failed_rests(string filled, string asked, string statuses, int high, int mid)
    {
        var network = Start("""{"switch": "on"}""");
        Search(network, filled);
        Assert.Equal(asked, string.Join(' ', network.Loads));
        var fields = Assert.IsType<Dictionary<string, object>>(host.Single<ReportLog>().Take().Last(static r => r.Name == "Reward_Video_Ad_Load_Finish").Value);
        // 2 stands for an ad, 1 for a failure and 0 for not asked. In these rows the three fields
        // follow the first, second and third unit asked, though all are high ones: "1 2 0" means
        // that h1 failed and h2 had an ad.
        Assert.Equal(statuses, string.Join(' ', new[] { "High", "Mid", "Low" }.Select(tier => fields[$"LoadStatus{tier}"])));
        // The high tier rests as soon as h1 has failed, even if h2 then has an ad. The middle tier
        // was not asked and has no rest.
        Assert.Equal((high, mid), (host.Store.Get("REWARD_VIDEO_HIGH_TIMER", 0), host.Store.Get("REWARD_VIDEO_MID_TIMER", 0)));
    }

    [Fact]
    public void Rests_double_with_each_failure_and_end_when_an_ad_is_shown_late_enough()
    {
        var network = Start("""{"switch": "on"}""");
        Search(network, ""); // the high tier rests for 300 s
        Search(network, ""); // the middle one, too
        Search(network, "low");
        Assert.Equal("h1 h2 h3 m1 m2 low", string.Join(' ', network.Loads));
        // One second more than the high tier's rest, so that the search after the closing starts
        // at h1 and not further down.
        host.Run(301);
        Assert.True(RewardVideoAdManager.Instance.ShowReadyAdIfReady(RewardVideoPlayType.classic_revive, null, static () => { }, static () => { }));
        network.Tell(AdStep.Closed, AdFormat.RewardVideo, "low", show: 1);
        host.Step();
        Assert.Equal("h1", network.Loads[^1]);
        network.Tell(AdStep.LoadFailed, AdFormat.RewardVideo, "h1");
        host.Step();
        network.Fill(AdFormat.RewardVideo, "h2");
        host.Step();
        // The second failure of h1 makes 300 s into 600 s. The ad from h2 does not take it back.
        Assert.Equal((600, 2), (host.Store.Get("REWARD_VIDEO_HIGH_TIMER", 0), host.Store.Get("REWARD_VIDEO_HIGH_FAIL_COUNT", 0)));
    }

    /// <summary>The high tier rests for 300 s, and after 12 hours all begins anew.</summary>
    [Theory]
    [InlineData(200, "m1", 100)]
    [InlineData(301, "h1", 0)]
    [InlineData(43_201, "h1", 0)]
    public void Rests_go_on_while_the_game_is_closed(int secondsAway, string next, int left)
    {
        using var folder = new TemporaryFolder();
        var clock = new ManualClock(new(2026, 3, 1, 12, 0, 0, TimeSpan.Zero));
        // The first host is disposed before the clock moves on. The second shares only its folder
        // and clock, so the rest has to come from what was stored.
        using (var before = new HeadlessHost(new HostSetup { DataFolder = folder.Path, Clock = clock }))
            Search(Start("""{"switch": "on"}""", on: before), "");
        clock.Advance(TimeSpan.FromSeconds(secondsAway));
        using var after = new HeadlessHost(new HostSetup { DataFolder = folder.Path, Clock = clock });
        var network = Start("""{"switch": "on"}""", on: after);
        Assert.False(PlatformBridge.isRewardVideoReady());
        Assert.Equal(next, network.Loads[0]);
        // After 200 of 300 s there are 100 left, less what the start itself takes. For a rest of 0
        // the range also admits -1, the default given here for an entry that is absent.
        Assert.InRange(after.Store.Get("REWARD_VIDEO_HIGH_TIMER", -1), left - 1, left);
    }

    /// <summary>
    /// A missing switch counts as on, but a strategy that cannot be read counts as off.
    /// </summary>
    [Theory]
    [InlineData("""{"switch": "off"}""", Units, false)]
    [InlineData("""{"switch": "on"}""", "{}", false)] // a unit is missing
    [InlineData("""{"switch": "on"}""", """{"reward": {"H": ["h1", "h2"], "M": ["m1", "m2"], "L": ["low"]}}""", false)]
    [InlineData("{}", Units, true)]
    [InlineData("no JSON", Units, false)]
    public void Without_all_its_units_there_is_no_waterfall(string strategy, string units, bool isOn)
    {
        var network = Start(strategy, units);
        host.Run(11);
        Assert.Equal(isOn, network.Loads.Contains("h1"));
    }

    [Theory]
    [InlineData(2, "a")]
    [InlineData(3, "b")]
    [InlineData(400, "b")]
    public void Units_can_change_with_the_days(int day, string expected)
    {
        // On day 2 the second entry gives the low unit, while its single middle unit does not
        // replace the two of the base list. Day 3 belongs to the entry that begins there, and its
        // -1 sets no end, as day 400 shows.
        host.Single<RemoteConfiguration>().Set(NavrelTopic.WATERFALL_CUSTOMIZATION, "ad_id", """
            {"reward": {"H": ["h1", "h2", "h3"], "M": ["m1", "m2"], "L": ["low"]}, "waterfall": [
                {"age_day": [0], "reward": {"L": ["x"]}}, {"age_day": [0, 3], "reward": {"L": ["a"], "M": ["one"]}}, {"age_day": [3, -1], "reward": {"L": ["b"]}}]}
            """);
        Assert.Equal(["h1", "h2", "h3", "m1", "m2", expected], WaterfallConfig.Read("reward", day).Units);
    }

    /// <summary>
    /// The settings come before the network, so that the first search can go by them. Reports are
    /// kept only from the end of this method on.
    /// </summary>
    private ScriptedAds Start(string strategy, string units = Units, HeadlessHost? on = null)
    {
        on ??= host;
        var settings = on.Single<RemoteConfiguration>();
        settings.Set(NavrelTopic.WATERFALL_CUSTOMIZATION, "strategy", strategy);
        settings.Set(NavrelTopic.WATERFALL_CUSTOMIZATION, "ad_id", units);
        var network = ScriptedAds.StartOn(on);
        on.Single<ReportLog>().IsKept = true;
        return network;
    }

    /// <summary>Lets one unit after the other have nothing, up to a certain one.</summary>
    private static void Search(ScriptedAds network, string filled)
    {
        // The question must leave at least one load on record, for the loop reads the last one at
        // once.
        Assert.False(PlatformBridge.isRewardVideoReady());
        // Ends with the first answer that brings no new load. For "h2", failing h1 makes the count
        // go from 1 to 2; filling h2 leaves it at 2.
        for (int before = -1; before != network.Loads.Count;)
        {
            before = network.Loads.Count;
            string unit = network.Loads[^1];
            if (unit == filled)
                network.Fill(AdFormat.RewardVideo, unit);
            else
                network.Tell(AdStep.LoadFailed, AdFormat.RewardVideo, unit);
            ((HeadlessHost)Host.Current).Step();
        }
    }
}
