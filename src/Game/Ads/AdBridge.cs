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

        /// <param name="ended">Called once: with whether the reward is earned.</param>
        public static void showRewardVideoAd(Action<bool> ended) => Adapter.ShowRewardVideo(ended);

        /// <summary>Shows an ad, if one is ready.</summary>
        /// <param name="ended">Called once, and within this call when there is none: with whether it has been shown.</param>
        public static void showInterstitialAd(InterAdEntrance location, Action<bool> ended)
        {
            string entrance = location.ToString().ToLowerInvariant();
            Statistics.SendAdES("Should_Show_Interstitial_Ad", new() { ["Entrance"] = entrance });
            RestartAd.Instance.OnAdShown();
            if (!PlatformBridge.isInterstitialReady())
            {
                ended(false);
                return;
            }
            Statistics.SendAdES("Ready_Show_Interstitial_Ad", new() { ["Entrance"] = entrance });
            Adapter.ShowInterstitialAd(ended);
        }
    }
}
