/*
 * Exercises the channel that sends event records, from the bridge call to the form a receiver
 * gets. Each test has its own headless host with a clock set by hand and a ReportReceiver, whose
 * Answer decides when and how a request is answered and whose Next awaits what has arrived. By
 * holding back answers, tests make records wait and then see which are sent, dropped or kept.
 */
using System.Net;
using Lumaret.Platform;
using Newtonsoft.Json.Linq;

namespace Lumaret.Tests.Platform;

public sealed class EventChannelTests : IDisposable
{
    /// <summary>
    /// Noon at five hours behind UTC is 17:00 UTC; the time fields checked below rest on this
    /// moment and offset.
    /// </summary>
    private readonly HeadlessHost host = new(new HostSetup { Clock = new ManualClock(new(2026, 7, 1, 12, 0, 0, TimeSpan.FromHours(-5))) });
    private readonly ReportReceiver receiver;

    public EventChannelTests() => receiver = new ReportReceiver(host);

    public void Dispose() => host.Dispose();

    /// <summary>
    /// The expected text pins the encoding as well: !*() stay as they are, while the apostrophe
    /// becomes %27, the tilde %7E, the space a plus sign and é its two UTF-8 bytes.
    /// </summary>
    [Fact]
    public void The_signature_is_that_of_the_content_before_it_is_encoded() => Assert.Equal(
        "sig_kv=A1234567&signature=88b4fc294ca79168da751055e5903cd25c78227f0bc4f7748f0027b95e8464ab"
        + "&content=%7B%22data%22%3A%5B%7B%22h5Action%22%3A%22A!*()%27%7E+%C3%A9%22%7D%5D%7D&cten=p",
        EventChannel.Form("""{"data":[{"h5Action":"A!*()'~ é"}]}""", "A1234567", "0123456789abcdef0123456789abcdef"));

    /// <summary>
    /// The yes itself makes the record. Its event_id is 0, so the unasked and the refused event
    /// have not used up a number either.
    /// </summary>
    [Fact]
    public async Task The_first_record_tells_of_the_players_yes()
    {
        PlatformBridge.logESEvent("unasked");
        PlatformBridge.setGranted(false);
        PlatformBridge.logESEvent("refused");
        PlatformBridge.setGranted(true);
        var record = await receiver.Next();
        Assert.Equal(("Current_Session_Consent", "True", 0), ((string?)record["h5Action"], (string?)record["device"]!["gdpr_status"], (int?)record["event_id"]));
        Assert.Equal("""{"ConsentValue":"True"}""", record["h5Para"]!.ToString(Newtonsoft.Json.Formatting.None));
    }

    [Fact]
    public async Task What_waits_is_not_sent_after_a_no()
    {
        host.Single<Consent>().Answer = true;
        var silence = new TaskCompletionSource<HttpStatusCode>();
        // With no answer coming, two requests stay under way and the third record has to wait; it
        // is the one that the no must discard.
        receiver.Answer = () => silence.Task;
        foreach (string name in new[] { "first", "second", "waiting" })
            PlatformBridge.logESEvent(name);
        await receiver.Next(2);
        PlatformBridge.setGranted(false);
        silence.SetResult(HttpStatusCode.OK);
        PlatformBridge.setGranted(true);
        PlatformBridge.logESEvent("later");
        Assert.Equal(["Current_Session_Consent", "later"], await receiver.Next(2));
    }

    [Fact]
    public async Task A_record_is_written_down_before_the_call_returns()
    {
        host.Single<Consent>().Answer = true;
        List<int> moves = [1, 2];
        PlatformBridge.logESEvent("Board", new() { ["Moves"] = moves, ["Share"] = 0.1f });
        // The list changes after the call, yet the record must still say [1,2]: its content is
        // fixed when it is logged, not when it is sent.
        moves.Add(3);
        PlatformBridge.logESEvent("Plain");
        // Two requests can be under way at once and arrive in either order, so they are sorted by
        // event_id first.
        var records = new[] { await receiver.Next(), await receiver.Next() }.OrderBy(static r => (int?)r["event_id"]).ToArray();
        Assert.Equal([0, 1], records.Select(static r => (int?)r["event_id"]));
        // The float must be written as 0.1, not as the longer number that widening it to a double
        // would give.
        Assert.Equal("""{"Moves":[1,2],"Share":0.1}""", records[0]["h5Para"]!.ToString(Newtonsoft.Json.Formatting.None));
        Assert.False(records[1].ContainsKey("h5Para"));
    }

    [Fact]
    public async Task A_record_says_where_and_when_it_was_made_and_by_whom()
    {
        ZVAppsFlyer.Instance.onConversionDataSuccess("""{"media_source": "web", "af_adset": 7}""");
        NativeDataManager.Instance.Init();
        host.Single<Consent>().Answer = true;
        PlatformBridge.logESEvent("Here");
        var (device, user) = ((await receiver.Next()) is var record ? record["device"]! : null!, record["user"]!);
        // The offset appears in hours and in seconds, -5 * 3600 = -18000, and the timestamp in
        // milliseconds since 1970 in UTC.
        Assert.Equal(("-5", -18000, 1782925200000), ((string?)device["time-zone"], (int)device["time_gap"]!, (long)device["timestamp"]!));
        Assert.Equal(("web", "7", "", "unlimited", -1), ((string?)user["media_source"], (string?)user["adset"], (string?)user["agency"], (string?)user["journey_mode"], (int)user["JourneyTotalPassEvent"]!));
        string id = PlatformBridge.getDeviceId();
        // Searches the whole record, so the device id turning up under any further member fails
        // the test.
        Assert.Equal(["user_id", "customer_user_id"], record.Descendants().OfType<JProperty>().Where(member => (string?)(member.Value as JValue) == id).Select(static member => member.Name));
    }

    [Fact]
    public async Task A_receiver_that_falls_silent_costs_no_more_than_the_oldest_records()
    {
        host.Single<Consent>().Answer = true;
        var silence = new TaskCompletionSource<HttpStatusCode>();
        receiver.Answer = () => silence.Task;
        PlatformBridge.logESEvent("first");
        PlatformBridge.logESEvent("second");
        await receiver.Next(2);
        for (int i = 0; i < 250; i++)
            PlatformBridge.logESEvent($"{i}");
        // Two records are under way and 250 more follow; the queue keeps 200, so 0 to 49 give way
        // to 50 to 249.
        Assert.Equal(200, host.Single<EventChannel>().Waiting);
        // Must be set before the silence ends, or the waiting records would be held by the same
        // task. The two that get the error do not come back among the next 200.
        receiver.Answer = static () => Task.FromResult(HttpStatusCode.OK);
        silence.SetResult(HttpStatusCode.InternalServerError);
        Assert.Equal(Enumerable.Range(50, 200).Select(static i => $"{i}"), await receiver.Next(200));
    }
}
