/*
 * Counts ad clicks within a window of time and marks the player when there are too many. The
 * banner and full-screen handlers report each click to UpdateIvtStatusWhenAdClick, which needs the
 * limits read by Init. The mark is stored, but holds only while the switch is on; once it holds,
 * clicks change nothing more.
 */
using Lumaret.Analytics;
using Lumaret.Platform;

namespace Lumaret.Ads;

/// <summary>Notices clicks on ads that no player makes, while the settings ask for it. Such a player sees no more ads between rounds.</summary>
public sealed class IVTManager : SingletonScript<IVTManager>
{
    private const string StatusKey = "ivt_status";

    private int mostClicks, clicks;
    private long windowMs;
    private long windowBegan; // 0 before the first click

    private static bool IsOn => ConfigDataManager.Instance.getBlackListSwitch();

    /// <summary>Whether the clicks of this player look false.</summary>
    private static bool IsMarked => IsOn && Host.Current.Store.Get(StatusKey, 0) != 0;

    public void Init()
    {
        windowMs = PlatformBridge.getConfigInt("Application.AdConfig.IVT.Interval", 300) * 1000L;
        mostClicks = PlatformBridge.getConfigInt("Application.AdConfig.IVT.Threshold", 10);
    }

    public void UpdateIvtStatusWhenAdClick()
    {
        long now = TimeTools.GetCurrentMSTime();
        clicks++;
        if (IsMarked)
            return;
        // With the defaults, the eleventh click within 300 seconds of the first one marks the
        // player; a click after that time opens a new window.
        if (windowBegan == 0)
            windowBegan = now;
        else if (now - windowBegan < windowMs && clicks > mostClicks)
        {
            MarkAsBadUser();
            clicks = 0;
        }
        else if (now - windowBegan > windowMs)
            (windowBegan, clicks) = (now, 0);
    }

    private static void MarkAsBadUser()
    {
        if (!IsOn)
            return;
        // Without an address from the gate no request is sent, yet the marking below goes on.
        if (PrivacyGate.Open(Receiver.Bans, $"/f/user_ban?bundle={Uri.EscapeDataString(PlatformBridge.GetAppBundleID())}&uuid={Uri.EscapeDataString(PlatformBridge.getDeviceId())}") is { } address)
            HttpManager.Instance.GetRequest(address.AbsoluteUri, new Dictionary<string, string>(), null, null);
        Host.Current.Store.Set(StatusKey, 1);
        PlatformBridge.logESEvent("mark_as_bad_user");
        // Leaves each entrance a daily cap of 0.
        InterAdsConfigManager.Instance.RefuseAll();
        AppLovinMediationAdapter.Instance.SwitchWaterfallsOff();
        // Read before it is set to 1 below, or a first mark would be reported as a repeated one.
        if (GlobalGameData.Instance.MopubUserState == 1)
            MomentReports.Instance.SecondAddBlackListEvent();
        else
            MomentReports.Instance.AddBlackListEvent();
        GlobalGameData.Instance.MopubUserState = 1;
        AppLovinMediationAdapter.Instance.ChangeAds();
    }
}
