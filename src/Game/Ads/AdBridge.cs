using Lumaret.Platform;

namespace Lumaret.Ads;

/// <summary>The gate's ads.</summary>
public static class AdBridge
{
    private static AppLovinMediationAdapter Adapter => AppLovinMediationAdapter.Instance;

    extension(PlatformBridge)
    {
        public static bool isInterstitialReady() => Adapter.InterstitialAdAvailableCount() > 0;

        public static bool isRewardVideoReady() => Adapter.RewardVideoAvailableCount() > 0;

        public static void showRewardVideoAd() => Adapter.ShowRewardVideo();

        /// <summary>Shows an ad; when none is ready, the gate hears of it before this returns.</summary>
        public static void showInterstitialAd(InterAdEntrance location)
        {
            string entrance = location.ToString().ToLowerInvariant();
            Statistics.SendAdES("Should_Show_Interstitial_Ad", new() { ["Entrance"] = entrance });
            if (PlatformBridge.isInterstitialReady())
            {
                Statistics.SendAdES("Ready_Show_Interstitial_Ad", new() { ["Entrance"] = entrance });
                Adapter.ShowInterstitialAd();
            }
            else
                InterstitialManager.Instance.OnInterstitialAdDisplayFailed();
        }
    }
}
