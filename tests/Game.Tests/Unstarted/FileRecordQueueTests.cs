/*
 * Checks a queue that keeps texts in a file of fixed size. The tests fill a queue in a temporary
 * folder, then open a second one on the same file, so that they see what was stored and not what
 * was in memory. The helper Write returns a task that has to be awaited before the file is read or
 * the queue is disposed.
 */
using Lumaret.Analytics;

namespace Lumaret.Tests.Analytics;

public sealed class FileRecordQueueTests : IDisposable
{
    private readonly HeadlessHost host = new(new HostSetup());
    private readonly TemporaryFolder folder = new();

    private string FileName => Path.Combine(folder.Path, "records.dat");

    public void Dispose()
    {
        host.Dispose();
        folder.Dispose();
    }

    /// <summary>
    /// Three slots of 8 bytes hold 24 bytes, and a text takes its UTF-8 bytes and a closing 0,
    /// rounded up to whole slots. "abcdefg" needs 8 bytes and one slot, "abcdefgh" 9 bytes and two,
    /// so "a" has to go while "b" stays.
    /// </summary>
    [Theory]
    [InlineData("a b c", "a b c")]
    [InlineData("a b c d", "b c d")] // one slot each, and three slots
    [InlineData("a abcdefg b c", "abcdefg b c")]
    [InlineData("a b abcdefgh", "b abcdefgh")] // no room for the 0 at its end
    [InlineData("abcdefghijklmnop a", "a")]
    [InlineData("a b äöüäöü c", "äöüäöü c")] // letters of two bytes
    public async Task The_oldest_texts_make_room_and_the_others_outlive_the_run(string texts, string expected)
    {
        using (var queue = new FileRecordQueue(FileName, 8, 3))
            await Write(queue, texts.Split(' '));
        using var next = new FileRecordQueue(FileName, 8, 3);
        Assert.Equal(expected, string.Join(' ', next.FetchRecord(10, remove: false)));
        // The fetch before left the records in place; this one takes out the oldest, so the count
        // falls by one.
        Assert.Equal(expected.Split(' ')[0], Assert.Single(next.FetchRecord(1, remove: true)));
        Assert.Equal(expected.Split(' ').Length - 1, next.RecordCount);
    }

    /// <summary>Where the header is damaged: sign, sizes, count, first and last slot.</summary>
    [Theory]
    [InlineData(0, 2)]
    [InlineData(2, 9)]
    [InlineData(4, 4)]
    [InlineData(6, 3)]
    [InlineData(6, -1)]
    [InlineData(8, 3)]
    [InlineData(10, 2000)]
    public async Task A_file_that_cannot_be_true_begins_anew(int place, short number)
    {
        using (var queue = new FileRecordQueue(FileName, 8, 3))
            await Write(queue, "a", "b");
        byte[] bytes = File.ReadAllBytes(FileName);
        // Overwrites two bytes of the header. For example, 9 at place 2 contradicts the slot size
        // of 8 that the queue is opened with, and 3 at place 6 the two records written.
        BitConverter.TryWriteBytes(bytes.AsSpan(place), number);
        File.WriteAllBytes(FileName, bytes);
        using var next = new FileRecordQueue(FileName, 8, 3);
        Assert.Empty(next.FetchRecord(10, remove: true));
        await Write(next, "c");
        Assert.Equal(["c"], next.FetchRecord(10, remove: true));
    }

    [Fact]
    public void What_does_not_fit_is_refused()
    {
        using var queue = new FileRecordQueue(FileName, 8, 3);
        // A 0 within a text would end it early, and 24 letters leave no byte for the closing 0.
        foreach (string text in new[] { "a\0b", new string('a', 24) })
            Assert.Throws<ArgumentException>(() => queue.WriteRecord(text));
        // 40,000 is more than 32,767, the largest number for a signed field of two bytes.
        Assert.Throws<ArgumentOutOfRangeException>(() => new FileRecordQueue(FileName + "2", 40_000, 3));
        queue.RemoveFile();
        Assert.False(File.Exists(FileName));
        Assert.Throws<InvalidOperationException>(() => queue.WriteRecord("late"));
    }

    private static Task Write(FileRecordQueue queue, params string[] texts)
    {
        var written = new TaskCompletionSource();
        // The action is queued behind the texts, so the task ends when they have been dealt with.
        foreach (string text in texts)
            queue.WriteRecord(text);
        queue.DoAction(_ => written.SetResult());
        return written.Task;
    }
}
