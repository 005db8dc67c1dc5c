/*
 * Turns a device description or an ad event into a RoasRecord and posts it as JSON. Both public
 * methods build the whole record first and end in Send, which asks PrivacyGate for an address and
 * only then queues the record with a callback that posts its text. GetVendor and Ecpm serve both
 * the ad itself and the answers in its waterfall, so the two levels of a record use the same names
 * and the same scale.
 */
using Lumaret.Foundation.Runtime;
using Lumaret.Platform;

namespace Lumaret.Analytics;

/// <summary>The numbers and names are the receiver's.</summary>
public enum RoasEvent
{
    /// <summary>
    /// SendRoasEventInfo sends a member's name as well as its number, so renaming one changes the
    /// data as much as renumbering does.
    /// </summary>
    request_summary = 0,
    ad_chance = 1,
    ad_impression = 2,
    ad_click = 3,
    ad_return = 4,
    ad_reward = 5,
}

/// <summary>
/// A channel for those who compare what ads earn with what players cost. Its records are encrypted, and what cannot be delivered
/// is lost. Nothing in the game sends any yet.
/// </summary>
public static class RoasHttpManager
{
    /// <summary>Who plays, and on what.</summary>
    public static void SendRoasDeviceInfo()
    {
        // Y is written before X: a screen with X 1080 and Y 2340 is sent as "2340x1080".
        var screen = Host.Current.Screen.PixelSize;
        Send("/phoenix", new RoasRecord
        {
            Spring = "",
            Autumn = "",
            AdvertisingId = "",
            ScreenSize = $"{screen.Y}x{screen.X}",
            CountrySource = "setting",
            DeviceType = DeviceTools.GetPhoneType(),
            Language = PlatformBridge.GetLocalLanguage(),
        });
    }

    /// <param name="ad">Null when none has been loaded.</param>
    /// <param name="entrance">What the video was for; a banner has only one place.</param>
    public static void SendRoasEventInfo(RoasEvent happened, AdFormat format, string requestId, Ad? ad, string unit, RewardVideoPlayType entrance, long durationMs = 0)
    {
        // Any format other than banner and interstitial counts as rewarded video.
        var (name, placement) = format switch { AdFormat.Banner => ("banner", "Banner"), AdFormat.Interstitial => ("interstitial", "Interstitial"), _ => ("rewardedvideo", "RewardedVideo") };
        // A summary lists its sellers in Asked and leaves the ad's own vendor fields null; other
        // events do the reverse.
        bool isRequest = happened == RoasEvent.request_summary;
        // Without an ad, a summary gets an empty Asked list. Describe is then not called, which is
        // why ad! holds.
        Send("/dragon", new RoasRecord
        {
            EventName = happened.ToString(),
            EventType = (int)happened,
            RequestId = requestId,
            Placement = placement,
            Unit = ad?.Unit ?? unit,
            AppInstanceId = IDs.Instance.GetAppInstanceId(),
            Details = new RoasAd
            {
                Chance = format == AdFormat.Banner ? "bottom" : entrance.ToString(),
                Format = name,
                Vendor = isRequest || ad == null ? null : GetVendor(ad.Network, ad.Placement),
                VendorId = isRequest || ad == null ? null : Statistics.VendorId(ad),
                DurationMs = Math.Max(durationMs, 0),
                Ecpm = Ecpm(ad),
                Asked = isRequest ? [.. (ad?.Waterfall ?? []).Select(answer => Describe(answer, ad!, name))] : null,
            },
        });
    }

    /// <summary>The name by which the receiver knows a seller.</summary>
    internal static string GetVendor(string network, string placement)
    {
        // The network is put in lower case but the configured name is not, so only a configured
        // name in lower case can match.
        string name = network.ToLowerInvariant(), other = Statistics.Account("Network");
        // The first match wins, so the order matters: "Google AdMob" gives "admob" because that
        // test stands before the one for google. An empty configured name has to be ruled out,
        // since every string contains it and the tests below would not be reached. An unknown
        // network comes back in its own spelling.
        return name.Contains("admob") ? "admob"
            : name.Contains("google") || name.Contains("adx") ? Statistics.Account("Path") is { Length: > 0 } path && placement.Contains(path) ? "reklamup" : "dfp"
            : name.Contains("applovin") ? "applovin"
            : name.Contains("facebook") ? "facebook"
            : other != "" && name.Contains(other) ? Statistics.Account("NetworkKey")
            : name.Contains("verve") ? "pubnative"
            : name.Contains("tiktok") ? "pangle"
            : name.Contains("amazon") ? "amazon"
            : name.Contains("fyber") || name.Contains("dt exchange") ? "inneractive"
            : name.Contains("inmobi") ? "inmobi"
            : network;
    }

    /// <summary>
    /// The id and price come from the loaded ad, so only the answer that was filled may carry them.
    /// </summary>
    private static RoasResponse Describe(AdResponse answer, Ad ad, string format)
    {
        bool isFilled = answer.State == AdLoadState.Loaded;
        return new RoasResponse
        {
            Vendor = GetVendor(answer.Network, answer.Placement),
            Format = format,
            VendorId = isFilled ? Statistics.VendorId(ad) : "",
            Ecpm = isFilled ? Ecpm(ad) : 0,
            DurationMs = answer.LatencyMs,
            Result = answer.State switch
            {
                AdLoadState.NotAttempted => "unload",
                AdLoadState.Loaded => "match",
                _ => answer.Error is { } error ? $"{error}#{answer.Message}" : "noErrorMessage",
            },
            ErrorCode = answer.Error?.ToString() ?? "no error code",
            ErrorMessage = answer.Error == null ? "no message" : answer.Message,
            AdapterVersion = answer.AdapterVersion,
        };
    }

    /// <summary>
    /// Revenue of one impression becomes revenue per thousand: 0.0125 gives 12.5. No ad or no
    /// revenue gives 0.
    /// </summary>
    private static double Ecpm(Ad? ad) => (ad?.Revenue ?? 0) * 1000;

    private static void Send(string path, RoasRecord record)
    {
        // Without an address the record is dropped here, before anything is queued.
        if (PrivacyGate.Open(Receiver.AdReturns, path) is not { } address)
            return;
        var headers = new Dictionary<string, string> { ["Content-Type"] = "application/json", ["group"] = PlatformBridge.getConfigString("Application.AdReturns.Group", "") };
        // Read before queueing, so the callback uses the key that held when the record was sent.
        string key = PlatformBridge.getConfigString("Application.AdReturns.Key", "");
        JsonSerializeThread.Instance.AddTask(record, text => HttpManager.Instance.PostRequest(address.AbsoluteUri, text, headers, null, null, key));
    }
}
