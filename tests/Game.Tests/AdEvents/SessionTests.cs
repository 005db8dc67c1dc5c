/*
 * Checks what leaving and returning to the game cause: a session's length, the return from an ad,
 * and the device record repeated until it is accepted. The tests call OnSessionEnd and
 * OnSessionStart themselves and move the clock between them, so the expected times can be added up
 * exactly.
 */
using Lumaret.AdEvents;

namespace Lumaret.Tests.AdEvents;

public sealed class SessionTests
{
    /// <param name="expected">From the click to the return; null when the ad did not call the player away.</param>
    [Theory]
    [InlineData(true, 1200, 41_200)]
    [InlineData(true, 2999, 42_999)]
    [InlineData(true, 3000, null)]
    [InlineData(true, 5000, null)]
    [InlineData(false, 1200, 41_200)]
    [InlineData(false, 5000, null)]
    public async Task Who_leaves_soon_after_a_click_comes_back_from_the_ad(bool isManual, int msUntilLeaving, int? expected)
    {
        await using var library = await Library.Open(new AdHelperConfigParam { IsManualMode = isManual });
        await library.Collector.Next("device_event");
        await library.Pass(10_000);
        await library.Tell(AdStep.Clicked, AdFormat.interstitial, Library.Ad(), "ad_click");
        await library.Pass(msUntilLeaving);
        library.Helper.Sessions.OnSessionEnd();
        // The length is in seconds and counts from the start, not from the click: 10 s and 1200 ms
        // give 11.2.
        Assert.Equal(10 + msUntilLeaving / 1000.0, (double)(await library.Collector.Next("session_duration_event"))["event_meta"]!["value"]!);
        await library.Pass(40_000);
        library.Helper.Sessions.OnSessionStart();
        // In manual mode the return may be told up to 500 ms late, but event_time below must still
        // be the moment of the return.
        await library.Pass(isManual ? 500 : 0);
        if (expected == null)
            library.Helper.LogSlotEvent(1, 1); // else it could overtake what is waited for
        var next = await library.Collector.Next();
        // A click at 10000, leaving 1200 later and 40000 away make 41200. Leaving 3000 or more
        // after the click gives no ad_return, and the slot event that comes instead has no
        // duration.
        Assert.Equal(expected, (int?)next["event_meta"]!["duration"]);
        if (expected != null)
            Assert.Equal(("ad_return", Library.Start + 50_000 + msUntilLeaving), ((string?)next["event_name"], (long)next["event_time"]!));
    }

    [Fact]
    public async Task Each_return_tells_of_the_device_until_the_collector_knows_it()
    {
        await using var library = await Library.Open(knowsPlayer: false);
        int status = 500;
        library.Collector.Answer = response =>
        {
            response.StatusCode = status;
            return Task.CompletedTask;
        };
        library.LearnPlayer(); // the first record has waited for that
        for (int session = 0; session < 2; session++)
        {
            await library.Collector.Next("device_event");
            await library.Answered();
            await library.Pass(2000);
            await library.Collector.Next("device_event");
            await library.Answered();
            // Set once both tries have failed and before the return sends the record anew: the
            // first two sessions see 500, the third 200.
            status = session == 0 ? 500 : 200;
            library.Helper.Sessions.OnSessionStart();
        }
        await library.Collector.Next("device_event");
        await library.Answered();
        library.Helper.Sessions.OnSessionStart();
        // A device record would have been sent by now, ahead of the slot event.
        await library.Helper.Worker.Flush();
        library.Helper.LogSlotEvent(1, 1);
        Assert.Equal("slot_event", (string?)(await library.Collector.Next())["event_name"]);
    }
}
