/*
 * Turns the ad reports of AppLovinMediationAdapter into calls on an AdHelper. Init only subscribes
 * to the Granted event; when that fires and a receiver is open, the singleton comes into being and
 * OnSingletonInit builds the helper, asks for the IDs and subscribes Tell. From then on Tell
 * translates each report, and OnApplicationPause marks where sessions begin and end. Both replace
 * the helper's device values first, so what follows goes out with current ones. A refusal of
 * consent stops the helper and destroys this object.
 */
using Lumaret.AdEvents;
using Lumaret.Platform;

namespace Lumaret.Ads;

/// <summary>
/// The one door to the library that tells others of each step in the lives of ads. It opens when the player agrees and there
/// is somebody to tell; until then nobody listens to the ads, and the library is not even loaded.
/// </summary>
public sealed class AdEventChannel : MonoSingleton<AdEventChannel>
{
    /// <summary>
    /// Set in OnSingletonInit, and used elsewhere without a null check.
    /// </summary>
    private AdHelper library = null!; // as long as it lives

    private static bool IsTest => PlatformBridge.getConfigBoolean("Application.AdEvents.TestMode", false);

    /// <summary>
    /// Test mode changes only where events go; the risk addresses use the same receiver either way.
    /// </summary>
    private static Receiver Collector => IsTest ? Receiver.AdEventTests : Receiver.AdEvents;

    public static void Init() => NativeCall.Instance.Granted += static () =>
    {
        // One open receiver is enough, so in OnSingletonInit the addresses of the other may still
        // be null. Instance is read only for its side effect of creating the singleton.
        if (PrivacyGate.Open(Collector, "") != null || PrivacyGate.Open(Receiver.AdRisk, "") != null)
            _ = Instance;
    };

    protected override void OnSingletonInit()
    {
        var config = new AdHelperConfigParam
        {
            EventUrl = PrivacyGate.Open(Collector, "/api/v1/g_event?gdpr=0"),
            RiskStatusUrl = PrivacyGate.Open(Receiver.AdRisk, "/rc/status"),
            RiskBanUrl = PrivacyGate.Open(Receiver.AdRisk, "/rc/ban"),
            IsTestModeEnabled = IsTest,
            VerveAppName = Statistics.Account("VerveName"),
            MintegralAppId = Statistics.Account("MintegralId"),
            AmazonSlotIds = ReadSlots(),
        };
        // Plain log lines are passed on in test mode only, warnings in both modes.
        library = new AdHelper(config, ReadDevice(), Host.Clock, Host.Post, new(IsTest ? Logging.Log : null, Logging.LogWarning));
        // Both IDs arrive through callbacks that use the library field, so it must be assigned
        // before they are asked for. An ID that ends in an error is set as an empty string.
        IDs.Instance.GetCUIDAsync(new Answer<((string Id, CUIDType Type) Cuid, IDsError Error)>(
            answer => library.Device.SetCuid(answer.Error == IDsError.NOT_ERR ? answer.Cuid.Id : "", answer.Cuid.Type.ToString())));
        IDs.Instance.GetGAIDAsync(new Answer<(string Id, IDsError Error)>(answer => library.Device.SetGaid(answer.Error == IDsError.NOT_ERR ? answer.Id : "")));
        // Comes after the library is built, because Tell uses it at once.
        AppLovinMediationAdapter.Instance.Reported += Tell;
        Host.Single<Consent>().Refusal.Register(() =>
        {
            library.Stop();
            Destroy();
        });
    }

    /// <summary>A session is the time in which the player has the window before him.</summary>
    protected override void OnApplicationPause(bool pauseStatus)
    {
        library.Device.Values = ReadDevice();
        if (pauseStatus)
            library.Sessions.OnSessionEnd();
        else
            library.Sessions.OnSessionStart();
    }

    /// <summary>
    /// Unsubscribes before disposing, so that no report reaches a library that is already disposed.
    /// </summary>
    protected override void Dispose()
    {
        AppLovinMediationAdapter.Instance.Reported -= Tell;
        library.Dispose();
    }

    private void Tell(AdReport report)
    {
        library.Device.Values = ReadDevice();
        // Whatever is neither banner nor interstitial is reported as a rewarded video.
        var (format, place) = report.Format switch
        {
            Platform.AdFormat.Banner => (AdEvents.AdFormat.banner, "Banner"),
            Platform.AdFormat.Interstitial => (AdEvents.AdFormat.interstitial, "Interstitial"),
            _ => (AdEvents.AdFormat.rewardedvideo, "RewardedVideo"),
        };
        // A report may come without an ad; one that knows just its unit then stands in, so that
        // the info can still be built.
        var ad = report.Ad ?? new Ad(report.Unit);
        var info = new AdInfo(report.RequestId, ad.Unit, ad.Format, ad.Network, ad.Placement, place, ad.CreativeId, ad.Revenue, ad.RevenuePrecision, [.. ad.Waterfall.Select(Copy)]);
        foreach (var step in StepsOf(report.Step))
            library.Ads.Report(step, format, info, report.TimeMs);
    }

    /// <summary>
    /// One step here can be several there, sent in the order of the array: Displayed gives
    /// Displayed, then Paid. A step not listed gives an empty array, so nothing is reported.
    /// </summary>
    private static AdEvents.AdStep[] StepsOf(Platform.AdStep step) => step switch
    {
        Platform.AdStep.Loaded => [AdEvents.AdStep.Loaded],
        Platform.AdStep.LoadFailed => [AdEvents.AdStep.LoadFailed],
        Platform.AdStep.Displayed => [AdEvents.AdStep.Displayed, AdEvents.AdStep.Paid], // told once it is paid
        Platform.AdStep.Clicked => [AdEvents.AdStep.Clicked],
        Platform.AdStep.Rewarded => [AdEvents.AdStep.Rewarded],
        Platform.AdStep.Closed => [AdEvents.AdStep.Closed],
        _ => [],
    };

    /// <summary>
    /// Any state but NotAttempted and Loaded counts as Failed, and a missing error becomes an empty
    /// string.
    /// </summary>
    private static NetworkResponse Copy(AdResponse answer) => new(
        answer.State switch { AdLoadState.NotAttempted => LoadState.NotAttempted, AdLoadState.Loaded => LoadState.Loaded, _ => LoadState.Failed },
        answer.Network, answer.AdapterVersion, answer.Placement, answer.GameId, answer.LatencyMs, answer.Error?.ToString() ?? "", answer.Message);

    /// <summary>Some of it is found out while the game runs.</summary>
    private static DeviceValues ReadDevice()
    {
        // Builds a whole new set on each call. The two IDs set by callback are not among these
        // values; they go through SetCuid and SetGaid.
        var (device, origin) = (NativeDataManager.Instance, AppsFlyerHelper.Instance);
        return new DeviceValues
        {
            AppBundle = device.AppBundleId,
            AppVersionName = device.AppVersionName,
            AppVersionCode = device.AppVersionCode,
            DeviceType = DeviceTools.GetPhoneType(),
            Language = PlatformBridge.GetLocalLanguage(),
            OsVersion = device.OsVersion,
            Country = device.CountryCode,
            CountrySource = "setting",
            Platform = PlatformBridge.GetPlatform(),
            AppsflyerId = IDs.Instance.GetAppsFlyerId().Id,
            AppInstanceId = IDs.Instance.GetAppInstanceId(),
            Channel = origin.Channel,
            Media = origin.MediaSource,
            Campaign = origin.CampaignId,
            Adset = origin.AdSet,
            Creative = origin.AdId,
            ActivatingTime = origin.InstallTimeInMs,
            Account = origin.Account,
        };
    }

    /// <summary>
    /// Gives an empty dictionary, not null, when the setting cannot be parsed.
    /// </summary>
    private static Dictionary<string, string> ReadSlots() =>
        RemoteText.TryParse("AmazonSlots", PlatformBridge.getConfigMap("Application.AdConfig.Account.AmazonSlots"), RecordJson.Read<Dictionary<string, string>>, out var slots) ? slots : [];

    /// <summary>
    /// Lets a lambda be passed where a Callback is asked for.
    /// </summary>
    private sealed class Answer<T>(Action<T> take) : Callback<T>
    {
        public override void OnComplete(T result) => take(result);
    }
}
