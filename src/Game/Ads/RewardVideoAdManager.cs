using Lumaret.Platform;

namespace Lumaret.Ads;

/// <summary>What a rewarded video pays for. Reports carry these names.</summary>
public enum RewardVideoPlayType
{
    classic_revive = 0,
    classic_box = 1,
    classic_proactively_add = 2,
    journey_revive = 3,
    journey_box = 4,
    journey_proactively_add = 5,
}

/// <summary>The one door to rewarded videos. Of the two callbacks of a video exactly one is called, once.</summary>
public sealed class RewardVideoAdManager : SingletonScript<RewardVideoAdManager>
{
    private Action? rewarded, failed;

    /// <summary>What the last video was for.</summary>
    public RewardVideoPlayType PlayType { get; private set; }

    public bool HaveRewardVideo() => PlatformBridge.isRewardVideoReady();

    /// <summary>Shows a video when there is one.</summary>
    /// <param name="onFail">Called when the player has closed it too early, or when it could not be shown.</param>
    /// <returns>Whether it is being shown.</returns>
    public bool ShowReadyAdIfReady(RewardVideoPlayType playType, Action? onNotReady, Action onSuccess, Action onFail)
    {
        PlatformBridge.LogAppEvent("rewardvideo_should_show");
        PlatformBridge.LogAppEvent($"rewardvideo_should_show_{playType}");
        if (!HaveRewardVideo())
        {
            onNotReady?.Invoke();
            return false;
        }
        (rewarded, failed, PlayType) = (onSuccess, onFail, playType);
        PlatformBridge.showRewardVideoAd();
        return true;
    }

    public void OnRewardAdSuccess() => Answer(rewarded);

    public void OnRewardAdFail() => Answer(failed);

    private void Answer(Action? callback)
    {
        (rewarded, failed) = (null, null); // before the call: it may ask for the next video
        callback?.Invoke();
    }
}
