/*
 * Checks what the game tells outside services about a player, and when. Tests put the small
 * services at the end into OutsideServices, give or withdraw consent through Consent or
 * PlatformBridge, and then read what those services or the ReportLog have recorded. The shared
 * clock is moved by hand, and host.Step runs a frame, in which waiting work is done and faults
 * from elsewhere are thrown.
 */
using Lumaret.Analytics;
using Lumaret.Platform;
using Newtonsoft.Json.Linq;

namespace Lumaret.Tests.Platform;

public sealed class ServicesTests : IDisposable
{
    private readonly ReadingClock clock = new();
    private readonly HeadlessHost host;

    public ServicesTests()
    {
        host = new HeadlessHost(new HostSetup { Clock = clock });
        // Has to be on before a test acts, since the tests read the reports afterwards with Take.
        host.Single<ReportLog>().IsKept = true;
    }

    public void Dispose() => host.Dispose();

    /// <summary>
    /// Calendar days and full hours count separately: 23:54 plus 24 minutes is the next day but not
    /// 24 hours, 10:00 plus 30 hours is both, and 10:00 plus 74 hours is day three and past 72
    /// hours.
    /// </summary>
    [Theory]
    [InlineData(23.9, 0.4, "day1_retention")] // minutes later, on the next day
    [InlineData(10, 30, "day1_retention,day1_retention_24h")]
    [InlineData(10, 74, "day3_retention,day3_retention_72h")]
    [InlineData(10, 5, "")]
    public void A_new_player_who_returns_is_told_once(double firstHour, double hoursLater, string expected)
    {
        clock.Now = new DateTimeOffset(2026, 3, 1, 0, 0, 0, TimeSpan.Zero).AddHours(firstHour);
        // Read only for its effect: the player's data must exist at the first time before the
        // clock moves on.
        _ = GlobalGameData.Instance;
        clock.Now += TimeSpan.FromHours(hoursLater);
        ComebackReports.Instance.NewUserAfEvent();
        ComebackReports.Instance.NewUserAfEvent();
        var told = host.Single<ReportLog>().Take().Where(r => r.Kind == ReportKind.AttributionEvent).Select(r => r.Name);
        Assert.Equal(expected, string.Join(',', told));
    }

    [Fact]
    public void Events_that_were_kept_for_a_quiet_moment_are_sent_once()
    {
        host.Store.Set("Pref_NVAsyncEvents", """[{"Key":"laugh","Value":1.5},{"Key":"combo","Value":2}]""");
        NVAsyncEventManager.Instance.SendRecordedEventToNV();
        // The second call must find nothing left, or both events would be reported twice.
        NVAsyncEventManager.Instance.SendRecordedEventToNV();
        Assert.Equal([new Report(ReportKind.AppEvent, "laugh", 1.5), new Report(ReportKind.AppEvent, "combo", 2.0)], host.Single<ReportLog>().Take());
    }

    [Fact]
    public void Purchases_wait_for_the_service_and_are_sent_once()
    {
        var service = new SocialService { FailsAt = 2.5m };
        host.Single<OutsideServices>().Social = service;
        var manager = FacebookSDKManager.Instance;
        manager.AddPostBackValue(0.5m); // before the player has agreed nothing is kept
        host.Single<Consent>().Answer = true;
        manager.AddPostBackValue(1.5m);
        manager.AddPostBackValue(2.5m);
        // The service starts and takes 1.5, then throws at 2.5. The failure must not escape from
        // here, and 2.5 has to stay kept while 1.5 must not.
        manager.InitFaceBook();
        Assert.Equal([1.5m], service.Purchases);
        service.FailsAt = null;
        // The second attempt sends only the 2.5 that was left; 3.5 then goes out at once because
        // the service is running.
        manager.InitFaceBook();
        manager.AddPostBackValue(3.5m);
        Assert.Equal([1.5m, 2.5m, 3.5m], service.Purchases);
        Assert.Equal("[]", host.Store.Get("PostBackValueKey", ""));
    }

    [Fact]
    public async Task Events_wait_until_the_analytics_service_is_ready()
    {
        var service = new AnalyticsService();
        host.Single<OutsideServices>().Analytics = service;
        PlatformBridge.LogFirebaseEvent("unasked", null);
        PlatformBridge.setGranted(true);
        PlatformBridge.LogFirebaseEvent("early", null);
        Assert.Empty(service.Events);
        service.Ready.SetResult(true);
        await service.Ready.Task;
        // Completing the task is not enough: the host needs a frame to carry on with the start and
        // send what waited.
        host.Step();
        PlatformBridge.LogFirebaseEvent("late", null);
        // The user id event goes ahead of those that waited, and the event from before the consent
        // is missing.
        Assert.Equal(["userid", "early", "late"], service.Events);
    }

    [Fact]
    public void After_a_no_no_service_is_told()
    {
        var analytics = new AnalyticsService();
        var (social, attribution) = (new SocialService(), new AttributionService());
        (host.Single<OutsideServices>().Analytics, host.Single<OutsideServices>().Social, host.Single<OutsideServices>().Attribution) = (analytics, social, attribution);
        host.Single<RemoteConfiguration>().Set("libCommons.Analytics.FlyerKey", "12345");
        PlatformBridge.setGranted(true);
        MomentReports.Instance.setting_click(); // analytics is not ready yet
        PlatformBridge.setGranted(false);
        analytics.Ready.SetResult(true);
        host.Step();
        MomentReports.Instance.setting_click();
        // Social and attribution have the one click made under the yes. Analytics was not ready
        // for it, and the no discards what waited, so becoming ready later brings it nothing.
        Assert.Equal([0, 1, 1], new[] { analytics.Events, social.Events, attribution.Events }.Select(static events => events.Count));
    }

    [Fact]
    public void Records_have_the_ids_that_services_know_the_installation_by()
    {
        var analytics = new AnalyticsService();
        (host.Single<OutsideServices>().Analytics, host.Single<OutsideServices>().Attribution) = (analytics, new AttributionService());
        host.Single<Consent>().Answer = true;
        // In the second pass the service returns an empty id, and the record must fall back on the
        // one stored in the first.
        foreach (string id in new[] { "instance 7", "" }) // the next time the game starts, the service does not know it at once
        {
            analytics.AppInstanceId = id;
            var user = JObject.Parse(ESDataBase.Instance.GenerateData("Here", null))["user"]!;
            Assert.Equal(("instance 7", "install 8"), ((string?)user["app_instance_id"], (string?)user["appsflyer_id"]));
        }
        Assert.Equal("instance 7", host.Store.Get("FirebaseAppInstanceIdKey", ""));
    }

    [Fact]
    public void The_settings_open_even_if_a_service_throws()
    {
        host.Single<OutsideServices>().Social = new SocialService { IsBroken = true };
        host.Single<Consent>().Answer = true;
        MomentReports.Instance.setting_click();
        // The broken service throws as soon as it is asked whether it is initialized; finding the
        // report shows that the steps after it still ran.
        Assert.Contains(host.Single<ReportLog>().Take(), static report => report.Name == "SettingClick"); // which comes last
    }

    [Fact]
    public void A_service_that_cannot_begin_keeps_no_other_from_it()
    {
        bool hasBegun = false;
        // Subscribed first, so that its exception would keep the next handler from running if the
        // event were simply raised. The fault is held back and thrown by the next Step.
        NativeCall.Instance.Granted += static () => throw new InvalidOperationException("not today");
        NativeCall.Instance.Granted += () => hasBegun = true;
        PlatformBridge.setGranted(true);
        Assert.True(hasBegun);
        Assert.Equal("not today", Assert.Throws<InvalidOperationException>(() => host.Step()).Message);
    }

    [Fact]
    public void What_a_later_attribution_leaves_out_stays()
    {
        var attribution = AppsFlyerHelper.Instance;
        Assert.Equal("", attribution.MediaSource); // nobody knows yet
        ZVAppsFlyer.Instance.onConversionDataSuccess("""{"af_channel": "tv", "af_c_id": 7, "install_time": "2023-05-01 10:20:30.123"}""");
        // Once a message has come without a media source, the player counts as organic, stored as
        // type 0; a named source makes it 1. The number 7 is read as text.
        Assert.Equal(("tv", "7", "organic"), (attribution.Channel, attribution.CampaignId, attribution.MediaSource));
        // The time has no zone and is read as UTC.
        Assert.Equal(1682936430123, attribution.InstallTimeInMs);
        Assert.Equal(0, host.Store.Get("MediaSourceType", -1));
        ZVAppsFlyer.Instance.onConversionDataSuccess("""{"media_source": "web", "install_time": "2023-05-01 10:20:30"}""");
        // The second message gives the time without its fraction, yet the value keeps its 123
        // milliseconds, and the channel that it does not mention stays.
        Assert.Equal(("tv", "web", 1682936430123), (attribution.Channel, attribution.MediaSource, attribution.InstallTimeInMs));
        Assert.Equal(1, host.Store.Get("MediaSourceType", -1));
        ZVAppsFlyer.Instance.onConversionDataSuccess("no JSON");
        Assert.Equal("tv", attribution.Channel);
    }

    [Fact]
    public void What_is_known_of_a_players_origin_outlives_the_run_and_names_are_read_once()
    {
        var settings = host.Single<RemoteConfiguration>();
        settings.Set("Application.NavrelTag.Adset", """{"a7": "wide"}""");
        settings.Set("Application.NavrelTag.Campaign", """{"c1": {"campaign_method_tag": "video"}}""");
        ZVAppsFlyer.Instance.onConversionDataSuccess("""{"campaign": "c1", "agency": "x"}""");
        // The names were read with the first message, so this change comes too late and a7 stays
        // wide.
        settings.Set("Application.NavrelTag.Adset", """{"a7": "narrow"}""");
        ZVAppsFlyer.Instance.onConversionDataSuccess("""{"campaign": "", "agency": "y", "install_time": "2023-05-01T10:20:30Z"}""");
        ZVAppsFlyer.Instance.onConversionDataSuccess("no JSON");
        // Messages are merged: the empty campaign does not wipe out c1, the new agency replaces
        // the old one, and the text that is no JSON changes nothing.
        Assert.Equal("""{"campaign":"c1","agency":"y","install_time":"2023-05-01T10:20:30Z"}""", host.Store.Get("AppsFlyerConversionData", ""));
        Assert.Equal(("wide", ""), (NavrelTag.GetAdSetValue("a7"), NavrelTag.GetAdSetValue("a8")));
        Assert.Equal(("video", ""), NavrelTag.GetCampaignVaue("c1"));
    }

    [Fact]
    public async Task Faults_that_the_game_survives_are_reported_each_kind_once_and_without_the_players_name()
    {
        // The path of the home folder usually contains the account name, so a report must show it
        // as ~.
        string home = Environment.GetFolderPath(Environment.SpecialFolder.UserProfile);
        var monitor = host.Root.AddChild("life").Add<ExceptionMonitor>();
        host.Timers.Register(0, () => throw new IOException($"No file {home}/a"), isLooped: true);
        // The looped timer throws the same fault in each of three frames, but only one report may
        // come of it.
        for (int frame = 0; frame < 3; frame++)
            Assert.Throws<IOException>(() => host.Step());
        Assert.Equal("IOException: No file ~/a", Condition(Assert.Single(host.Single<ReportLog>().Take())));
        // Without this the timer would throw its IOException in the next Step, ahead of the fault
        // that is expected there.
        host.Timers.CancelAll();
        // Reported from a pool thread, the fault still surfaces in the next Step on the test's own
        // thread.
        await Task.Run(() => host.Report(new InvalidOperationException("elsewhere")), TestContext.Current.CancellationToken);
        Assert.Throws<InvalidOperationException>(() => host.Step());
        Assert.Equal("InvalidOperationException: elsewhere", Condition(Assert.Single(host.Single<ReportLog>().Take())));
        // Switching the monitor off ends the reporting only; Step still throws the fault.
        monitor.Enabled = false;
        host.Report(new ArgumentException("unheard"));
        Assert.Throws<ArgumentException>(() => host.Step());
        Assert.Empty(host.Single<ReportLog>().Take());

        static object Condition(Report report) => Assert.IsType<Dictionary<string, object>>(report.Value)["Condition"];
    }

    [Theory]
    [InlineData("https://example.org/a", true)]
    [InlineData("http://example.org/a", false)]
    [InlineData("file:///bin/sh", false)]
    [InlineData("calculator", false)]
    public void Only_secure_pages_are_opened(string address, bool isOpened)
    {
        var opened = new List<Uri>();
        host.Single<Browser>().Show = opened.Add;
        ZVAppsFlyer.Instance.onOpenStoreLinkGenerated(address);
        Assert.Equal(isOpened ? 1 : 0, opened.Count);
    }

    private sealed class AnalyticsService : IAnalyticsService
    {
        public string AppInstanceId { get; set; } = "";

        /// <summary>
        /// Start hands out this task, so the service stays unready until a test sets the result.
        /// </summary>
        public TaskCompletionSource<bool> Ready { get; } = new();

        public List<string> Events { get; } = [];

        public Task<bool> Start() => Ready.Task;

        public void SetUserId(string id) { }

        public void Log(string eventName, IReadOnlyDictionary<string, string>? fields) => Events.Add(eventName);
    }

    private sealed class AttributionService : IAttributionService
    {
        public string InstallId => "install 8";

        public List<string> Events { get; } = [];

        public void Start(string key, string userId, ZVAppsFlyer listener) { }

        public void Log(string eventName, IReadOnlyDictionary<string, string>? fields) => Events.Add(eventName);
    }

    private sealed class SocialService : ISocialService
    {
        public bool IsBroken { get; init; }

        public List<string> Events { get; } = [];

        /// <summary>
        /// While this is null no amount equals it, so each purchase succeeds.
        /// </summary>
        public decimal? FailsAt { get; set; }

        public List<decimal> Purchases { get; } = [];

        /// <summary>
        /// A broken service throws on the mere question, as a missing library would.
        /// </summary>
        public bool IsInitialized { get => !IsBroken ? field : throw new InvalidOperationException("No library."); private set; }

        public void Start(Action completed)
        {
            IsInitialized = true;
            // Called before Start returns, so purchases that waited are already sent when
            // InitFaceBook comes back.
            completed();
        }

        public void ActivateApp() { }

        public void LogAppEvent(string eventName) => Events.Add(eventName);

        public void LogPurchase(decimal amount, string currency)
        {
            if (amount == FailsAt)
                throw new IOException("No connection.");
            Purchases.Add(amount);
        }
    }
}
