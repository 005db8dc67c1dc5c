/*
 * Checks what is reported when an ad is paid, and the prices and names that go with it. The
 * constructor sets the milestones and a rule for scaled revenue on a host with a Japanese locale.
 * A paid step from the scripted network then spreads through the managers into the ReportLog, and
 * Describe turns each report into a short word to compare. Tests that need another locale or a
 * restart make hosts of their own.
 */
using Lumaret.Analytics;
using Lumaret.Platform;

namespace Lumaret.Tests.Ads;

public sealed class RevenueTests : IDisposable
{
    private readonly HeadlessHost host;

    public RevenueTests()
    {
        host = new HeadlessHost(new HostSetup { Clock = new ManualClock(new(2026, 3, 1, 12, 0, 0, TimeSpan.Zero)) }) { Locale = "ja-JP" };
        var settings = host.Single<RemoteConfiguration>();
        settings.Set("Application.Revenue", """[{"eventName": "five_cents", "revenue": 0.05}, {"eventName": "ten_cents", "revenue": 0.1}]""");
        // Japan falls under tier1, so "doubled" reports 0.125 * 2 = 0.25, as 0.125 is above the
        // threshold of 0.1. The rule "elsewhere" knows only tier2 and must stay silent.
        settings.Set("Application.AdConfig.Revenue_Event.Firebase.Ad_Revenue", """[{"event_name": "doubled", "value": {"tier1": {"scale": 2, "day": 0, "threshold": 0.1}}}, {"event_name": "elsewhere", "value": {"tier2": {}}}]""");
        RevenueManager.Instance.CheckDay();
    }

    public void Dispose() => host.Dispose();

    /// <summary>
    /// The expected text fixes the order of the reports too. One payment of 0.125 passes both
    /// milestones, and the higher is told first. Banners reach no milestone.
    /// </summary>
    [Theory]
    [InlineData(AdFormat.Banner, "banner_revenue=0.125 #doubled=0.25 doubled=0.25 #unknown=0.125 @unknown=0.125 @unknown_10000=0.125 unknown=0.125")]
    [InlineData(AdFormat.Interstitial, "#ZV_Interstitial_Revenue=0.125 @ZV_Interstitial_Revenue=0.125 @ZV_Interstitial_Revenue_10000=0.125 ZV_Interstitial_Revenue=0.125"
        + " interstitial_revenue=0.125 interstitial_revenue_None=0.125 ad_inters_ecpm=0.125 #doubled=0.25 doubled=0.25 interstitial_revenue_google=0.125"
        + " @ten_cents ten_cents @five_cents five_cents sum_adrev=0.125 #ZV_Interstitial_Revenue_Para=125 #ReportAdDisplayed")]
    [InlineData(AdFormat.RewardVideo, "#ZV_Reward_Revenue=0.125 @ZV_Reward_Revenue=0.125 @ZV_Reward_Revenue_10000=0.125 ZV_Reward_Revenue=0.125"
        + " rewardvideo_revenue=0.125 rewardvideo_revenue_classic_revive=0.125 ad_rv_ecpm=0.125 #doubled=0.25 doubled=0.25 @highcpm highcpm"
        + " @ten_cents ten_cents @five_cents five_cents sum_adrev=0.125 #ZV_Reward_Revenue_Para=125")]
    public void All_who_count_hear_of_a_paid_ad(AdFormat format, string expected)
    {
        NativeDataManager.Instance.Init();
        var network = ScriptedAds.StartOn(host);
        // Kept only from here, so that reports from the start are not in the list.
        host.Single<ReportLog>().IsKept = true;
        // 0.125 and its double are exact in binary, so they can be compared as text.
        network.Tell(AdStep.Paid, format, ad: new Ad("default", "F", "Google AdMob", "P", 0.125));
        host.Step();
        Assert.Equal(expected, string.Join(' ', host.Single<ReportLog>().Take().Select(Describe)));
    }

    [Fact]
    public void Milestones_of_a_day_are_told_once_also_after_a_restart_and_begin_anew_on_the_next()
    {
        // Folder and clock outlive the hosts, which makes each new host a restart of the same
        // game.
        using var folder = new TemporaryFolder();
        var clock = new ManualClock(new(2026, 3, 1, 12, 0, 0, TimeSpan.Zero));
        var told = new List<string>();
        // Hours are added up: the runs are at 12:00, at 13:00 and at 9:00 on the next day.
        foreach (double hours in new[] { 0, 1, 20 })
        {
            clock.Advance(TimeSpan.FromHours(hours));
            using var run = new HeadlessHost(new HostSetup { DataFolder = folder.Path, Clock = clock });
            run.Single<ReportLog>().IsKept = true;
            run.Single<RemoteConfiguration>().Set("Application.Revenue", """[{"eventName": "five_cents", "revenue": 0.05}]""");
            RevenueManager.Instance.CheckDay();
            var (ever, today) = ADInfoDataManager.Instance.RecordEcpm("rewarded", 60);
            // Enough to pass the milestone of 0.05 in each run, so only the memory of the day
            // keeps the second run silent.
            RevenueManager.Instance.AddRevenu(0.06m);
            told.Add($"{ever.Count} {today.Count} {run.Single<ReportLog>().Take().Count(static report => report.Name == "five_cents")}");
        }
        // Each entry holds the count ever, the count today and the milestone reports. The third
        // run goes on to 3 ever but begins again with 1 today.
        Assert.Equal(["1 1 2", "2 2 0", "3 1 2"], told); // to both services
    }

    /// <summary>
    /// "eo" is a language without a country. It still gets a price, but that is not stored, so it
    /// does not stick once a country is known.
    /// </summary>
    [Theory]
    [InlineData("ja-JP", 0.3, true)]
    [InlineData("de-DE", 0.18, true)]
    [InlineData("eo", 0.0225, false)] // no country
    public void The_first_days_price_goes_by_the_country_and_stays_once_that_is_known(string locale, double price, bool isKept)
    {
        using var other = new HeadlessHost(new HostSetup()) { Locale = locale };
        Assert.Equal((decimal)price, AdPurchases.GetPriceInterval());
        Assert.Equal(isKept, other.Store.Has("country_tier_price_interval"));
    }

    [Theory]
    [InlineData("AppLovin", "banner", "unit")]
    [InlineData("Verve", "banner", "a/b_Lumaret_our name")]
    [InlineData("Amazon", "BANNER", "slot")]
    [InlineData("Amazon", "inter", "a/b")]
    [InlineData("Other", "inter", "Lumaret/b")]
    public void Each_seller_knows_an_ad_by_a_name_of_its_own(string network, string format, string expected)
    {
        // The placement is "a/b" in each case. One seller gets it with VerveName added, another
        // gets AmazonBanner for banners in any casing and the bare placement otherwise. In the
        // last case the part equal to Path, "a", is replaced.
        foreach (var (name, value) in new[] { ("VerveName", "our name"), ("AmazonBanner", "slot"), ("Path", "a") })
            host.Single<RemoteConfiguration>().Set($"Application.AdConfig.Account.{name}", value);
        Assert.Equal(expected, Statistics.VendorId(new Ad("unit", format, network, "a/b")));
    }

    /// <summary>"#" is a record, "@" goes to the attribution service.</summary>
    private static string Describe(Report report)
    {
        string mark = report.Kind switch { ReportKind.Record => "#", ReportKind.AttributionEvent => "@", _ => "" };
        // The first field found gives the number. Reports without one, such as milestones, are
        // written as the name alone.
        object? value = report.Value switch
        {
            double number => number,
            Dictionary<string, object> fields => fields.GetValueOrDefault("af_revenue") ?? fields.GetValueOrDefault("revenue") ?? fields.GetValueOrDefault("LTAdtypeHighestEcpm"),
            Dictionary<string, string> fields => fields.GetValueOrDefault("af_revenue") ?? fields.GetValueOrDefault("zv_revenue") ?? fields.GetValueOrDefault("value"),
            _ => null,
        };
        // Only the last word of a name is kept, which drops anything written before a space.
        return $"{mark}{report.Name.Split(' ')[^1]}{(value == null ? "" : $"={value}")}";
    }
}
