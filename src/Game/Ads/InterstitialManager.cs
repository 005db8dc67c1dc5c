using Lumaret.Core;
using Lumaret.Platform;

namespace Lumaret.Ads;

/// <summary>
/// The one door through which a game mode asks for an ad between two rounds. Of the callbacks that wait, at most one is
/// called, once.
/// </summary>
public sealed class InterstitialManager : SingletonScript<InterstitialManager>
{
    private Action? succeeded, failed;
    private bool isShowing;

    /// <summary>Asks for an ad. A refusal calls back at once; a new request takes the place of one that still waits.</summary>
    public void ShowInterstitialAds(InterAdEntrance adEntrance, Action? successCallback = null, Action? failedCallBack = null)
    {
        var (isAllowed, reason) = InterAdTopics.Instance.ShouldShowAd(adEntrance, InterAdsConfigManager.Instance.InterAdsConfig);
        if (!isAllowed)
        {
            Statistics.SendAdES("Should_Not_Show_Interstitial_Ad", new() { ["Entrance"] = adEntrance.ToString(), ["Reason"] = reason, ["Source"] = "main_game" });
            failedCallBack?.Invoke();
            return;
        }
        (succeeded, failed) = (successCallback, failedCallBack);
        PlatformBridge.LogAppEvent("interstitial_should_show");
        PlatformBridge.LogAppEvent("interstitial_should_show_" + GameDefault.GetGameModeName(GameEntry.GameMode));
        PlatformBridge.showInterstitialAd(adEntrance);
    }

    public void OnInterstitialAdShown() => isShowing = true;

    public void OnInterstitialClose() => Answer(succeeded);

    /// <summary>No ad could be loaded or shown. While one is on the screen that means the next, which nobody waits for.</summary>
    public void OnInterstitialAdDisplayFailed()
    {
        if (!isShowing)
            Answer(failed);
    }

    private void Answer(Action? callback)
    {
        isShowing = false;
        (succeeded, failed) = (null, null); // before the call: it may ask for the next ad
        callback?.Invoke();
    }
}
