/*
 * Reports the revenue of one ad in two independent ways. Tell sends the single amount to
 * statistics, acquisition and Firebase under one event name, while Count adds it to the running
 * totals and sends the averages and peaks that result. Both take the event name from NameOf and
 * the entrance from EntranceOf, which reads the state of the game at the moment of the call.
 */
using Lumaret.Analytics;
using Lumaret.Platform;

namespace Lumaret.Ads;

/// <summary>Tells what a single ad has earned.</summary>
internal static class AdRevenue
{
    /// <summary>Tells all who count it by ad.</summary>
    /// <param name="isKnown">Whether we have asked for an ad of this unit.</param>
    public static void Tell(AdFormat format, Ad ad, bool isKnown)
    {
        string eventName = NameOf(format, isKnown);
        string revenue = StringTools.ToString(ad.Revenue);
        string entrance = EntranceOf(format);
        var fields = new Dictionary<string, string> { ["ZV_AdUnitId"] = ad.Unit, ["ZV_NetworkName"] = ad.Network, ["Entrance"] = entrance };
        // An ad of an unknown unit goes out without this field, under the event name "unknown".
        if (isKnown)
            fields["ZV_AdUnitFormat"] = format switch { AdFormat.Banner => "Banner", AdFormat.Interstitial => "Fullscreen", _ => "Rewarded Video" };
        Statistics.SendAdESWithMaxInfo(eventName, ad, new() { ["Entrance"] = entrance, ["Level"] = GlobalPlayerData.LTData.LTMainRoundId, ["af_revenue"] = revenue });
        AcquisitionEventHandler.Instance.SendRevenueEvent(eventName, ad.Revenue, fields);
        AcquisitionEventHandler.Instance.SendRevenueWithVersionEvent(eventName, ad.Revenue, fields);
        // Firebase gets a copy with the revenue added, so the fields given to the acquisition
        // calls stay as they were.
        PlatformBridge.LogFirebaseEvent(eventName, new(fields) { ["af_revenue"] = revenue });
    }

    /// <summary>Adds it up, and tells how the format does on this day and ever.</summary>
    public static void Count(AdFormat format, Ad ad, bool isKnown)
    {
        // A negative revenue adds nothing to the total.
        RevenueManager.Instance.AddRevenu((decimal)Math.Max(ad.Revenue, 0));
        var earnings = ADInfoDataManager.Instance;
        // The eCPM is the revenue of a thousand such ads: one that earned 0.012 is recorded as 12.
        var (ever, today) = earnings.RecordEcpm(format == AdFormat.Interstitial ? "fullscreen" : "rewarded", ad.Revenue * 1000);
        var fields = new Dictionary<string, object>
        {
            ["Entrance"] = EntranceOf(format),
            ["LTAdtypeCount"] = ever.Count,
            ["LTAdtypeAverageEcpm"] = StringTools.ToString(ever.Average),
            ["LTAdtypeHighestEcpm"] = StringTools.ToString(ever.Highest),
            ["LTTotalReveue"] = StringTools.ToString(earnings.LTTotalReveue),
            ["DailyAdtypeCount"] = today.Count,
            ["DailyAdtypeAverageEcpm"] = StringTools.ToString(today.Average),
            ["DailyAdtypeHighestEcpm"] = StringTools.ToString(today.Highest),
        };
        // Level is left out in other game modes and while the round ID is 0.
        if (GameEntry.GameMode == GameMode.Common && GlobalPlayerData.LTData.LTMainRoundId is not 0 and var round)
            fields["Level"] = round;
        // A known rewarded ad is sent as "ZV_Reward_Revenue_Para"; "unknown" gets no suffix.
        Statistics.SendAdESWithMaxInfo(isKnown ? NameOf(format, isKnown) + "_Para" : "unknown", ad, fields);
    }

    private static string NameOf(AdFormat format, bool isKnown) => !isKnown ? "unknown" : format switch
    {
        AdFormat.Banner => "ZV_Banner_Revenue",
        AdFormat.Interstitial => "ZV_Interstitial_Revenue",
        _ => "ZV_Reward_Revenue",
    };

    /// <summary>
    /// Banners are told apart by game mode, interstitials by their last entrance in lower case, and
    /// the rest by the play type, its case unchanged.
    /// </summary>
    private static string EntranceOf(AdFormat format) => format switch
    {
        AdFormat.Banner => GameEntry.GameMode == GameMode.Common ? "classic" : "journey",
        AdFormat.Interstitial => InterAdTopics.Instance.LastEntrance.ToString().ToLowerInvariant(),
        _ => RewardVideoAdManager.Instance.PlayType.ToString(),
    };
}
