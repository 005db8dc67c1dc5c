namespace Lumaret.Ads;

/// <summary>The ads themselves. There are none, so nothing is ever ready.</summary>
public sealed class AppLovinMediationAdapter : SingletonScript<AppLovinMediationAdapter>
{
    /// <summary>Tests pretend that there are some.</summary>
    internal int ReadyInterstitials { get; set; }

    public int InterstitialAdAvailableCount() => ReadyInterstitials;

    public int RewardVideoAvailableCount() => 0;

    public void ShowInterstitialAd() { }

    public void ShowRewardVideo() { }

    public void ReShowBanner() { }

    public void OnGuideComplete() { }
}
