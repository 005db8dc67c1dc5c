/*
 * Sends booster, rotation and collection events straight to PlatformBridge.LogAppEvent; the
 * booster ones carry the complexity of the game in cacheGameDataGetter.
 */
using Lumaret.Core;
using Lumaret.Platform;

namespace Lumaret.Analytics;

/// <summary>Tells the experiment service how rounds go.</summary>
public sealed class NVReporterManager : SingletonScript<NVReporterManager>
{
    /// <summary>
    /// Set this before booster events are sent. It is read at each event, so the complexity is that
    /// of the moment and not of the time when the game was set.
    /// </summary>
    public GameData? cacheGameDataGetter { get; set; }

    public void ReportCombo3Interval(int lastCombo3Interval) => PlatformBridge.LogAppEvent("combo3_6_interval", lastCombo3Interval);

    /// <summary>A booster is offered for a video.</summary>
    public void BoosterPageShow() => ReportWithComplexity("booster_page_show");

    public void BoosterRewardClick() => ReportWithComplexity("booster_reward_click");

    public void BoosterRewardSuccess() => ReportWithComplexity("booster_reward_success");

    public void ClassicRotateUse() => PlatformBridge.LogAppEvent("classic_rotate_use");

    /// <summary>A gift box opens.</summary>
    public void CollectionPageShow() => PlatformBridge.LogAppEvent("collection_page_show");

    public void CollectionRewardClick(int multiple) => PlatformBridge.LogAppEvent("collection_reward_click", multiple);

    public void CollectionRewardSuccess(int multiple)
    {
        // A reward taken at its single value is not told, though CollectionRewardClick reports a
        // multiple of 1 as well.
        if (multiple > 1)
            PlatformBridge.LogAppEvent("collection_reward_success", multiple);
    }

    public void ReportRoundOver(GameData gameData) { }

    /// <summary>
    /// Without a game the event still goes out, with 0 as its complexity.
    /// </summary>
    private void ReportWithComplexity(string eventName) => PlatformBridge.LogAppEvent(eventName, cacheGameDataGetter?.GetComplexity() ?? 0);
}
