namespace Lumaret.AdEvents;

/// <summary>What is told. The names and numbers are those that the collector knows.</summary>
public enum EventName
{
    request_summary = 0,
    ad_chance = 1,
    ad_impression = 2,
    ad_click = 3,
    ad_return = 4,
    ad_reward = 5,
    device_event = 7,
    slot_event = 8,
    session_duration_event = 9,
}

/// <summary>The names are those that the collector knows.</summary>
public enum AdFormat
{
    interstitial,
    banner,
    mrec,
    native,
    rewardedvideo,
    splash,
}

internal static class EventParamUtils
{
    // In this order: the first that a name contains is meant.
    private static readonly string[] KnownNames =
    [
        "admob", "applovin", "facebook", "unity", "inmobi", "ironsource", "vungle", "tapjoy", "adcolony", "pubnative", "inneractive", "smaato", "amazon", "mintegral", "dfp",
    ];

    private static readonly (string Part, string Name)[] OtherNames =
    [
        ("verve", "pubnative"), ("fyber", "inneractive"), ("dt exchange", "inneractive"), ("google ad manager", "dfp"), ("liftoff monetize", "vungle"),
    ];

    /// <summary>The name by which the collector knows a network.</summary>
    public static string ConvertNetworkName(string networkName)
    {
        string name = networkName.ToLowerInvariant();
        return KnownNames.FirstOrDefault(name.Contains) ?? OtherNames.FirstOrDefault(other => name.Contains(other.Part)).Name ?? name;
    }

    /// <summary>In ms since 1970.</summary>
    public static long GetCurrentTimestamp(this TimeProvider clock) => clock.GetUtcNow().ToUnixTimeMilliseconds();
}
