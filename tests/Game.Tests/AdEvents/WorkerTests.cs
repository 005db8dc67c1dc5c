/*
 * Checks the order in which a ThreadSwitcher does its work, against a clock that only the test
 * moves. The queued work adds letters to one string, and the test reads it after awaiting Flush,
 * when all work due by then is done. The constructor builds a new worker for each case and Dispose
 * ends it.
 */
using Lumaret.AdEvents;

namespace Lumaret.Tests.AdEvents;

public sealed class WorkerTests : IDisposable
{
    private readonly ReadingClock clock = new() { StepUs = 0 };
    private readonly List<string> notes = [];
    private readonly ThreadSwitcher worker;
    private string done = "";

    public WorkerTests() => worker = new ThreadSwitcher(clock, new AdHelperLog(null, notes.Add));

    public void Dispose() => worker.Dispose();

    /// <summary>A letter is work that is due after so many ms, a plain number lets so many pass.</summary>
    [Theory]
    [InlineData("a0 b0 c-5 d0", "abcd")]
    [InlineData("a300 b100 c300 d100 e0 300", "ebdac")]
    [InlineData("a300 b100 299", "b")]
    [InlineData("a200 back b100 200", "ba")] // the player sets the clock back by an hour
    [InlineData("a100 100 b0 c50 49", "ab")]
    public async Task Work_is_done_when_it_is_due_and_then_in_the_order_of_its_coming(string steps, string expected)
    {
        using var begin = new ManualResetEventSlim();
        // Holds the worker until the last step is queued, so that it sees the clock only as the
        // steps leave it.
        worker.RunOnSerialThread(() => begin.Wait(TestContext.Current.CancellationToken));
        // In "a100 100 b0 c50 49", a and b are both due at 100 and c at 150. The clock stops at
        // 149, so a and b are done in the order they came and c is left.
        foreach (string step in steps.Split(' '))
            if (step == "back")
                clock.Now -= TimeSpan.FromHours(1);
            else if (int.TryParse(step, out int passed))
                clock.Pass(TimeSpan.FromMilliseconds(passed));
            else
                worker.RunOnSerialThread(() => done += step[0], int.Parse(step[1..]));
        begin.Set();
        await worker.Flush();
        Assert.Equal(expected, done);
    }

    [Fact]
    public async Task Who_is_there_already_need_not_wait_and_a_fault_stops_nobody_else()
    {
        worker.RunOnSerialThread(() =>
        {
            // Queued from the worker thread itself and before the throw, so b, c and d all have to
            // outlive the fault.
            worker.RunOnSerialThread(() => done += "b");
            worker.RunOnSerialThread(() => done += "d", delayInMillis: 1);
            worker.RunOnSerialThread(() => done += "c");
            throw new InvalidOperationException("some fault");
        });
        await worker.Flush();
        clock.Pass(TimeSpan.FromMilliseconds(1));
        await worker.Flush();
        Assert.Equal("bcd", done);
        Assert.Contains("some fault", Assert.Single(notes));
    }
}
