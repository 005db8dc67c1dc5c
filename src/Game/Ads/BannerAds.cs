/*
 * Orders a banner for each configured unit, shows or hides them, and turns the network's events
 * into statistics and revenue. The adapter calls SetUp when the network reports that it has
 * started; after a short delay Make asks the bidder, if there is one, and the other Make orders
 * the banner with the resulting bid. SetWanted may come before that: the wish stays in isWanted
 * and is heeded when a banner loads. Load time is measured once, from the first order to the first
 * result of whichever unit answers.
 */
using System.Numerics;
using Lumaret.Analytics;
using Lumaret.Core;
using Lumaret.Platform;

namespace Lumaret.Ads;

/// <summary>The strip at the bottom of the screen. It is out of sight while a form fills the screen.</summary>
public sealed class BannerAds(AppLovinMediationAdapter ads)
{
    private static readonly Vector2 Size = new(320, 50);
    private static readonly BannerBid NoBid = new("", "none");

    private IReadOnlyList<string> units = [];
    /// <summary>
    /// In milliseconds; 0 until the first banner is ordered.
    /// </summary>
    private long madeAt;
    private bool isWanted = true, isFirstResultDue;

    /// <summary>The network can be asked from now on.</summary>
    public void SetUp()
    {
        // A setting that cannot be read leaves no units, and then nothing is scheduled.
        units = RemoteText.TryParse("Banner", PlatformBridge.getConfigString("Application.AppLovinUnit.Banner", "[]"), RecordJson.Read<List<string>>, out var ids) ? ids : [];
        if (units.Count > 0)
            CustomUpdate.Add(AppLovinMediationAdapter.IsFirstStart ? 2 : 5, Make);
    }

    public void SetWanted(bool wanted)
    {
        isWanted = wanted;
        foreach (string unit in units)
            SetShown(unit, wanted);
    }

    public void Handle(AdEvent happened)
    {
        switch (happened.Step)
        {
            case AdStep.Loaded: // each refresh, too
                // A banner that loads while unwanted is not shown; SetWanted(true) does it later.
                if (isWanted)
                    SetShown(happened.Unit, true);
                if (IsFirstResult())
                    Statistics.SendAdESWithMaxInfo("Load_Banner_Ad_Finish", happened.Ad, new() { ["Result"] = "true", ["LoadTime"] = TimeTools.GetCurrentMSTime() - madeAt });
                PlatformBridge.LogAppEvent("banner_show");
                PlatformBridge.LogAppEvent("banner_show_" + GameDefault.GetGameModeName(GameEntry.GameMode));
                break;
            // The guard itself uses up the first result. Later failures match no case and are only
            // told on at the end.
            case AdStep.LoadFailed when IsFirstResult():
                Statistics.SendAdES("Load_Banner_Ad_Finish", new() { ["Result"] = "false", ["LoadFailReason"] = happened.Error });
                break;
            case AdStep.Clicked:
                IVTManager.Instance.UpdateIvtStatusWhenAdClick();
                RestartAd.Instance.OnAdClk();
                break;
            // Followers hear of a display when it is paid, so this returns before Paid itself is
            // told.
            case AdStep.Paid when happened.Ad is { } ad:
                PlatformBridge.LogAppEvent("banner_revenue", ad.Revenue);
                AdPurchases.Instance.Add((decimal)ad.Revenue);
                AdRevenue.Tell(AdFormat.Banner, ad, isKnown: units.Contains(ad.Unit));
                ads.Tell(AdStep.Displayed, happened);
                return;
        }
        ads.Tell(happened.Step, happened);
    }

    /// <summary>With an offer or without one, the banner is made.</summary>
    private void Make()
    {
        foreach (string unit in units)
            if (Host.Current.Single<OutsideServices>().BannerBidder is not { } bidder
                || OutsideServices.Try(() => bidder.Ask(bid => Make(unit, bid))) != null)
                Make(unit, NoBid);
    }

    private void Make(string unit, BannerBid bid)
    {
        if (madeAt == 0)
        {
            Statistics.SendAdES("Load_Banner_Ad");
            (madeAt, isFirstResultDue) = (TimeTools.GetCurrentMSTime(), true);
        }
        bool isPlaced = PlatformBridge.getConfigBoolean("Application.Banner.CustomPosition", false);
        // Centred across, at the far end of the height: a screen of 1080 by 1920 gives (380,
        // 1870).
        Vector2? place = isPlaced ? (Host.Current.Screen.PixelSize - Size) * new Vector2(0.5f, 1) : null;
        OutsideServices.Try(() => ads.Network.MakeBanner(unit, bid, place));
    }

    private void SetShown(string unit, bool isShown) => OutsideServices.Try(() => ads.Network.SetBannerShown(unit, isShown));

    private bool IsFirstResult()
    {
        bool isFirst = isFirstResultDue;
        isFirstResultDue = false;
        return isFirst;
    }
}
