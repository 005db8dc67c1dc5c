/*
 * Checks the records about the device and its ads as a receiver gets them. Receive starts a local
 * server, points the settings to it, triggers the sending and steps the host until the request has
 * come, then decrypts the body. The tests compare the resulting JSON with Same, which also notices
 * a changed order of members. Clock and locale are fixed, so times and region can be written out
 * in the expected text.
 */
using Lumaret.Analytics;
using Lumaret.Platform;
using Lumaret.Tests.Network;
using Newtonsoft.Json.Linq;

namespace Lumaret.Tests.Analytics;

public sealed class RoasTests : IDisposable
{
    /// <summary>
    /// Receive hands it to the sender through the settings and decrypts with it, so both sides use
    /// the same key.
    /// </summary>
    private const string Key = "0123456789abcdef";

    /// <summary>
    /// Noon at an offset of 5.5 hours is 06:30 UTC, which sales_time gives in milliseconds. The
    /// locale supplies the language "de" and the region "AT".
    /// </summary>
    private readonly HeadlessHost host = new(new HostSetup { Clock = new ManualClock(new(2026, 3, 1, 12, 0, 0, TimeSpan.FromHours(5.5))) }) { Locale = "de-AT" };

    public void Dispose() => host.Dispose();

    [Fact]
    public async Task The_device_is_told_in_the_receivers_words()
    {
        NativeDataManager.Instance.Init();
        // Read from the bridge at run time, as the record repeats the id in several members.
        string id = PlatformBridge.getDeviceId();
        var record = await Receive("/phoenix", RoasHttpManager.SendRoasDeviceInfo);
        foreach (string name in new[] { "variety_localname", "variety_code", "variety_version", "sales_platform" }) // differ from build to build
            record.Remove(name);
        Same($$"""
            {"sales_time": 1772346600000, "origin_time": 18000, "is_allergic": "True", "spring": "", "autumn": "", "winter": "", "variety_id": "", "season_id": "", "allseason": "{{id}}",
             "season_uid": "{{id}}", "season_utype": "UUID", "season": "{{id}}", "season_info": "UUID", "variety_name": "Lumaret", "size": "960x540", "region": "AT", "region_source": "setting",
             "sales_media": "Phone", "sales_lang": "de", "report_version": 1}
            """, record);
    }

    [Fact]
    public async Task An_ad_is_told_with_what_it_earns()
    {
        // The revenue is reported a thousandfold, 0.0125 as 12.5, and the network under the
        // receiver's own name for it.
        var ad = new Ad("b1", Network: "Google AdX", Placement: "p1", Revenue: 0.0125);
        // The duration of -1 leaves no member in the details.
        var record = await Receive("/dragon", () => RoasHttpManager.SendRoasEventInfo(RoasEvent.ad_impression, AdFormat.Banner, "r1", ad, "", default, durationMs: -1));
        Assert.Equal(("ad_impression", 2, "r1", "Banner", "b1"),
            ((string?)record["apple_variety"], (int?)record["variety_type"], (string?)record["gala_id"], (string?)record["hue_name"], (string?)record["year_tid"]));
        Same("""{"apple_name": "bottom", "color": "banner", "retailer": "dfp", "product_id": "p1", "retail_price": 12.5}""", record["variety_details"]!);
    }

    [Fact]
    public async Task A_search_is_told_with_all_who_were_asked()
    {
        // One entry for each state. The failed one reports its error and message joined by "#",
        // the loaded one takes the ad's unit and price, and the one that was not attempted is
        // "unload". Only the first has a latency, so only it gets peddle_time.
        var ad = new Ad("v1", Network: "AppLovin", Revenue: 0.5)
        {
            Waterfall = [new(AdLoadState.Failed, "Verve", Error: AdErrorCode.NoFill, Message: "none", LatencyMs: 30), new(AdLoadState.Loaded, "AppLovin", "1.2"), new(AdLoadState.NotAttempted, "Amazon")],
        };
        Same("""
            {"apple_name": "classic_box", "color": "rewardedvideo", "retail_price": 500.0, "apple_list": [
              {"retailer": "pubnative", "color": "rewardedvideo", "product_id": "", "peddle_time": 30, "sold_result": "NoFill#none", "apple_rc": "NoFill", "apple_rm": "none", "apple_version": ""},
              {"retailer": "applovin", "color": "rewardedvideo", "product_id": "v1", "retail_price": 500.0, "sold_result": "match", "apple_rc": "no error code", "apple_rm": "no message", "apple_version": "1.2"},
              {"retailer": "amazon", "color": "rewardedvideo", "product_id": "", "sold_result": "unload", "apple_rc": "no error code", "apple_rm": "no message", "apple_version": ""}]}
            """, await Search(ad));
        // A search that found no ad is still reported, with an empty list and without a price.
        Same("""{"apple_name": "classic_box", "color": "rewardedvideo", "apple_list": []}""", await Search(null));

        async Task<JToken> Search(Ad? found) =>
            (await Receive("/dragon", () => RoasHttpManager.SendRoasEventInfo(RoasEvent.request_summary, AdFormat.RewardVideo, "r2", found, "v1", RewardVideoPlayType.classic_box)))["variety_details"]!;
    }

    /// <summary>Down to the order of the members.</summary>
    private static void Same(string expected, JToken record) => Assert.Equal(JToken.Parse(expected).ToString(), record.ToString());

    private async Task<JObject> Receive(string path, Action send)
    {
        // Continuations run asynchronously so that the waiting test does not go on inside the
        // server's request handler.
        var came = new TaskCompletionSource<(string Address, string Group, string Body)>(TaskCreationOptions.RunContinuationsAsynchronously);
        await using var server = await TestServer.Start(async context =>
            came.SetResult((context.Request.Path, context.Request.Headers["group"]!, await new StreamReader(context.Request.Body).ReadToEndAsync())));
        var settings = host.Single<RemoteConfiguration>();
        settings.Set("Application.Receivers.AdReturns", server.Url);
        settings.Set("Application.AdReturns.Key", Key);
        settings.Set("Application.AdReturns.Group", "puzzles");
        // Address, key, group and consent are all set before the sending starts.
        host.Single<Consent>().Answer = true;
        send();
        // Awaiting the request directly would stop the frames, and with them the sending. The
        // steps of 0 seconds let no game time pass, and the token ends the wait if the test is
        // cancelled.
        while (!came.Task.IsCompleted)
        {
            host.Step(0); // what is written on another thread is sent in a frame
            await Task.Delay(1, TestContext.Current.CancellationToken);
        }
        var (address, group, body) = await came.Task;
        Assert.Equal((path, "puzzles"), (address, group));
        return JObject.Parse(AESUtil.Decrypt(body, Key));
    }
}
