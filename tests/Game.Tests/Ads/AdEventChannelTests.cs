/*
 * Follows the events of AdEventChannel from the game to a collector started by each test. Begin
 * points the channel at the collector, starts it together with a scripted network, and waits for
 * the first device event. After that a test tells network steps, lets the host take a frame, and
 * reads what arrives at the collector. Records are read in the order of their coming, so an
 * unexpected one in between makes a test fail.
 */
using Lumaret.Ads;
using Lumaret.Platform;
using Lumaret.Tests.AdEvents;
using Newtonsoft.Json.Linq;

namespace Lumaret.Tests.Ads;

public sealed class AdEventChannelTests : IDisposable
{
    private static readonly DateTimeOffset Noon = new(2026, 3, 1, 12, 0, 0, TimeSpan.Zero);

    private readonly HeadlessHost host = new(new HostSetup { Clock = new ManualClock(Noon) });

    public void Dispose() => host.Dispose();

    [Fact]
    public async Task The_collector_follows_an_ad_from_the_request_to_the_reward()
    {
        await using var collector = await Collector.Start();
        var network = await Begin(collector);
        // The waterfall holds one failure and one success. The collector gets them as
        // "NoFill#none", which is error and message joined, and as "match".
        var ad = new Ad("default", Network: "Google AdMob", Placement: "p1", Revenue: 0.02) { Waterfall = [new(AdLoadState.Failed, "Unity", Error: AdErrorCode.NoFill, Message: "none"), new(AdLoadState.Loaded, "AdMob")] };
        var request = await Tell(AdStep.Loaded);
        Assert.Equal(["NoFill#none", "match"], request["event_meta"]!["request_list"]!.Select(static asked => (string?)asked["load_result"]));
        Assert.Equal(("UUID", PlatformBridge.getDeviceId(), "RewardedVideo"), ((string?)request["customer_user_id_type"], (string?)request["uuid"], (string?)request["event_meta"]!["placement_name"]));
        Assert.True(RewardVideoAdManager.Instance.ShowReadyAdIfReady(RewardVideoPlayType.classic_revive, null, static () => { }, static () => { }));
        List<JObject> life = [request, await Tell(AdStep.Paid), await Tell(AdStep.Clicked)];
        // The pause after the click stands for a visit to the advertiser: leaving sends the
        // session's duration, and coming back sends ad_return.
        host.Pause(true);
        Assert.Equal("session_duration_event", (string?)(await collector.Next())["event_name"]);
        host.Pause(false);
        host.Run(1);
        life.Add(await collector.Next());
        life.Add(await Tell(AdStep.Rewarded));
        // Told without the local Tell, which would wait for a record. Closing has none of its own,
        // and the next to arrive is the summary of the following request.
        network.Tell(AdStep.Closed, AdFormat.RewardVideo, show: 1, ad: ad);
        host.Step();
        life.Add(await Tell(AdStep.Loaded));
        Assert.Equal(["request_summary", "ad_impression", "ad_click", "ad_return", "ad_reward", "request_summary"], life.Select(static step => (string?)step["event_name"]));
        // Five records share the id of the first request, and the last summary has a new one.
        Assert.Equal([5, 1], life.CountBy(static step => (string)step["request_id"]!).Select(static request => request.Value));

        Task<JObject> Tell(AdStep step)
        {
            host.Run(1);
            if (step == AdStep.Loaded)
                network.Fill(AdFormat.RewardVideo, ad: ad);
            else
                network.Tell(step, AdFormat.RewardVideo, show: 1, ad: ad);
            // What the network tells is handled in a frame, so waiting for the collector before
            // this step would be in vain.
            host.Step();
            return collector.Next();
        }
    }

    [Fact]
    public async Task A_closed_game_still_tells_how_long_it_was_played()
    {
        await using var collector = await Collector.Start();
        await Begin(collector);
        host.Run(12);
        // The test class disposes the host once more afterwards, so a second Dispose has to be
        // harmless.
        host.Dispose();
        Assert.Equal(12, (double)(await collector.Next("session_duration_event"))["event_meta"]!["value"]!, 1);
    }

    [Fact]
    public async Task After_a_no_nothing_is_told_until_the_next_yes()
    {
        await using var collector = await Collector.Start();
        await Begin(collector);
        PlatformBridge.setGranted(false);
        // With consent this pause would send a session_duration_event, as the first test shows.
        // Here the next record is a device_event, so nothing was sent in between.
        host.Pause(true);
        host.Pause(false);
        PlatformBridge.setGranted(true);
        Assert.Equal("device_event", (string?)(await collector.Next())["event_name"]); // with which all begins
    }

    [Fact]
    public async Task Games_in_test_mode_have_a_collector_of_their_own()
    {
        await using var collector = await Collector.Start();
        await using var tests = await Collector.Start();
        host.Single<RemoteConfiguration>().Set("Application.AdEvents.TestMode", "true");
        // Both receivers are set, so the test fails if the channel picks the ordinary one.
        host.Single<RemoteConfiguration>().Set("Application.Receivers.AdEvents", collector.Url);
        var network = await Begin(tests, "AdEventTests");
        network.Fill(AdFormat.RewardVideo);
        host.Step();
        await tests.Next("request_summary");
        Assert.False(collector.HasRecords);
    }

    [Fact]
    public async Task Frames_notice_nothing_of_a_collector_that_has_fallen_silent()
    {
        await using var collector = await Collector.Start();
        var network = await Begin(collector);
        var silence = new TaskCompletionSource();
        // From here on the collector takes requests but leaves them without an answer.
        collector.Answer = _ => silence.Task;
        for (int i = 0; i < 30; i++)
            network.Fill(AdFormat.RewardVideo);
        host.Run(1);
        // Once a record has arrived, the sender is waiting for its answer while the frames are
        // measured.
        await collector.Next();
        // The count belongs to the current thread, so no await may come between the two readings.
        long before = GC.GetAllocatedBytesForCurrentThread();
        host.Run(1);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
        silence.SetResult();
    }

    private async Task<ScriptedAds> Begin(Collector collector, string receiver = "AdEvents")
    {
        // The address has to be set before Init, and the device event is taken out of the way so
        // that a test reads only what follows.
        host.Single<RemoteConfiguration>().Set($"Application.Receivers.{receiver}", collector.Url);
        AdEventChannel.Init();
        var network = ScriptedAds.StartOn(host);
        await collector.Next("device_event");
        return network;
    }
}
