/*
 * Holds the JSON records that reach the collector against the expected ones. Apart from one test
 * that writes a bare GEvent with EventV1, the tests open a Library, report steps of an ad or other
 * events to its helper, and read what the Collector receives. Time moves by the Library's manual
 * clock, so times and durations are exact numbers. Several tests follow request_id, which ties the
 * steps of one ad together, and buildFrom, which names the step that opened the request. Same
 * compares texts, so a changed order of fields fails just as a changed value does.
 */
using Lumaret.AdEvents;
using Newtonsoft.Json.Linq;

namespace Lumaret.Tests.AdEvents;

public sealed class RecordTests
{
    /// <summary>
    /// AmazonSlotIds is keyed by ad unit, and "unit" is the one that Library.Ad fills in, so Amazon
    /// finds "slot" here. Unity's game id is not configured: it comes with the network's own
    /// answer, as "g6" does below.
    /// </summary>
    private static readonly AdHelperConfigParam Accounts = new() { VerveAppName = "verve app", MintegralAppId = "m8", AmazonSlotIds = new Dictionary<string, string> { ["unit"] = "slot" } };

    [Fact]
    public async Task The_first_record_tells_of_player_and_device_alone()
    {
        await using var library = await Library.Open();
        // The clock stands at noon with an offset of -5 hours: 17:00 UTC gives event_time
        // 1772384400000, and -5 * 3600 gives time_zone -18000, in seconds. No ad is involved, so
        // extra lacks the user levels and IsManualMode.
        Same("""
            {"gdpr_status": "0", "event_name": "device_event", "event_type": 7, "event_time": 1772384400000, "time_zone": -18000, "uuid": "player", "customer_user_id": "player",
             "customer_user_id_type": "UUID", "app_bundle": "Game & Co", "app_version_name": "1.2.3", "platform": "linux", "sdk_version": "1.4.9", "apiv": 3,
             "event_meta": {"extra": {"IsDbData": "false"}}}
            """, await library.Collector.Next());
    }

    /// <summary>
    /// A zero event_type must not be taken for a missing one, and event_meta stays as an empty
    /// object, so both are in the record even when nothing was set.
    /// </summary>
    [Fact]
    public void What_holds_nothing_is_left_out_but_for_type_and_meta() =>
        Same("""{"event_type": 0, "event_meta": {}}""", CollectorForm.Read(EventV1.Write(new GEvent { EventType = 0 })));

    [Fact]
    public async Task A_load_tells_what_each_network_has_answered()
    {
        await using var library = await Library.Open(Accounts);
        // One answer for each load state, and request_list must keep their order. A failure joins
        // code and message with "#", a loaded one gives "match", and one never tried gives
        // "unload" and has no duration.
        NetworkResponse[] waterfall =
        [
            new(LoadState.Failed, "Amazon", "9.1", "pa", "", 250, "NoFill", "nothing here"),
            new(LoadState.Loaded, "Unity Ads", "4.0", "pu", "g6", 90, "", ""),
            new(LoadState.NotAttempted, "Verve Group", "", "pv", "", 0, "", ""),
        ];
        // Revenue is per impression and ecpm per thousand: 0.0125 * 1000 = 12.5. The Unity entry
        // repeats it because it is the network that the ad names; the other entries have no ecpm.
        var loaded = await library.Tell(AdStep.Loaded, AdFormat.rewardedvideo, Library.Ad(revenue: 0.0125, network: "Unity Ads", waterfall: waterfall), "request_summary");
        Assert.Equal(0, (int)loaded["event_type"]!);
        Same("""
            {"ad_format": "rewardedvideo", "ecpm": 12.5, "placement_name": "RewardedVideo", "placement_tagid": "unit", "request_list": [
              {"vendor": "amazon", "ad_format": "rewardedvideo", "id": "slot", "duration": 250, "load_result": "NoFill#nothing here", "vendor_result_code": "NoFill",
               "vendor_result_msg": "nothing here", "adapter_version": "9.1", "extra": {"amazon_slot_uuid": "slot"}},
              {"vendor": "unity", "ad_format": "rewardedvideo", "id": "pu", "ecpm": 12.5, "duration": 90, "load_result": "match", "adapter_version": "4.0", "extra": {"unity_game_id": "g6"}},
              {"vendor": "pubnative", "ad_format": "rewardedvideo", "id": "pv", "load_result": "unload", "extra": {"verve_app_name": "verve app"}}],
             "extra": {"IsManualMode": "True", "UserLevel": "0", "ServerUserLevel": "-1", "buildFrom": "load", "IsDbData": "false"}}
            """, loaded["event_meta"]!);

        // The slice drops the Verve answer. A failed load has ecpm -1 and neither placement_name
        // nor buildFrom, and Amazon goes by its own "pa" as id, where the successful load put the
        // configured slot.
        var failed = await library.Tell(AdStep.LoadFailed, AdFormat.banner, Library.Ad(waterfall: waterfall[..2]), "request_summary");
        Same("""
            {"ad_format": "banner", "ecpm": -1.0, "placement_tagid": "unit", "request_list": [
              {"vendor": "amazon", "ad_format": "banner", "id": "pa", "duration": 250, "load_result": "NoFill#nothing here", "vendor_result_code": "NoFill",
               "vendor_result_msg": "nothing here", "adapter_version": "9.1", "extra": {"amazon_slot_uuid": "slot"}},
              {"vendor": "unity", "ad_format": "banner", "id": "pu", "duration": 90, "load_result": "match", "adapter_version": "4.0", "extra": {"unity_game_id": "g6"}}],
             "extra": {"IsManualMode": "True", "UserLevel": "0", "ServerUserLevel": "-1", "IsDbData": "false"}}
            """, failed["event_meta"]!);
        // Both loads carry the ad id "a1", yet a load opens a request of its own.
        Assert.NotEqual((string?)loaded["request_id"], (string?)failed["request_id"]);
    }

    /// <summary>Each step comes a second after the one before.</summary>
    [Theory]
    [InlineData("Loaded Displayed Clicked Rewarded", "ad_impression 0, ad_click 1000, ad_reward 2000 finished", "load")]
    [InlineData("Loaded Displayed Rewarded Clicked", "ad_impression 0, ad_reward 1000 finished, ad_click 2000 finished", "load")]
    [InlineData("Loaded Clicked Displayed", "ad_click -1, ad_impression -1", "load")] // it counts as displayed once it is paid, which may take a while
    [InlineData("Displayed Clicked", "ad_impression 0, ad_click 1000", "imp")] // nobody has told of its load
    [InlineData("Clicked", "ad_click -1", "click")]
    [InlineData("Rewarded Closed Displayed", "ad_reward -1 finished, ad_impression 0", "reward imp")]
    public async Task An_ad_keeps_one_request_from_its_first_step_to_its_close(string steps, string expected, string origins)
    {
        await using var library = await Library.Open();
        // Durations count from the display: with steps a second apart, a click right after it
        // tells 1000 and a reward after that 2000. Without a display before it, a click or reward
        // tells -1.
        List<string> told = [], requests = [], from = [];
        foreach (string step in steps.Split(' '))
        {
            library.Helper.Ads.Report(Enum.Parse<AdStep>(step), AdFormat.rewardedvideo, Library.Ad(), eventTime: 0);
            // A close is not awaited as a record, but it ends the request: in "Rewarded Closed
            // Displayed" the display opens a second one, with buildFrom "imp" instead of "reward".
            if (step != "Closed")
            {
                var record = await library.Collector.Next(step switch { "Loaded" => "request_summary", "Displayed" => "ad_impression", "Clicked" => "ad_click", _ => "ad_reward" });
                var meta = record["event_meta"]!;
                // A missing duration reads as 0 here, so the expected text does not tell the two
                // apart. The load is left out because it has no place in that text.
                if (step != "Loaded")
                    told.Add($"{record["event_name"]} {(long?)meta["duration"] ?? 0}{(meta["ad_finish"] != null ? " finished" : "")}");
                requests.Add((string)record["request_id"]!);
                from.Add((string)meta["extra"]!["buildFrom"]!);
            }
            // Time passes after a close too, and the flush lets the worker finish a step before
            // the next is reported.
            await library.Pass(1000);
        }
        Assert.Equal((expected, origins), (string.Join(", ", told), string.Join(' ', from.Distinct())));
        // Each word in origins stands for one request, since later steps repeat the buildFrom of
        // the step that opened it. "load" therefore demands one id for the whole row, "reward imp"
        // two.
        Assert.Equal(origins.Split(' ').Length, requests.Distinct().Count());
        Assert.All(requests, static id => Assert.Matches("^[0-9a-f]{32}$", id));
    }

    /// <summary>
    /// AppLovin is identified by the ad unit and Amazon by the configured slot, the others by the
    /// placement "p7". A name without a special case, such as "Somebody", is just put in lower
    /// case.
    /// </summary>
    [Theory]
    [InlineData("Google AdMob", "admob", "p7", "")]
    [InlineData("AppLovin Exchange", "applovin", "unit", "")]
    [InlineData("Google Ad Manager", "dfp", "p7", "")]
    [InlineData("DT Exchange", "inneractive", "p7", "")]
    [InlineData("Liftoff Monetize", "vungle", "p7", "")]
    [InlineData("Mintegral", "mintegral", "p7", "\"mintegral_app_id\":\"m8\",")]
    [InlineData("Verve", "pubnative", "p7", "\"verve_app_name\":\"verve app\",")]
    [InlineData("Unity", "unity", "p7", "\"unity_game_id\":\"\",")]
    [InlineData("Amazon", "amazon", "slot", "\"amazon_slot_uuid\":\"slot\",")]
    [InlineData("Somebody", "somebody", "p7", "")]
    public async Task Networks_go_by_the_names_that_the_collector_knows(string network, string vendor, string id, string account)
    {
        await using var library = await Library.Open(Accounts);
        // No load came before, so the paid step opens the request itself and buildFrom is "imp".
        // The clock stands still, which makes start_time and end_time equal.
        var shown = await library.Tell(AdStep.Paid, AdFormat.banner, Library.Ad(network: network), "ad_impression");
        // The account text brings its own trailing comma, so that an empty one still leaves valid
        // JSON. It must stay between customChanceName and buildFrom, as the order is compared.
        Same($$"""
            {"ad_format": "banner", "vendor": "{{vendor}}", "id": "{{id}}", "start_time": 1772384400000, "end_time": 1772384400000, "placement_name": "RewardedVideo", "placement_tagid": "unit",
             "extra": {"customChanceName": "", {{account}} "buildFrom": "imp", "IsManualMode": "True", "UserLevel": "0", "ServerUserLevel": "-1", "IsDbData": "false"}
            }
            """, shown["event_meta"]!);
    }

    [Fact]
    public async Task An_ad_is_known_by_its_id_or_by_what_it_is_and_only_the_newest_are()
    {
        await using var library = await Library.Open();
        var requests = new List<string>();
        // One load more than is remembered: of a0 to a20 the last twenty stay. Each gets its own
        // revenue, so that an ad without an id can still be told from the others.
        for (int i = 0; i < 21; i++)
            requests.Add(await Request(AdStep.Loaded, Library.Ad($"a{i}", revenue: i)));
        // The id decides even though the revenue is now 99 instead of 5.
        Assert.Equal(requests[5], await Request(AdStep.Paid, Library.Ad("a5", revenue: 99)));
        // Without an id the other values must match, and revenue 6 fits a6 alone.
        Assert.Equal(requests[6], await Request(AdStep.Paid, Library.Ad("", revenue: 6)));
        Assert.Equal(requests[1], await Request(AdStep.Clicked, Library.Ad("a1")));
        // a0 is the oldest of the 21 and forgotten, so its click gets a new request id, while a1
        // just above was still known.
        Assert.DoesNotContain(await Request(AdStep.Clicked, Library.Ad("a0")), requests);

        // Reports the step and gives the request_id of the record that it causes; the record's
        // name depends on the step.
        async Task<string> Request(AdStep step, AdInfo ad) =>
            (string)(await library.Tell(step, AdFormat.banner, ad, step == AdStep.Loaded ? "request_summary" : step == AdStep.Paid ? "ad_impression" : "ad_click"))["request_id"]!;
    }

    [Fact]
    public async Task A_moment_for_an_ad_is_told_by_the_later_ads_of_its_place()
    {
        await using var library = await Library.Open();
        // Both moments name the placement and unit that Library.Ad uses. The second replaces the
        // first, so the click below must tell "rwd_replay".
        library.Helper.LogAdChance(AdChance.int_levelstart, "first", "RewardedVideo", "unit", AdFormat.rewardedvideo);
        library.Helper.LogAdChance(AdChance.rwd_replay, "second", "RewardedVideo", "unit", AdFormat.rewardedvideo);
        Assert.Equal(1, (int)(await library.Collector.Next("ad_chance"))["event_type"]!);
        var meta = (await library.Tell(AdStep.Clicked, AdFormat.rewardedvideo, Library.Ad(), "ad_click"))["event_meta"]!;
        Assert.Equal(("rwd_replay", "second"), ((string?)meta["ad_chance_name"], (string?)meta["extra"]!["customChanceName"]));
        // 0.5 has an exact float form, so it is written without stray digits. A slot event
        // concerns no ad, and its extra has no user levels.
        library.Helper.LogSlotEvent(3, 0.5f);
        Same("""{"slot_id": 3, "value": 0.5, "extra": {"IsDbData": "false"}}""", (await library.Collector.Next("slot_event"))["event_meta"]!);
    }

    [Fact]
    public async Task While_it_is_tried_out_all_that_is_known_of_an_ad_is_told_and_noted()
    {
        await using var library = await Library.Open(new AdHelperConfigParam { IsTestModeEnabled = true });
        var extra = (await library.Tell(AdStep.Clicked, AdFormat.rewardedvideo, Library.Ad(revenue: 0.5), "ad_click"))["event_meta"]!["extra"]!;
        // The values follow the order of AdInfo's arguments from the unit on; the ad id "a1" is
        // not among them. Revenue must be written with a point, as "0.5".
        Assert.Equal(["unit", "REWARDED", "", "p7", "RewardedVideo", "c5", "0.5", "exact", "0"], extra.Cast<JProperty>().Where(static e => e.Name.StartsWith("adInfo.")).Select(static e => (string?)e.Value));
        // "c5" occurs in the ad's details alone, so finding it shows that the note carries them
        // too.
        Assert.Contains("c5", await library.Noted("ad_click"));
    }

    /// <summary>Down to the order of the fields.</summary>
    private static void Same(string expected, JToken record) => Assert.Equal(JToken.Parse(expected).ToString(), record.ToString());
}
