/*
 * Defines the JSON body that RoasHttpManager sends: a RoasRecord, which may hold a RoasAd in
 * Details, which in turn may hold one RoasResponse per seller in Asked. Members with only a getter
 * fill themselves while the record is constructed; those with init are set by the sender, and
 * which ones depends on whether it describes a device or an ad event. No attribute gives an
 * explicit order, so the order of declaration decides that of the JSON, and moving a member
 * changes what is sent.
 */
using Lumaret.Platform;
using Newtonsoft.Json;

namespace Lumaret.Analytics;

/// <summary>
/// What the channel for the return on advertising learns. The names are the receiver's and mean nothing. It wants the members in
/// this order; what is null or 0 is left out.
/// </summary>
public sealed record RoasRecord
{
    /// <summary>
    /// Taken when the record is constructed, not when it is posted, so waiting in the queue does
    /// not shift it.
    /// </summary>
    [JsonProperty("sales_time")] public long Time { get; } = ESDataBase.TimeStamp;
    /// <summary>
    /// Integer division cuts the gap to whole hours, towards zero: 19800 becomes 18000, and -12600
    /// becomes -10800.
    /// </summary>
    [JsonProperty("origin_time")] public int ZoneSeconds { get; } = TimeTools.GetTimeGap() / 3600 * 3600;
    [JsonProperty("is_allergic")] public string Consent { get; } = PlatformBridge.GetGDPRStatus();
    [JsonProperty("spring")] public string? Spring { get; init; }
    [JsonProperty("autumn")] public string? Autumn { get; init; }
    [JsonProperty("winter")] public string? AdvertisingId { get; init; }
    [JsonProperty("variety_id")] public string StoreId { get; } = PlatformBridge.getConfigString("libCommons.Analytics.AppleAppID", "");
    [JsonProperty("season_id")] public string AttributionId { get; } = IDs.Instance.GetAppsFlyerId().Id;
    [JsonProperty("allseason")] public string DeviceId { get; } = Device.DeviceId;
    /// <summary>
    /// The same two Device values, Cuid and CuidType, fill this member and the three after it under
    /// different keys.
    /// </summary>
    [JsonProperty("season_uid")] public string FirstUserId { get; } = Device.Cuid;
    [JsonProperty("season_utype")] public string FirstUserIdType { get; } = Device.CuidType;
    [JsonProperty("season")] public string UserId { get; } = Device.Cuid;
    [JsonProperty("season_info")] public string UserIdType { get; } = Device.CuidType;
    [JsonProperty("variety_name")] public string App { get; } = Device.AppBundleId;
    [JsonProperty("variety_localname")] public string AppVersion { get; } = Device.AppVersionName;
    [JsonProperty("variety_code")] public int AppVersionCode { get; } = Device.AppVersionCode;
    /// <summary>
    /// Set for the device description only; an ad event leaves it null.
    /// </summary>
    [JsonProperty("size")] public string? ScreenSize { get; init; }
    [JsonProperty("variety_version")] public string OsVersion { get; } = Device.OsVersion;
    [JsonProperty("region")] public string Country { get; } = Device.CountryCode;
    [JsonProperty("region_source")] public string? CountrySource { get; init; }
    [JsonProperty("sales_platform")] public string Platform { get; } = PlatformBridge.GetPlatform();
    [JsonProperty("sales_media")] public string? DeviceType { get; init; }
    [JsonProperty("sales_lang")] public string? Language { get; init; }
    [JsonProperty("report_version")] public int Version { get; } = 1;
    /// <summary>
    /// From here to the end the members belong to ad events; a device description sets none of
    /// them.
    /// </summary>
    [JsonProperty("apple_variety")] public string? EventName { get; init; }
    /// <summary>
    /// 0 is request_summary but also the value in a device description, so EventName is what tells
    /// the two apart.
    /// </summary>
    [JsonProperty("variety_type")] public int EventType { get; init; }
    [JsonProperty("gala_id")] public string? RequestId { get; init; }
    [JsonProperty("hue_name")] public string? Placement { get; init; }
    [JsonProperty("year_tid")] public string? Unit { get; init; }
    [JsonProperty("variety_details")] public RoasAd? Details { get; init; }
    [JsonProperty("partnership")] public string? AppInstanceId { get; init; }

    /// <summary>
    /// Static, because the initialisers above may not use instance members, and so that it stays
    /// out of the JSON.
    /// </summary>
    private static NativeDataManager Device => NativeDataManager.Instance;
}

/// <summary>An ad, or how the search for one went.</summary>
public sealed record RoasAd
{
    [JsonProperty("apple_name")] public string? Chance { get; init; }
    [JsonProperty("color")] public string? Format { get; init; }
    /// <summary>
    /// Null in a request summary, and whenever no ad was given.
    /// </summary>
    [JsonProperty("retailer")] public string? Vendor { get; init; }
    [JsonProperty("product_id")] public string? VendorId { get; init; }
    /// <summary>
    /// The sender raises negative durations to 0.
    /// </summary>
    [JsonProperty("peddle_time")] public long DurationMs { get; init; }
    [JsonProperty("retail_price")] public double Ecpm { get; init; }
    /// <summary>
    /// Null for all events but request_summary, where it is an empty list if no ad was loaded.
    /// </summary>
    [JsonProperty("apple_list")] public IReadOnlyList<RoasResponse>? Asked { get; init; }
}

/// <summary>What one seller has answered.</summary>
public sealed record RoasResponse
{
    [JsonProperty("retailer")] public string? Vendor { get; init; }
    [JsonProperty("color")] public string? Format { get; init; }
    /// <summary>
    /// An empty string, not null, when this seller did not deliver the ad.
    /// </summary>
    [JsonProperty("product_id")] public string? VendorId { get; init; }
    [JsonProperty("retail_price")] public double Ecpm { get; init; }
    /// <summary>
    /// The seller's own latency, passed on as reported, without the lower limit that RoasAd's
    /// duration gets.
    /// </summary>
    [JsonProperty("peddle_time")] public long DurationMs { get; init; }
    /// <summary>
    /// "match" for the loaded answer, "unload" for one not attempted, otherwise the error and its
    /// message joined by #, or "noErrorMessage" without an error.
    /// </summary>
    [JsonProperty("sold_result")] public string? Result { get; init; }
    /// <summary>
    /// Depends on whether there is an error, not on the state, so a loaded answer without one says
    /// "no error code".
    /// </summary>
    [JsonProperty("apple_rc")] public string? ErrorCode { get; init; }
    [JsonProperty("apple_rm")] public string? ErrorMessage { get; init; }
    [JsonProperty("apple_version")] public string? AdapterVersion { get; init; }
}
