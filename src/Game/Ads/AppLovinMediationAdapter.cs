namespace Lumaret.Ads;

/// <summary>Asks for the ads themselves and tells the game what has become of them.</summary>
public sealed class AppLovinMediationAdapter : SingletonScript<AppLovinMediationAdapter>
{
    public AdProvider Provider { get; } = new();

    /// <summary>The game's own ads need no service.</summary>
    public void Init() { }

    public int InterstitialAdAvailableCount() => Provider.HasInterstitial ? 1 : 0;

    public int RewardVideoAvailableCount() => Provider.HasRewardVideo ? 1 : 0;

    public void ShowInterstitialAd()
    {
        InterstitialManager.Instance.OnInterstitialAdShown();
        Provider.ShowInterstitial(InterstitialManager.Instance.OnInterstitialClose);
    }

    public void ShowRewardVideo() => Provider.ShowRewardVideo(static isEarned =>
    {
        if (isEarned)
            RewardVideoAdManager.Instance.OnRewardAdSuccess();
        else
            RewardVideoAdManager.Instance.OnRewardAdFail();
    });

    /// <summary>There are no banners to hide or to show.</summary>
    public void HideBanner() { }

    public void ReShowBanner() { }
}
