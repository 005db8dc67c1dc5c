/*
 * Builds a GEvent for a step of an ad, a session or the device. The public builders fill a
 * GEventMeta and hand it to Build, which adds name, type and time and calls FillGEventCommonInfo;
 * AdEventUtils calls that again for records it held back. Two things are remembered between calls:
 * the last chance of a placement, written by BuildAdChance and read by BuildAdEvent, and the last
 * Unity game id, learned from waterfalls in BuildVendor. A chance must therefore be told before
 * the ad steps that should carry it.
 */
using System.Globalization;

namespace Lumaret.AdEvents;

/// <summary>Builds the records. All this happens on the worker.</summary>
internal sealed class EventFactory(AdHelperConfigParam config, DeviceUtils device, RiskManager risk, TimeProvider clock)
{
    private const int Apiv = 3;
    private const string SdkVersion = "1.4.9";

    /// <summary>
    /// By placement. A new chance at the same place replaces the old one, and nothing is removed,
    /// so an ad step carries the latest chance even if an earlier step has used it already.
    /// </summary>
    private readonly Dictionary<string, (string Name, string CustomName)> chances = [];
    /// <summary>
    /// A later step of an ad knows only its AdInfo, which has no game id, so AddAccount takes it
    /// from here. It is empty until a waterfall has told one.
    /// </summary>
    private string unityGameId = ""; // the last that a network has told

    /// <summary>An opportunity for an ad. The later records of its place in the game tell of it.</summary>
    public GEvent BuildAdChance(AdChance chance, string customChanceName, string placement, string adUnitId, AdFormat format, long eventTime)
    {
        chances[placement] = (chance.ToString(), customChanceName);
        return Build(EventName.ad_chance, eventTime, new GEventMeta
        {
            AdChanceName = chance.ToString(),
            PlacementName = placement,
            PlacementTagid = adUnitId,
            AdFormat = format.ToString(),
            Extras = { ["customChanceName"] = customChanceName },
        });
    }

    public GEvent BuildSlotEvent(int slotId, float value, long eventTime) => Build(EventName.slot_event, eventTime, new GEventMeta { SlotId = slotId, Value = value });

    /// <summary>
    /// The meta stays empty because what this record tells is in the common fields.
    /// </summary>
    public GEvent BuildDeviceInfoEvent() => Build(EventName.device_event, clock.GetCurrentTimestamp(), new GEventMeta());

    /// <param name="duration">In seconds.</param>
    public GEvent BuildSessionDurationEvent(double duration, long eventTime) => Build(EventName.session_duration_event, eventTime, new GEventMeta { Value = duration });

    /// <summary>An ad has been loaded.</summary>
    public GEvent BuildRequestEvent(WrapAd ad, long eventTime)
    {
        var info = ad.AdInfo;
        var meta = new GEventMeta
        {
            PlacementName = info.Placement,
            PlacementTagid = info.AdUnitId,
            AdFormat = ad.AdFormat.ToString(),
            Ecpm = info.Ecpm,
            RequestLists = [.. info.Waterfall.Select(response => BuildVendor(response, info.AdUnitId, ad.AdFormat, info.Ecpm))],
        };
        AddUser(meta);
        meta.Extras["buildFrom"] = ad.BuildFrom;
        AddAdInfo(meta, info);
        // BuildAdEvent passes the same ad's RequestId, which ties its later records to this one.
        return Build(EventName.request_summary, eventTime, meta, ad.RequestId);
    }

    /// <summary>Nobody had an ad.</summary>
    public GEvent BuildRequestFailedEvent(AdInfo request, AdFormat format, long eventTime)
    {
        // With nobody having an ad there is no price: -1 here, and null for the vendors, which
        // BuildVendor turns into 0.
        var meta = new GEventMeta
        {
            PlacementTagid = request.AdUnitId,
            AdFormat = format.ToString(),
            Ecpm = -1,
            RequestLists = [.. request.Waterfall.Select(response => BuildVendor(response, request.AdUnitId, format, ecpm: null))],
        };
        AddUser(meta);
        // A failed load leaves no WrapAd behind to take an id from, so a fresh one is made.
        return Build(EventName.request_summary, eventTime, meta, WrapAd.GenerateRequestId());
    }

    /// <summary>A later step of an ad.</summary>
    public GEvent BuildAdEvent(EventName name, WrapAd ad, long eventTime)
    {
        var info = ad.AdInfo;
        string vendor = EventParamUtils.ConvertNetworkName(info.NetworkName);
        // A placement without a told chance gives two empty strings.
        var (chance, customChance) = chances.GetValueOrDefault(info.Placement, ("", ""));
        // Ecpm is revenue times 1000, so an ad that earns 0.002 dollars has 2. AdFinish is 1 only
        // for a rewarded video whose reward has been told by now; a click before the reward still
        // says 0. An ad unit without an Amazon slot in the config gets an empty Id.
        var meta = new GEventMeta
        {
            PlacementName = info.Placement,
            PlacementTagid = info.AdUnitId,
            AdChanceName = chance,
            AdFormat = ad.AdFormat.ToString(),
            Ecpm = info.Ecpm,
            Vendor = vendor,
            Id = vendor switch { "applovin" => info.AdUnitId, "amazon" => config.GetAmazonSlotId(info.AdUnitId), _ => info.NetworkPlacement },
            StartTime = ad.LoadedTime,
            EndTime = eventTime,
            AdFinish = ad is { AdFormat: AdFormat.rewardedvideo, RewardedTime: > 0 } ? 1 : 0,
            Duration = GetAdDuration(name, ad),
            Extras = { ["customChanceName"] = customChance },
        };
        AddAccount(meta.Extras, vendor, info.AdUnitId);
        meta.Extras["buildFrom"] = ad.BuildFrom;
        AddUser(meta);
        AddAdInfo(meta, info);
        return Build(name, eventTime, meta, ad.RequestId);
    }

    /// <summary>Writes what is known now of player and device.</summary>
    public void FillGEventCommonInfo(GEvent record)
    {
        // Read once, as Values may be replaced meanwhile on another thread and the fields should
        // all come from one version.
        var values = device.Values;
        record.GdprStatus = "0";
        // In seconds and without daylight saving: a zone at UTC+1 gives 3600 in summer too.
        record.TimeZone = (int)clock.LocalTimeZone.BaseUtcOffset.TotalSeconds;
        // Empty while the id is not known. AdEventUtils calls this method again before it sends a
        // held record, so it must only overwrite and be fit to run twice.
        record.Uuid = record.CustomerUserId = device.Cuid;
        record.CustomerUserIdType = device.CuidType;
        record.Gaid = device.Gaid;
        record.AppsflyerId = values.AppsflyerId;
        record.AppInstanceId = values.AppInstanceId;
        record.AppBundle = values.AppBundle;
        record.AppVersionName = values.AppVersionName;
        record.AppVersionCode = values.AppVersionCode;
        record.DeviceType = values.DeviceType;
        record.Language = values.Language;
        record.OsVersion = values.OsVersion;
        record.Country = values.Country;
        record.CountrySource = values.CountrySource;
        record.Platform = values.Platform;
        record.SdkVersion = SdkVersion;
        record.Channel = values.Channel;
        record.Media = values.Media;
        record.Campaign = values.Campaign;
        record.Adset = values.Adset;
        record.Creative = values.Creative;
        record.ActivatingTime = values.ActivatingTime;
        record.Account = values.Account;
        record.Apiv = Apiv;
    }

    private GEvent Build(EventName name, long eventTime, GEventMeta meta, string requestId = "")
    {
        // Both the name and the number of the enum member are sent, so renaming or renumbering one
        // changes what the collector gets. The cast needs a time that is not negative.
        var record = new GEvent { EventName = name.ToString(), EventType = (uint)name, EventTime = (ulong)eventTime, RequestId = requestId, EventMeta = meta };
        FillGEventCommonInfo(record);
        return record;
    }

    /// <param name="ecpm">What the ad earns; null when nobody had one.</param>
    private GVendor BuildVendor(NetworkResponse response, string adUnitId, AdFormat format, double? ecpm)
    {
        string vendor = EventParamUtils.ConvertNetworkName(response.NetworkName);
        bool isFailed = response.State == LoadState.Failed;
        // Only the network that loaded the ad gets its price: at an ecpm of 2.5, a waterfall of
        // failed, loaded and not attempted gives 0, 2.5 and 0. Amazon is named by its slot when
        // there was an ad, but by the response's own placement when the whole request failed. A
        // failure's LoadResult joins code and message with "#".
        var built = new GVendor
        {
            Vendor = vendor,
            AdFormat = format.ToString(),
            Id = vendor == "applovin" ? adUnitId : vendor == "amazon" && ecpm != null ? config.GetAmazonSlotId(adUnitId) : response.PlacementId,
            Ecpm = response.State == LoadState.Loaded ? ecpm ?? 0 : 0,
            Duration = response.LatencyMs,
            LoadResult = response.State switch { LoadState.NotAttempted => "unload", LoadState.Loaded => "match", _ => $"{response.ErrorCode}#{response.ErrorMessage}" },
            VendorResultCode = isFailed ? response.ErrorCode : "",
            VendorResultMsg = isFailed ? response.ErrorMessage : "",
            AdapterVersion = response.AdapterVersion,
        };
        // Must come before AddAccount, so that this vendor already carries its own game id. An
        // empty id does not wipe out the one known before.
        if (vendor == "unity" && response.GameId != "")
            unityGameId = response.GameId;
        AddAccount(built.Extras, vendor, adUnitId);
        return built;
    }

    /// <summary>By what name a network knows the game.</summary>
    private void AddAccount(Dictionary<string, string> extras, string vendor, string adUnitId)
    {
        // Compares with names as ConvertNetworkName gives them, so callers must not pass the
        // network's own. Other vendors get no entry.
        if (vendor == "mintegral")
            extras["mintegral_app_id"] = config.MintegralAppId;
        else if (vendor == "pubnative")
            extras["verve_app_name"] = config.VerveAppName;
        else if (vendor == "unity")
            extras["unity_game_id"] = unityGameId;
        else if (vendor == "amazon")
            extras["amazon_slot_uuid"] = config.GetAmazonSlotId(adUnitId);
    }

    private void AddUser(GEventMeta meta)
    {
        meta.Extras["IsManualMode"] = config.IsManualMode.ToString();
        // The levels are those of the moment of building, and a held record keeps them, since the
        // later refill leaves the meta alone. AdReporter records a click with the risk manager
        // before it builds that click's record. "D" writes digits.
        meta.Extras["UserLevel"] = risk.UserLevel.ToString("D");
        meta.Extras["ServerUserLevel"] = risk.ServerUserLevelRes;
    }

    private void AddAdInfo(GEventMeta meta, AdInfo info)
    {
        if (!config.IsTestModeEnabled)
            return;
        meta.Extras["adInfo.AdUnitIdentifier"] = info.AdUnitId;
        meta.Extras["adInfo.AdFormat"] = info.Format;
        meta.Extras["adInfo.NetworkName"] = info.NetworkName;
        meta.Extras["adInfo.NetworkPlacement"] = info.NetworkPlacement;
        meta.Extras["adInfo.Placement"] = info.Placement;
        meta.Extras["adInfo.CreativeIdentifier"] = info.CreativeId;
        // Invariant, or a machine with a decimal comma would write 0,5 for 0.5.
        meta.Extras["adInfo.Revenue"] = info.Revenue.ToString(CultureInfo.InvariantCulture);
        meta.Extras["adInfo.RevenuePrecision"] = info.RevenuePrecision;
        meta.Extras["adInfo.WaterfallInfo.Count"] = info.Waterfall.Count.ToString(CultureInfo.InvariantCulture);
    }

    /// <summary>
    /// In ms. An ad displayed at 1000 and clicked at 4500 gives 3500 for the click. If the click is
    /// told first, as can happen with a banner that is paid later, the click gives -1 for an
    /// unknown display, and the impression then gives -1 as well instead of 0.
    /// </summary>
    private static long GetAdDuration(EventName name, WrapAd ad) => name switch
    {
        EventName.ad_impression => ad.ClickedTime > 0 ? -1 : 0,
        EventName.ad_click => SinceDisplay(ad.ClickedTime, ad),
        EventName.ad_return => ad.AdReturnDuration,
        EventName.ad_reward => SinceDisplay(ad.RewardedTime, ad),
        _ => 0,
    };

    /// <summary>The display may be told last, as it counts once it is paid.</summary>
    private static long SinceDisplay(long time, WrapAd ad) => ad.DisplayedTime > 0 ? time - ad.DisplayedTime : -1;
}
