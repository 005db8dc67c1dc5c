using Lumaret.Platform;

namespace Lumaret.Ads;

/// <summary>The one door to rewarded videos. Of the two callbacks of a video exactly one is called, once.</summary>
public sealed class RewardVideoAdManager : SingletonScript<RewardVideoAdManager>
{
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
        PlayType = playType;
        PlatformBridge.showRewardVideoAd(isEarned => (isEarned ? onSuccess : onFail)());
        return true;
    }
}
