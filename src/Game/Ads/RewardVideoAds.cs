/*
 * Loads rewarded videos, reports what becomes of them and passes on whether the player earned the
 * reward. With the waterfall on, Load leaves the choice of unit to it; otherwise each free unit
 * loads by itself, and one that has failed waits first. OnLoadFailed raises a unit's count and
 * calls Load again, which turns the count into a wait. Reports take their entrance from
 * RewardVideoAdManager, which sets it just before it asks for the video.
 */
using Lumaret.Analytics;
using Lumaret.Platform;

namespace Lumaret.Ads;

/// <summary>Videos that the player watches for a reward.</summary>
public sealed class RewardVideoAds(AppLovinMediationAdapter ads) : FullScreenAds(ads, AdFormat.RewardVideo, "Reward", WaterfallNames.RewardVideo)
{
    private const int MostFails = 30;

    /// <summary>A reward may come a little after the video has closed.</summary>
    private const float RewardPatience = 0.15f;

    /// <summary>
    /// Failures in a row by unit. A unit without an entry, or with 0, loads without waiting.
    /// </summary>
    private readonly Dictionary<string, int> fails = [];

    protected override float SecondsUntilFirstLoad => AppLovinMediationAdapter.IsFirstStart ? 4 : 10;

    /// <summary>
    /// The waterfall searches for one ad at a time; without it each unit is to hold its own.
    /// </summary>
    protected override int Wanted => Waterfall.IsOn ? 1 : Units.Count;

    /// <summary>
    /// Read anew at each report, so an event that comes late carries the entrance of the video
    /// asked for last.
    /// </summary>
    private static string Entrance => RewardVideoAdManager.Instance.PlayType.ToString();

    protected override void Load()
    {
        if (Waterfall.IsOn)
        {
            NoteLoad();
            Waterfall.Load();
            return;
        }
        // Where is lazy: TryTake runs on a unit just before its load starts or is put off, and
        // units it refuses are passed over.
        foreach (string unit in Units.Where(TryTake))
            if (fails.GetValueOrDefault(unit) is > 0 and var count)
                LoadLater(unit, count);
            else
                LoadNow(unit);
    }

    protected override void OnLoaded(AdEvent happened)
    {
        fails.Remove(happened.Unit);
        Statistics.SendAdES("Reward_Video_Ad_Load_Finish", new() { ["Result"] = "true", ["LoadTime"] = LoadTime });
    }

    protected override void OnLoadFailed(AdEvent happened)
    {
        // Must come before Load, which reads the count to decide whether this unit waits.
        fails[happened.Unit] = fails.GetValueOrDefault(happened.Unit) + 1;
        Statistics.SendAdES("Reward_Video_Ad_Load_Finish", new() { ["Result"] = "false", ["LoadTime"] = LoadTime, ["LoadFailReason"] = happened.Error });
        Load();
    }

    protected override void OnDisplayed(AdEvent happened)
    {
        foreach (string name in new[] { "rewardvideo_show", "rewardvideo_did_show", $"rewardvideo_did_show_{Entrance}" })
            PlatformBridge.LogAppEvent(name);
        Tell("Did_Show_Reward_Video", happened);
        if (RewardVideoAdManager.Instance.PlayType == RewardVideoPlayType.classic_revive)
            PlatformBridge.LogAppEvent("revive_reward_show");
        if (RewardVideoAdManager.Instance.PlayType == RewardVideoPlayType.classic_box)
            PlatformBridge.LogAppEvent("collection_reward_show");
    }

    protected override void OnDisplayFailed(AdEvent happened) =>
        Statistics.SendAdESWithMaxInfo("Did_Not_Show_Reward_Video", happened.Ad, new() { ["DisplayFailReason"] = happened.Error });

    protected override void OnClicked(AdEvent happened) => Tell("Reward_Video_Clicked", happened);

    protected override void OnRewarded(Showing showing)
    {
        // Answer decides whether this reward still counts; on false, neither the milestone nor the
        // ad's end is noted.
        if (!showing.Answer(true, before: static () => Statistics.SendAdES("Reward_Video_Rewarded", new() { ["Entrance"] = Entrance })))
            return;
        MilestoneReports.Instance.ReportRewardVideo(RewardVideoAdManager.Instance.PlayType);
        RestartAd.Instance.OnAdClosed();
    }

    /// <summary>
    /// The refusal is held back so that a reward arriving just after the close can answer first.
    /// </summary>
    protected override void OnClosed(Showing showing) => CustomUpdate.Add(RewardPatience, () => showing.Answer(false));

    protected override void TellClosed(AdEvent happened) => Tell("Reward_Video_Closed", happened);

    protected override void OnPaid(Ad ad)
    {
        // Under the waterfall a paid unit counts as known without a look at Units.
        bool isKnown = Waterfall.IsOn || Units.Contains(ad.Unit);
        AdRevenue.Tell(AdFormat.RewardVideo, ad, isKnown);
        foreach (string name in new[] { "rewardvideo_revenue", $"rewardvideo_revenue_{Entrance}", "ad_rv_ecpm" })
            PlatformBridge.LogAppEvent(name, ad.Revenue);
        // Revenue below 0 counts as 0 in the sums from here on, while the events above carry it
        // unchanged.
        decimal revenue = (decimal)Math.Max(ad.Revenue, 0);
        AdPurchases.Instance.Add(revenue);
        AcquisitionEventHandler.Instance.SendNumberEvent("highcpm", revenue, 0.05m);
        AdRevenue.Count(AdFormat.RewardVideo, ad, isKnown);
    }

    private static void Tell(string eventName, AdEvent happened) => Statistics.SendAdESWithMaxInfo(eventName, happened.Ad, new() { ["Entrance"] = Entrance });

    /// <summary>A unit that has failed waits, the longer the more often it has, and after some time begins anew.</summary>
    private void LoadLater(string unit, int count)
    {
        // The 31st failure in a row sets the stored count back to 0 as well, so the waits start
        // again from the shortest.
        if (count > MostFails)
            count = fails[unit] = 0;
        // Whole-number division lengthens the wait at every third failure: 1 or 2 give 10, 3 gives
        // 20, 30 gives 110.
        CustomUpdate.Add(count / 3 * 10 + 10, () => LoadNow(unit));
    }

    private void LoadNow(string unit)
    {
        // Noted when the load really begins, not when LoadLater schedules it, so the wait stays
        // out of the noted start.
        NoteLoad();
        Load(unit);
    }

    private void NoteLoad()
    {
        NoteLoadStart();
        Statistics.SendAdES("Load_Reward_Video");
    }
}
