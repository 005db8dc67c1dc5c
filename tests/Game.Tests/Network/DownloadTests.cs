/*
 * Checks that a file download ends with the right bytes or leaves the old file as it was, whatever
 * state the disk is in. The first test puts every entry of States before a server with one bad
 * habit and then before a good one, which must mend it. The second follows one file through a cut,
 * a continuation and a repeat, and compares the ranges asked for. Answer plays the server: it
 * reads the Range header and misbehaves according to its mood.
 */
using System.Collections.Concurrent;
using Lumaret.Network;
using Microsoft.AspNetCore.Http;

namespace Lumaret.Tests.Network;

/// <summary>Whatever an earlier download has left on the disk, and whatever the server does.</summary>
public sealed class DownloadTests : IDisposable
{
    /// <summary>
    /// Marks that the server sends as ETag and that the client keeps in the .info file; by them it
    /// can tell whether an unfinished part belongs to the file now offered.
    /// </summary>
    private const string OldMark = "\"old\"", NewMark = "\"new\"";
    /// <summary>
    /// Half of a file: Bytes makes 2 * 150,000 = 300,000 bytes.
    /// </summary>
    private const int Part = 150_000;

    /// <summary>
    /// Both have the same length, so only the mark or the content tells them apart. They must stand
    /// before States, as static fields are initialised in the order of the text and States would
    /// otherwise slice null.
    /// </summary>
    private static readonly byte[] Old = Bytes(1), New = Bytes(2);

    // The finished file, what has come of the next one, and the mark beside them.
    private static readonly (byte[]? File, byte[]? Unfinished, string? Mark)[] States =
    [
        (null, null, null),
        (null, New[..Part], NewMark),
        (null, New, NewMark), // only the move is missing
        (null, [.. New, 1, 2, 3], NewMark),
        (null, Old[..Part], OldMark),
        (null, Old[..Part], null),
        (null, null, NewMark),
        ([], null, NewMark),
        (New, null, NewMark),
        (Old, null, OldMark),
        (Old, null, null),
        (Old, [], null),
        (Old, New[..Part], NewMark),
        (Old, Old[..Part], OldMark),
    ];

    private readonly HeadlessHost host = TestHost.Create();
    private readonly TemporaryFolder folder = new();
    /// <summary>
    /// The Range headers in the order in which they reached a server.
    /// </summary>
    private readonly ConcurrentQueue<string> ranges = [];

    /// <summary>A connection is not cut before.</summary>
    private Task untilCut = Task.CompletedTask;

    public void Dispose()
    {
        folder.Dispose();
        host.Dispose();
    }

    [Theory]
    [InlineData("resumes", 200)]
    [InlineData("sends all", 200)]
    [InlineData("refuses", 416)]
    [InlineData("is broken", 500)]
    [InlineData("cuts", 10005)]
    [InlineData("falls silent", 10008)]
    [InlineData("is cancelled", 10000)]
    [InlineData("sends nothing", -1)]
    public async Task A_file_is_right_or_the_old_one_untouched_and_the_next_download_mends_it(string server, int code)
    {
        await using var moody = await TestServer.Start(context => Answer(context, server));
        await using var good = await TestServer.Start(context => Answer(context, "resumes"));
        // All states are tried at once; the file path serves as topic, which keeps their requests
        // and settings apart.
        await Task.WhenAll(States.Select(async (state, number) =>
        {
            string file = Path.Combine(folder.Path, "sub", $"{number}");
            Directory.CreateDirectory(Path.GetDirectoryName(file)!);
            Write(file, state.File);
            Write(file + ".tmp.12985", state.Unfinished);
            Write(file + ".info", state.Mark == null ? null : [.. state.Mark.Select(static c => (byte)c)]);
            if (server == "falls silent")
                ZVHttpManager.Instance.Configurations[file] = new() { Timeout = TimeSpan.FromSeconds(0.5) };

            int heard = await Download(moody, file, server == "is cancelled" ? new Impatience(file) : null);
            // Compares references, which works because States holds the array New itself. Such a
            // finished file may be reported as 200 even when the server fails.
            bool isThereAlready = state.File == New;
            Assert.True(heard == code || (isThereAlready && heard == 200), $"state {number}: {heard}");
            // After a failure the file has exactly its earlier bytes, or is still absent if there
            // was none.
            Assert.Equal(heard == 200 ? New : state.File, File.Exists(file) ? File.ReadAllBytes(file) : null);

            ZVHttpManager.Instance.Configurations.Remove(file);
            Assert.Equal(200, await Download(good, file));
            Assert.Equal(New, File.ReadAllBytes(file));
        }));
    }

    [Fact]
    public async Task An_interrupted_download_goes_on_where_it_stopped_and_a_finished_one_is_not_repeated()
    {
        string[] moods = ["cuts", "resumes", "resumes"];
        int next = 0;
        var hasPart = new TaskCompletionSource();
        // Bytes still under way may be lost when a connection is cut. The server therefore waits
        // until the client has reported all 150,000, or the second range could start lower.
        untilCut = hasPart.Task;
        var progress = new Progress<(long Downloaded, long Length)>(heard =>
        {
            // The first half is reported as (150001, 300001).
            if (heard == (Part + 1, New.Length + 1)) // both one too high, as those who listen are used to
                hasPart.TrySetResult();
        });
        // The downloads run one after another, so a plain counter picks the mood for each. A
        // fourth request would run past the array and fail.
        await using var server = await TestServer.Start(context => Answer(context, moods[next++]));
        string file = Path.Combine(folder.Path, "file");
        foreach (string _ in moods)
            await Download(server, file, progress);
        // The finished file costs a request for two bytes only, whose answer carries the mark to
        // compare.
        Assert.Equal(["bytes=0-", $"bytes={Part}-", "bytes=0-1"], ranges);
    }

    /// <summary>Cancels a download as soon as something has come.</summary>
    private sealed class Impatience(string file) : IProgress<(long Downloaded, long Length)>
    {
        private readonly ZVHttpManager http = ZVHttpManager.Instance;

        public void Report((long Downloaded, long Length) value) => http.Cancel(file);
    }

    private static byte[] Bytes(int seed)
    {
        byte[] bytes = new byte[2 * Part];
        new Random(seed).NextBytes(bytes);
        return bytes;
    }

    private static void Write(string file, byte[]? bytes)
    {
        if (bytes != null)
            File.WriteAllBytes(file, bytes);
    }

    private static async Task<int> Download(TestServer server, string file, IProgress<(long Downloaded, long Length)>? progress = null)
    {
        var response = await ZVHttpManager.Instance.SendMessageAsync(RequestType.REQUEST_FILE, server.Url, file, topic: file, progress: progress);
        (response.Data as IDisposable)?.Dispose();
        return response.Code;
    }

    /// <summary>
    /// Expects a Range header on every request. An open end means the whole rest; a closed one is
    /// inclusive, so "bytes=0-1" gives from 0 and to 2, that is two bytes.
    /// </summary>
    private async Task Answer(HttpContext context, string mood)
    {
        string range = context.Request.Headers.Range.ToString();
        ranges.Enqueue(range);
        string[] ends = range["bytes=".Length..].Split('-');
        int from = int.Parse(ends[0]), to = ends[1] == "" ? New.Length : int.Parse(ends[1]) + 1;
        var response = context.Response;
        if (mood == "sends all")
            (from, to) = (0, New.Length);
        response.Headers.ETag = NewMark;
        // A range that starts at or behind the end gets 416, as "bytes=300000-" would. The client
        // reports a completed 206 as 200, which is why "resumes" expects 200.
        response.StatusCode = mood switch { "refuses" => 416, "is broken" => 500, "sends all" or "sends nothing" => 200, _ => from >= New.Length ? 416 : 206 };
        if (response.StatusCode >= 400 || mood == "sends nothing")
            return;
        if (response.StatusCode == 206)
            response.Headers.ContentRange = $"bytes {from}-{to - 1}/{New.Length}";
        response.ContentLength = to - from;
        bool isWhole = mood is "resumes" or "sends all";
        // The announced length stays that of the full range, but a moody server sends at most half
        // of it: 150,000 from the start, 75,000 from the middle. The flush then gets these bytes
        // out before the silence or the cut.
        await response.Body.WriteAsync(New.AsMemory(from, isWhole ? to - from : Math.Min(Part, (to - from) / 2)));
        await response.Body.FlushAsync();
        if (mood is "falls silent" or "is cancelled")
            await Task.Delay(Timeout.Infinite, context.RequestAborted).ContinueWith(static _ => { });
        if (mood == "cuts")
        {
            await untilCut;
            context.Abort();
        }
    }
}
