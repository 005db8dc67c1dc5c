/*
 * Checks that each request for an interstitial gets one answer, shown or failed, whether it is
 * refused, not ready, left hanging or ended late. The constructor starts a scripted network, sets
 * a strategy that lets ads through and keeps the reports from then on. Tests fill an ad, call Ask,
 * tell network steps by the number of the show, and read the answers from the heard list.
 */
using Lumaret.Ads;
using Lumaret.Core;
using Lumaret.Platform;
using Lumaret.Tests.Core;
using Lumaret.Tests.Generation.Weapons;

namespace Lumaret.Tests.Ads;

public sealed class InterstitialTests : IDisposable
{
    /// <summary>
    /// A rate of 1 leaves nothing to chance and caps of -1 set no limit, so that pacing does not
    /// get in the way. AnyOrderTests uses it too.
    /// </summary>
    internal const string Always = """{"interstitial_enterance_roundover": {"start_day": 0, "rate_start": 1, "rate_top": 1, "cap_start": -1, "cap_top": -1}}""";

    private readonly HeadlessHost host;
    private readonly ScriptedAds network;
    private readonly List<string> heard = [];

    public InterstitialTests()
    {
        host = new HeadlessHost(new HostSetup { Clock = new ManualClock(new(2026, 3, 1, 12, 0, 0, TimeSpan.Zero)) });
        network = ScriptedAds.StartOn(host);
        GameEntry.GameMode = GameMode.Common;
        Host.Current.Single<RemoteConfiguration>().Set(NavrelTopic.InterstitialStrategy, "interstitial_entrance", Always);
        // The strategy takes effect through Refresh, so this has to follow the Set.
        InterAdsConfigManager.Instance.Refresh();
        host.Run(1);
        host.Single<ReportLog>().IsKept = true;
    }

    public void Dispose() => host.Dispose();

    [Fact]
    public void A_refused_ad_fails_inside_the_call_and_tells_why()
    {
        InterAdsConfigManager.Instance.RefuseAll();
        Ask("first");
        // No frame has passed since Ask, so the answer came inside the call.
        Assert.Equal(["first failed"], heard);
        var report = Assert.Single(host.Single<ReportLog>().Take());
        Assert.Equal(("Should_Not_Show_Interstitial_Ad", "capping"), (report.Name, Assert.IsType<Dictionary<string, object>>(report.Value)["Reason"]));
        InterstitialManager.Instance.ShowInterstitialAds(InterAdEntrance.Replay); // nobody to call back
        // A refused ad must not start the cool time.
        Assert.Equal("", host.Store.Get("inter_ad_cool_time", ""));
    }

    [Theory]
    [InlineData("""{"interstitial_begin_round": 0}""", 1)]
    [InlineData("""{"interstitial_begin_round": 2}""", 3)]
    [InlineData("""{"interstitial_begin_round": 3, "interstitial_begin_day": -1, "interstitial_begin_session": -1}""", 4)]
    public void As_many_rounds_as_the_setting_says_end_without_an_ad(string begin, int first)
    {
        // Replaced in prepare, so that network and settings are in place before the first round.
        var ads = new ScriptedAds();
        using var game = new ClassicGame(prepare: host =>
        {
            ads = ScriptedAds.StartOn((HeadlessHost)host);
            host.Single<RemoteConfiguration>().Set(NavrelTopic.InterstitialStrategy, "interstitial_entrance", Always);
            host.Single<RemoteConfiguration>().Set(NavrelTopic.InterstitialStrategy, "interstitial_begin", begin);
        });
        ads.Fill(AdFormat.Interstitial);
        int round = 0;
        // With a setting of 2, rounds 1 and 2 end without an ad and the loop stops at 3. The limit
        // of 9 ends it when no ad comes at all, and the count then fails the test.
        while (ads.Shows.Count == 0 && round < 9)
        {
            round++;
            game.Set(Boards.NearlyFull, 1, 13, 13);
            game.Drop(0, 7, 7);
            game.Run(3);
            game.Fire(GameOverFormShowEvent.Create());
            game.Fire(StartNewGameEvent.Create());
            game.Run(0.5f);
        }
        Assert.Equal(first, round);
    }

    [Fact]
    public void An_ad_that_is_not_ready_fails_inside_the_call_and_is_fetched()
    {
        network.Tell(AdStep.LoadFailed, AdFormat.Interstitial);
        host.Step();
        // Forgets the loads made so far, so that the one seen below comes from Ask.
        network.Loads.Clear();
        Ask("first");
        Assert.Equal(["first failed"], heard);
        Assert.Equal(["default"], network.Loads);
    }

    [Theory]
    [InlineData("Displayed Closed", "shown")]
    [InlineData("Displayed Closed Closed DisplayFailed", "shown")]
    [InlineData("DisplayFailed LoadFailed", "failed")]
    [InlineData("", "failed")] // after 10 s
    [InlineData("Displayed", "failed")] // after 3 minutes
    public void Each_request_gets_one_answer_whatever_the_network_says(string steps, string expected)
    {
        network.Fill(AdFormat.Interstitial);
        host.Step();
        Ask("first");
        foreach (string step in steps.Split(' ', StringSplitOptions.RemoveEmptyEntries))
            network.Tell(Enum.Parse<AdStep>(step), AdFormat.Interstitial, show: 1);
        host.Run(9);
        // At 9 s an ad that was never displayed is still being waited for. No second ad was
        // filled, so this request fails whatever became of the first.
        Ask("second");
        host.Run(180);
        // Sorted, because the second may fail before the first: with no steps at all it fails at 9
        // s and the first at 10 s.
        Assert.Equal([$"first {expected}", "second failed"], heard.Order());
        Assert.False(NativeCall.Instance.ShowAdsIntoBackground);
        network.Fill(AdFormat.Interstitial);
        host.Step();
        Assert.True(PlatformBridge.isInterstitialReady());
    }

    [Fact]
    public void A_late_end_of_one_ad_does_not_end_the_next()
    {
        for (int show = 1; show <= 2; show++)
        {
            network.Fill(AdFormat.Interstitial);
            host.Step();
            Ask($"ad {show}");
            // The first ad is left alone past the limit of 10 s and given up. The second is still
            // open when the late end of the first arrives.
            host.Run(show == 1 ? 11 : 1);
        }
        network.Tell(AdStep.Closed, AdFormat.Interstitial, show: 1);
        host.Step();
        Assert.Equal(["ad 1 failed"], heard);
        network.Tell(AdStep.Closed, AdFormat.Interstitial, show: 2);
        host.Step();
        Assert.Equal(["ad 1 failed", "ad 2 shown"], heard);
    }

    private void Ask(string who) =>
        InterstitialManager.Instance.ShowInterstitialAds(InterAdEntrance.RoundOver, () => heard.Add(who + " shown"), () => heard.Add(who + " failed"));
}
