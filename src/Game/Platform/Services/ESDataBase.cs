using System.Globalization;
using Newtonsoft.Json.Linq;

namespace Lumaret.Platform;

/// <summary>
/// Writes the records of the event channel: what has happened, on what device, in which game and to whom. The player is
/// known by a random id alone. Receivers read by name; what a desktop does not know is null or empty.
/// </summary>
public sealed class ESDataBase : SingletonScript<ESDataBase>
{
    private const string AppsFlyerConversionDataKey = "AppsFlyerConversionData";

    private JObject? conversionData; // none until the service has told something in this run
    private int eventId;

    private static NativeDataManager Device => NativeDataManager.Instance;

    /// <summary>In ms since 1970, by the player's clock: those who read the records count from there.</summary>
    internal static long TimeStamp
    {
        get
        {
            var epoch = TimeZoneInfo.ConvertTimeFromUtc(DateTime.UnixEpoch, Host.Current.Clock.LocalTimeZone);
            return (long)(TimeTools.Now - epoch).TotalMilliseconds;
        }
    }

    private static string TimeZone => Host.Current.Clock.GetLocalNow().ToString("%z", CultureInfo.InvariantCulture);

    /// <summary>Keeps what the attribution service tells. What a later text leaves out or empties stays; one that is no JSON object changes nothing.</summary>
    public void SetAppsFlyerData(string told)
    {
        if (!RemoteText.TryParse("attribution", told, RecordJson.Read<JObject>, out var data))
            return;
        conversionData ??= PrefsHelper.GetData<JObject>(AppsFlyerConversionDataKey, null) ?? [];
        foreach (var member in data.Properties().Where(static m => m.Value.ToString() != ""))
            conversionData[member.Name] = member.Value;
        PrefsHelper.SetData(AppsFlyerConversionDataKey, conversionData);
        Host.Current.Store.FlushSoon();
        NavrelTag.SetCustomUserTag();
    }

    /// <summary>What the attribution service has told under a name, or nothing.</summary>
    public string GetAppsFlyerDataByKey(string key) => conversionData?[key]?.ToString() ?? "";

    /// <summary>Writes one record. It is final: what the caller changes later does not reach it.</summary>
    public string GenerateData(string h5Action, IReadOnlyDictionary<string, object>? content)
    {
        var record = new Dictionary<string, object?>
        {
            ["device"] = DeviceFields(),
            ["app"] = AppFields(),
            ["user"] = UserFields(),
            ["h5Action"] = h5Action,
            ["event_id"] = eventId++,
        };
        if (content != null)
            record["h5Para"] = content;
        return RecordJson.Write(record);
    }

    /// <summary>Writes a record of nothing but the device and its player.</summary>
    public string GenerateBaseData() => RecordJson.Write(new Dictionary<string, object?>
    {
        ["gdpr_status"] = PlatformBridge.GetGDPRStatus(),
        ["gaid"] = "",
        ["customer_user_id"] = "",
        ["app_bundle"] = Device.AppBundleId,
        ["app_version_name"] = Device.AppVersionName,
        ["app_version_code"] = Device.AppVersionCode,
        ["fingerprint"] = null,
        ["os_version"] = Device.OsVersion,
        ["country"] = Device.CountryCode,
        ["country_source"] = null,
        ["platform"] = PlatformBridge.GetPlatform(),
        ["device_band"] = "",
        ["device_model"] = "",
        ["language"] = PlatformBridge.GetLocalLanguage(),
        ["sdk_int"] = null,
        ["uuid"] = Device.DeviceId,
        ["time_zone"] = TimeZone,
        ["event_time"] = TimeStamp,
        ["apiy"] = 1,
        ["install_time"] = GlobalGameData.Instance.FirstOpenAppTimeTick,
        ["store"] = "",
    });

    private static Dictionary<string, object?> DeviceFields() => new()
    {
        ["wifi"] = true, // a desktop has no carrier's network
        ["language"] = PlatformBridge.GetLocalLanguage(),
        ["time-zone"] = TimeZone,
        ["time_gap"] = TimeTools.GetTimeGap(),
        ["timestamp"] = TimeStamp,
        ["country"] = Device.CountryCode,
        ["os_version"] = Device.OsVersion,
        ["gdpr_status"] = PlatformBridge.GetGDPRStatus(),
        ["type"] = DeviceTools.GetPhoneType(),
        ["brand"] = "",
        ["model"] = "",
    };

    private static Dictionary<string, object?> AppFields() => new()
    {
        ["network"] = "",
        ["name"] = Device.AppBundleId,
        ["version"] = Device.AppVersionName,
        ["first_version"] = null,
        ["time"] = null,
        ["first_code"] = null,
        ["code"] = Device.AppVersionCode,
        ["type"] = PlatformBridge.GetPlatform(),
    };

    private Dictionary<string, object?> UserFields()
    {
        var (custom, player) = (EsCustomBaseDataManager.CustomData, GlobalPlayerData.LTData);
        return new()
        {
            ["media_source"] = GetAppsFlyerDataByKey("media_source"),
            ["campaign_id"] = GetAppsFlyerDataByKey("campaign_id"),
            ["campaign"] = GetAppsFlyerDataByKey("campaign"),
            ["agency"] = GetAppsFlyerDataByKey("agency"),
            ["adset"] = GetAppsFlyerDataByKey("af_adset"),
            ["adsetId"] = GetAppsFlyerDataByKey("adset_id"),
            ["site_id"] = GetAppsFlyerDataByKey("af_siteid"),
            ["af_channel"] = GetAppsFlyerDataByKey("af_channel"),
            ["config_version"] = null,
            ["debug"] = null,
            ["segment"] = null,
            ["user_id"] = Device.DeviceId,
            ["install_type"] = GetAppsFlyerDataByKey("af_status"),
            ["ad_id"] = "",
            ["active_day"] = Device.ActiveDay,
            ["day"] = Device.LoginDay,
            ["customer_user_id"] = Device.Cuid,
            ["customer_user_id_type"] = Device.CuidType,
            ["appsflyer_id"] = IDs.Instance.GetAppsFlyerId().Id,
            ["app_instance_id"] = IDs.Instance.GetAppInstanceId(),
            ["TestCaseID"] = custom.TestCaseID,
            ["BoosterCaseID"] = custom.BoosterCaseID,
            ["ProtectionCaseId"] = custom.ProtectionCaseId,
            ["DramaCaseID"] = custom.DramaCaseID,
            ["LTRoundCount"] = custom.LTRoundCount,
            ["islandName"] = custom.IslandName,
            ["Weapon991SolveRate"] = custom.Weapon991SolveRate,
            ["JourneyTotalPass"] = custom.JourneyTotalPass,
            ["JourneyTotalPlay"] = custom.JourneyTotalPlay,
            ["JourneyTotalPlayEvent"] = custom.JourneyTotalPlayEvent,
            ["JourneyTotalPassEvent"] = player.IsJourneyEventMode ? player.CurJourneyLevelParaId : -1,
            ["journey_case"] = custom.JourneyCase,
            ["journey_inter_lv_difficulty_case"] = custom.JourneyInterLvDifficultyCase,
            ["journey_single_lv_difficulty_strategy_case"] = custom.JourneySingleLvDifficultyStrategyCase,
            ["journey_lv_difficulty_case"] = custom.JourneyLvDifficultyCase,
            ["journey_script_lib_case"] = custom.JourneyScriptLibCase,
            ["journey_mode"] = player.IsJourneyEventMode ? "event" : "unlimited",
            ["hard_level_sign_strategy_case"] = custom.JourneyHardLevelCase,
        };
    }
}
