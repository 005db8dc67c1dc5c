/*
 * Checks how records are posted: the second try after a refusal, the reading of answers, and the
 * waiting until the player is known. The collector's Answer decides each reply, and the manual
 * clock decides when a second try is due. Where nothing should come, a later slot event serves as
 * a marker: if it is the next to arrive, nothing came before it.
 */
using Lumaret.AdEvents;

namespace Lumaret.Tests.AdEvents;

public sealed class UploadTests
{
    /// <summary>
    /// Only 200 counts as taken: 204 leads to a second try although HTTP calls it a success, and
    /// 302 is not followed.
    /// </summary>
    [Theory]
    [InlineData(500)]
    [InlineData(204)]
    [InlineData(302)]
    public async Task A_record_that_is_not_taken_is_posted_once_more_after_two_seconds(int status)
    {
        await using var library = await Library.Open(new AdHelperConfigParam { IvtEnable = false }); // the answers below are none to questions
        await library.Collector.Next("device_event");
        library.Collector.Answer = response =>
        {
            (response.StatusCode, response.Headers.Location) = (status, "/elsewhere"); // who would follow that comes with empty hands
            return Task.CompletedTask;
        };
        library.Helper.LogSlotEvent(1, 1);
        // The raw bytes are kept because the second try must repeat the body exactly.
        byte[] first = await library.Collector.NextBytes();
        await library.Answered(2); // and the first record
        // One ms short of two seconds: event 2 arrives next, so the second try has not left yet.
        await library.Pass(1999);
        library.Helper.LogSlotEvent(2, 2);
        Assert.Equal(2, (int)(await library.Collector.Next())["event_meta"]!["slot_id"]!);
        await library.Pass(1);
        Assert.Equal(first, await library.Collector.NextBytes());
        await library.Answered(2);
        await library.Pass(10_000);
        Assert.Equal(2, (int)(await library.Collector.Next())["event_meta"]!["slot_id"]!); // the other's second try, and no third of the first
    }

    [Theory]
    [InlineData("text/plain; charset=utf8", 200)] // which is no name that .NET knows
    [InlineData("endless", 0)]
    public async Task An_answer_is_read_whatever_it_calls_itself_and_up_to_a_limit(string type, int status)
    {
        await using var library = await Library.Open(new AdHelperConfigParam { IvtEnable = false });
        library.Collector.Answer = async response =>
        {
            response.ContentType = type;
            // Writes until the request is aborted, so the test ends only if the reader gives up by
            // itself. That shows as status 0.
            while (type == "endless")
                await response.Body.WriteAsync(new byte[65536], response.HttpContext.RequestAborted);
            await response.Body.WriteAsync("taken"u8.ToArray());
        };
        library.Helper.LogSlotEvent(1, 1);
        Assert.Contains(status == 200 ? "200: taken" : "0: ", await library.Noted($"answered with {status}"));
    }

    [Fact]
    public async Task Until_the_player_is_known_the_newest_records_wait_and_leave_in_order()
    {
        await using var library = await Library.Open(new AdHelperConfigParam { IvtEnable = false }, knowsPlayer: false);
        var silence = new TaskCompletionSource();
        int taken = 0;
        // The first reply is held back, which leaves a single connection for the rest.
        library.Collector.Answer = _ => Interlocked.Increment(ref taken) == 1 ? silence.Task : Task.CompletedTask; // with one connection busy no record overtakes another on the other
        for (int i = 0; i < 600; i++)
            library.Helper.LogSlotEvent(i + 1, 0);
        // This id alone does not release the records; they also need the one that SetCuid brings.
        library.Helper.Device.SetGaid("");
        // Changed after the events were logged, yet each record must say "web": device values are
        // filled in when a record leaves.
        library.Helper.Device.Values = new DeviceValues { Media = "web" };
        await library.Helper.Worker.Flush();
        Assert.False(library.Collector.HasRecords);
        library.Helper.Device.SetCuid("player", "UUID");
        var slots = new List<int>();
        while (slots.Count < 500)
        {
            var record = await library.Collector.Next();
            Assert.Equal(("player", "web", Library.Start), ((string?)record["uuid"], (string?)record["media"], (long)record["event_time"]!));
            slots.Add((int)record["event_meta"]!["slot_id"]!);
        }
        // Of 600 events the newest 500 stay, 101 to 600. The first two may arrive in either order,
        // on two connections; the others must be in order.
        Assert.Equal(Enumerable.Range(101, 500), [.. slots[..2].Order(), .. slots[2..]]);
        // Lets the held request finish before the library is disposed.
        silence.SetResult();
    }
}
