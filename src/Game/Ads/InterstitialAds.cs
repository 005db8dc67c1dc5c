/*
 * Supplies what is particular to ads between rounds: when they load, what is reported, and how
 * their revenue is booked. FullScreenAds drives it, choosing the unit, guarding the screen and
 * calling these overrides as events arrive. Reports name the entrance that InterAdTopics allowed
 * last, read when the report is sent, so the permission has to come before the show.
 */
using Lumaret.Analytics;
using Lumaret.Core;
using Lumaret.Platform;

namespace Lumaret.Ads;

/// <summary>Ads between two rounds.</summary>
public sealed class InterstitialAds(AppLovinMediationAdapter ads) : FullScreenAds(ads, AdFormat.Interstitial, "Interstitial", WaterfallNames.Interstitial)
{
    /// <summary>
    /// Waited after each SetUpUnits, so also when ChangeAds renews the units.
    /// </summary>
    protected override float SecondsUntilFirstLoad => 0.9f;

    /// <summary>The moment that the last ad was allowed for.</summary>
    private static string Entrance => InterAdTopics.Instance.LastEntrance.ToString().ToLowerInvariant();

    protected override void Load()
    {
        // One start time serves all units; each call moves it.
        NoteLoadStart();
        Statistics.SendAdES("Load_Interstitial_Ad");
        if (Waterfall.IsOn)
            Waterfall.Load();
        else
            foreach (string unit in Units.Where(TryTake))
                Load(unit);
    }

    protected override void OnShow()
    {
        // Counted before the network is asked, so an ad that fails to display counts too.
        int count = ++GlobalGameData.Instance.ShowIntAdCount;
        MomentReports.Instance.LogAFInterstitialShowCount(count);
        MomentReports.Instance.ShowInsert();
        MomentReports.Instance.Showinterstitial(Entrance);
    }

    /// <summary>
    /// Called only while the waterfall is off; otherwise the waterfall takes the result, as it does
    /// for failures.
    /// </summary>
    protected override void OnLoaded(AdEvent happened) =>
        Statistics.SendAdESWithMaxInfo("Interstitial_Ad_Load_Finish", happened.Ad, new() { ["Result"] = "true", ["LoadTime"] = LoadTime });

    protected override void OnLoadFailed(AdEvent happened) =>
        Statistics.SendAdES("Interstitial_Ad_Load_Finish", new() { ["Result"] = "false", ["LoadTime"] = LoadTime, ["LoadFailReason"] = happened.Error });

    protected override void OnDisplayed(AdEvent happened)
    {
        PlatformBridge.LogAppEvent("interstitial_show");
        PlatformBridge.LogAppEvent("interstitial_show_" + GameDefault.GetGameModeName(GameEntry.GameMode));
        Tell("Did_Show_Interstitial_Ad", happened);
    }

    protected override void OnDisplayFailed(AdEvent happened) =>
        Statistics.SendAdESWithMaxInfo("Did_Not_Show_Interstitial_Video", happened.Ad, new() { ["DisplayFailReason"] = happened.Error });

    protected override void OnClicked(AdEvent happened)
    {
        Tell("Interstitial_Ad_Clicked", happened);
        PlatformBridge.logESEvent("ReportAdClicked");
    }

    /// <summary>
    /// Skipped if the ad was already ended for silence; TellClosed still runs then. The answer
    /// comes last because it hands control to whoever asked for the ad.
    /// </summary>
    protected override void OnClosed(Showing showing)
    {
        RestartAd.Instance.OnAdClosed();
        MomentReports.Instance.Showinterstitialend(Entrance);
        showing.Answer(true);
    }

    protected override void TellClosed(AdEvent happened) => Tell("Interstitial_Ad_Closed", happened);

    protected override void OnPaid(Ad ad)
    {
        // With a waterfall, Units is not what gets loaded, so its ads count as known without a
        // look at the list.
        AdRevenue.Tell(AdFormat.Interstitial, ad, isKnown: Waterfall.IsOn || Units.Contains(ad.Unit));
        foreach (string name in new[] { "interstitial_revenue", "interstitial_revenue_" + GameDefault.GetGameModeName(GameEntry.GameMode), "ad_inters_ecpm" })
            PlatformBridge.LogAppEvent(name, ad.Revenue);
        // A negative revenue adds nothing here, while the events above carry it unchanged.
        AdPurchases.Instance.Add((decimal)Math.Max(ad.Revenue, 0));
        // Any part of the name will do, in any case: "Google AdMob" matches.
        if (ad.Network.ToLowerInvariant() is var network && (network.Contains("admob") || network.Contains("google") || network.Contains("adx")))
            PlatformBridge.LogTopicEvent(NavrelTopic.WATERFALL_CUSTOMIZATION, "interstitial_revenue_google", ad.Revenue);
        AdRevenue.Count(AdFormat.Interstitial, ad, isKnown: Waterfall.IsOn || Units.Contains(ad.Unit));
        Waterfall.TellRevenue(ad.Revenue);
        // The daily cap is used up by payment, not by showing.
        InterAdTopics.Instance.IncreaseCurrentAdCount();
        PlatformBridge.logESEvent("ReportAdDisplayed");
    }

    private static void Tell(string eventName, AdEvent happened) => Statistics.SendAdESWithMaxInfo(eventName, happened.Ad, new() { ["Entrance"] = Entrance });
}
