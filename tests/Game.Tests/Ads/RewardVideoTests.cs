/*
 * Plays the course of a rewarded video against a network that does only what the test says. Most
 * tests fill a unit, begin a video through `Watch`, let `ScriptedAds.Tell` report the steps and
 * move the host on with `Step` or `Run`, so that the game takes them in. What the game answers
 * gathers in `heard`, which is compared whole: a missing answer fails a test as surely as a second
 * one. The later tests look at the loads asked for after failures, and at what happens without the
 * player's consent.
 */
using Lumaret.Ads;
using Lumaret.Features;
using Lumaret.Platform;

namespace Lumaret.Tests.Ads;

public sealed class RewardVideoTests : IDisposable
{
    private readonly HeadlessHost host = new(new HostSetup { Clock = new ManualClock(new(2026, 3, 1, 12, 0, 0, TimeSpan.Zero)) });
    private readonly ScriptedAds network;
    /// <summary>
    /// The answers in the order they came. xUnit makes a new object for each case, so the list
    /// starts empty.
    /// </summary>
    private readonly List<string> heard = [];

    /// <summary>
    /// `StartOn` also gives consent and reports the network as started; a test of the time before
    /// that needs a host of its own.
    /// </summary>
    public RewardVideoTests() => network = ScriptedAds.StartOn(host);

    public void Dispose() => host.Dispose();

    /// <summary>Numbers are seconds between the steps.</summary>
    [Theory]
    [InlineData("Displayed 30 Rewarded Closed", "rewarded")]
    [InlineData("Rewarded Closed Closed DisplayFailed", "rewarded")]
    [InlineData("Displayed Closed 0.1 Rewarded", "rewarded")]
    [InlineData("Displayed Closed 0.2 Rewarded", "failed")]
    [InlineData("DisplayFailed Rewarded", "failed")]
    [InlineData("11 Displayed Rewarded Closed", "failed")]
    [InlineData("Displayed 181 Rewarded", "failed")]
    public void A_video_is_rewarded_once_or_fails_once(string steps, string expected)
    {
        Watch();
        // A number lets time pass, and any other word is the name of an `AdStep`. The rows with
        // 0.1 and 0.2 enclose the limit: a reward 0.1 s after the closing still counts, while at
        // 0.2 s the failure has already been told.
        foreach (string step in steps.Split(' '))
            if (float.TryParse(step, out float seconds))
                host.Run(seconds);
            else
            {
                network.Tell(Enum.Parse<AdStep>(step), AdFormat.RewardVideo, show: 1);
                host.Step();
            }
        // Leaves time for an answer that is held back after the closing, and for a wrong second
        // one.
        host.Run(1);
        Assert.Equal([expected], heard);
    }

    [Theory]
    [InlineData(nameof(IAdNetwork.IsReady), "not ready", 0)]
    [InlineData(nameof(IAdNetwork.Show), "failed", 0)]
    [InlineData(nameof(IAdNetwork.Load), "failed", 1)] // when the video has closed and the next one is asked for
    public void A_network_that_throws_leaves_nobody_without_an_answer_and_is_asked_again(string method, string expected, int loads)
    {
        network.Fill(AdFormat.RewardVideo);
        host.Step();
        network.Broken = method;
        var offer = new RewardOffer(RewardOfferKind.Revive);
        offer.Watch(() => heard.Add("rewarded"), () => heard.Add("failed"), () => heard.Add("not ready"));
        host.Step();
        // Told in all three cases, even where no show came about, and it must not add a second
        // answer. With `Load` broken it is this closing without a reward that brings "failed".
        network.Tell(AdStep.Closed, AdFormat.RewardVideo, show: 1);
        host.Run(1);
        Assert.Equal([expected], heard);
        // Only "not ready" leaves the offer open, so that the player can try again.
        Assert.Equal(expected == "not ready", offer.IsOpen);
        network.Broken = "";
        // `ScriptedAds.Load` notes the unit before it throws, so the failed tries must go before
        // the new ones are counted. A broken `IsReady` or `Show` leaves the ad in place, and
        // nothing has to be loaded.
        network.Loads.Clear();
        host.Run(30);
        Assert.Equal(loads, network.Loads.Count);
    }

    [Fact]
    public void The_end_of_one_video_does_not_fail_the_next()
    {
        for (int show = 1; show <= 2; show++)
        {
            Watch();
            // Long enough for the wait after the first video's closing to run out while the second
            // is on. If that wait were not ended by the reward, it would fail the wrong video.
            host.Run(0.2f);
            network.Tell(AdStep.Rewarded, AdFormat.RewardVideo, show: show);
            network.Tell(AdStep.Closed, AdFormat.RewardVideo, show: show);
            host.Step();
        }
        host.Run(1);
        Assert.Equal(["rewarded", "rewarded"], heard);
    }

    [Fact]
    public void While_a_video_is_shown_no_ad_is_ready_and_nobody_tells_of_a_return()
    {
        Watch();
        network.Fill(AdFormat.Interstitial);
        host.Step();
        // The interstitial is filled and still not ready, because a video is on. Closing the video
        // is all it takes to change that below.
        Assert.Equal((false, false, true), (PlatformBridge.isRewardVideoReady(), PlatformBridge.isInterstitialReady(), NativeCall.Instance.ShowAdsIntoBackground));
        network.Tell(AdStep.Closed, AdFormat.RewardVideo, show: 1);
        host.Step();
        Assert.Equal((true, false), (PlatformBridge.isInterstitialReady(), NativeCall.Instance.ShowAdsIntoBackground));
    }

    [Fact]
    public void Whoever_follows_an_ad_knows_it_again_at_each_step()
    {
        var told = new List<AdReport>();
        AppLovinMediationAdapter.Instance.Reported += told.Add;
        Watch();
        foreach (var step in new[] { AdStep.Displayed, AdStep.Paid, AdStep.Clicked, AdStep.Rewarded, AdStep.Closed })
            network.Tell(step, AdFormat.RewardVideo, show: 1);
        // Six events wait for a single step, so this also shows that their order is kept.
        network.Fill(AdFormat.RewardVideo);
        host.Step();
        // `Paid` was told to the game but is not passed on as a report.
        Assert.Equal("Loaded Displayed Clicked Rewarded Closed Loaded", string.Join(' ', told.Select(static report => report.Step)));
        // The first five reports share one request id, and the ad loaded afterwards has another.
        Assert.Equal([5, 1], told.CountBy(static report => report.RequestId).Select(static ad => ad.Value));
    }

    [Theory]
    [InlineData(1, 10)]
    [InlineData(4, 20)]
    [InlineData(30, 110)]
    [InlineData(31, 10)]
    public void A_unit_that_fails_waits_the_longer_the_more_often_it_has(int fails, int seconds)
    {
        host.Run(5); // the first load of an installation
        for (int i = 0; i < fails; i++)
        {
            // Each failure must answer a load that was really asked for, so the wait after the one
            // before has to be over first.
            host.Step(115); // longer than any wait
            network.Tell(AdStep.LoadFailed, AdFormat.RewardVideo);
            host.Step();
        }
        network.Loads.Clear();
        for (int i = 0; i < 5; i++)
            Assert.False(PlatformBridge.isRewardVideoReady()); // asking again and again makes it no faster
        // Encloses the wait from both sides: after 4 failures nothing is asked for 19 s, and by 21
        // s there is exactly one load. The rows show that the wait grows up to the 30th failure
        // and is back at 10 s with the 31st.
        host.Run(seconds - 1);
        Assert.DoesNotContain("default", network.Loads);
        host.Run(2);
        Assert.Single(network.Loads, "default");
    }

    [Fact]
    public void A_day_without_a_connection_ends_with_the_first_ad()
    {
        host.Run(5);
        int answered = 0;
        for (int seconds = 0; seconds < 86_400; seconds += 20)
        {
            // `answered` lives on between the steps, so each load gets one failure and no more.
            for (; answered < network.Loads.Count; answered++)
                network.Tell(AdStep.LoadFailed, AdFormat.RewardVideo);
            host.Step(20);
        }
        // The bounds are 720 and 2880 loads, or one in two minutes up to two a minute.
        Assert.InRange(answered, 12 * 60, 24 * 60 * 2); // about one try a minute
        network.Fill(AdFormat.RewardVideo);
        host.Step();
        Assert.True(PlatformBridge.isRewardVideoReady());
    }

    [Fact]
    public void Before_the_player_agrees_nobody_is_asked_for_ads_and_a_card_earns_the_reward()
    {
        using var other = new HeadlessHost(new HostSetup());
        // Put in by hand, because `StartOn` would give the consent that must be missing here.
        var unasked = new ScriptedAds();
        other.Single<OutsideServices>().Ads = unasked;
        AppLovinMediationAdapter.Instance.Init();
        Assert.True(other.Single<Consent>().MustAsk);
        PlatformBridge.setGranted(false);
        Assert.True(PlatformBridge.isRewardVideoReady());
        // The reward is ready although the network was neither started nor asked to load.
        Assert.Equal((false, 0), (unasked.HasStarted, unasked.Loads.Count));
        PlatformBridge.setGranted(true);
        Assert.True(unasked.HasStarted);
        // With consent the network decides, and it has no ad yet. Taking the consent back makes
        // the reward ready again.
        Assert.False(PlatformBridge.isRewardVideoReady());
        PlatformBridge.setGranted(false);
        Assert.True(PlatformBridge.isRewardVideoReady());
    }

    /// <summary>
    /// Returns with the video begun but not yet displayed; the caller tells all further steps. The
    /// step after `Fill` is needed for the game to learn of the ad before it is asked to show it.
    /// </summary>
    private void Watch()
    {
        network.Fill(AdFormat.RewardVideo);
        host.Step();
        Assert.True(RewardVideoAdManager.Instance.ShowReadyAdIfReady(RewardVideoPlayType.classic_revive, null, () => heard.Add("rewarded"), () => heard.Add("failed")));
    }
}
