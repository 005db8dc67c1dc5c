using Lumaret.Ads;
using Lumaret.Platform;

namespace Lumaret.Tests.Ads;

public sealed class InterstitialTests : IDisposable
{
    private readonly HeadlessHost host = TestHost.Create();
    private readonly List<string> heard = [];

    public InterstitialTests() => host.Single<ReportLog>().IsKept = true;

    private static InterstitialManager Gate => InterstitialManager.Instance;

    public void Dispose() => host.Dispose();

    [Fact]
    public void A_refused_ad_fails_inside_the_call_and_tells_why()
    {
        Ask("first");
        Assert.Equal(["first failed"], heard);
        var report = Assert.Single(host.Single<ReportLog>().Take());
        Assert.Equal("Should_Not_Show_Interstitial_Ad", report.Name);
        Assert.Equal("other", Assert.IsType<Dictionary<string, object>>(report.Value)["Reason"]);
        Gate.ShowInterstitialAds(InterAdEntrance.Replay); // nobody to call back
    }

    [Fact]
    public void An_ad_that_is_not_ready_fails_inside_the_call()
    {
        Allow();
        GameEntry.GameMode = GameMode.Common;
        Ask("first");
        Gate.OnInterstitialClose(); // nothing waits any more
        Assert.Equal(["first failed"], heard);
        Assert.Equal(["interstitial_should_show", "interstitial_should_show_classic", "Should_Show_Interstitial_Ad"], host.Single<ReportLog>().Take().Select(r => r.Name));
    }

    [Fact]
    public void Only_the_last_request_is_answered_and_a_failed_load_does_not_end_the_ad_on_the_screen()
    {
        Allow();
        GameEntry.UI.AddGroup("Tip", 1);
        AppLovinMediationAdapter.Instance.Provider.Interstitials = AdAnswer.Card;
        Ask("first");
        Ask("second");
        Gate.OnInterstitialAdDisplayFailed();
        Assert.Empty(heard);
        Gate.OnInterstitialClose();
        Gate.OnInterstitialClose();
        Assert.Equal(["second shown"], heard);
    }

    private static void Allow()
    {
        InterAdTopics.Instance.FunctionSwitch = true;
        InterAdsConfigManager.Instance.SetInterAdsConfig(InterAdsConfigManager.Instance.GenerateDefaultInterAdsConfig());
    }

    private void Ask(string who) => Gate.ShowInterstitialAds(InterAdEntrance.RoundOver, () => heard.Add(who + " shown"), () => heard.Add(who + " failed"));
}
