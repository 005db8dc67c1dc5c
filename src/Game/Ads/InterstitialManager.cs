using Lumaret.Core;
using Lumaret.Platform;

namespace Lumaret.Ads;

/// <summary>The one door through which a game mode asks for an ad between two rounds. Each request gets one answer.</summary>
public sealed class InterstitialManager : SingletonScript<InterstitialManager>
{
    /// <summary>Asks for an ad. A refusal calls back at once.</summary>
    public void ShowInterstitialAds(InterAdEntrance adEntrance, Action? successCallback = null, Action? failedCallBack = null)
    {
        var (isAllowed, reason) = InterAdTopics.Instance.ShouldShowAd(adEntrance, InterAdsConfigManager.Instance.InterAdsConfig);
        if (!isAllowed)
        {
            Statistics.SendAdES("Should_Not_Show_Interstitial_Ad", new() { ["Entrance"] = adEntrance.ToString(), ["Reason"] = reason, ["Source"] = "main_game" });
            failedCallBack?.Invoke();
            return;
        }
        PlatformBridge.LogAppEvent("interstitial_should_show");
        PlatformBridge.LogAppEvent("interstitial_should_show_" + GameDefault.GetGameModeName(GameEntry.GameMode));
        PlatformBridge.showInterstitialAd(adEntrance, isShown => (isShown ? successCallback : failedCallBack)?.Invoke());
    }
}
