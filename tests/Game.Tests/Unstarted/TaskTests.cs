/*
 * Checks how work moves between threads and frames: the main thread's queue, delayed routines, the
 * thread pool and the log writer. Each test makes its own host, and queued actions and delays get
 * their turn when the test steps it. Where real threads take part, events tell the test how far
 * they are, so that no result hangs on a sleep.
 */
using Lumaret.Engine.Drawing;
using Lumaret.Foundation.Runtime;

namespace Lumaret.Tests.Foundation;

public class TaskTests
{
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(20);

    [Fact]
    public void Queued_actions_run_in_order_and_what_they_add_runs_in_the_same_frame()
    {
        using var host = TestHost.Create();
        var heard = new List<string>();
        // A named function, because delegates made from the same function and captured variables
        // are equal, which lets ignoreIfExists recognise the second one. Two lambdas of the same
        // text would not be equal.
        void Once() => heard.Add("once");
        MainThreadTask.AddTask(() =>
        {
            heard.Add("first");
            MainThreadTask.AddTask(() => heard.Add("added"));
        });
        MainThreadTask.AddTask(Once, ignoreIfExists: true);
        MainThreadTask.AddTask(Once, ignoreIfExists: true);
        Assert.Empty(heard);
        // One step is enough for all three: "added" joins the queue while "first" runs and so
        // comes behind "once".
        host.Step();
        Assert.Equal(["first", "once", "added"], heard);
    }

    [Fact]
    public async Task A_worker_is_released_when_its_action_fails_and_when_the_game_ends()
    {
        var host = TestHost.Create();
        MainThreadTask.RunTask(() => host.Root.AddChild("at once")); // already on the main thread
        Assert.NotNull(host.Root.Find("at once"));

        using var started = new ManualResetEventSlim();
        var worker = Task.Factory.StartNew(() =>
        {
            started.Set();
            MainThreadTask.RunTask(() => throw new InvalidOperationException("broken"));
        }, TaskCreationOptions.LongRunning);
        started.Wait(TestContext.Current.CancellationToken);
        // The action runs inside Step, so its exception comes out here on the main thread, while
        // the worker itself ends without a fault, as awaiting it shows. The loop is needed because
        // started is set before RunTask is called, and the first steps may find nothing queued.
        Assert.Equal("broken", Assert.Throws<InvalidOperationException>(() =>
        {
            while (!worker.IsCompleted)
                host.Step();
        }).Message);
        await worker;

        started.Reset();
        worker = Task.Factory.StartNew(() =>
        {
            started.Set();
            MainThreadTask.RunTask(() => { });
        }, TaskCreationOptions.LongRunning);
        started.Wait(TestContext.Current.CancellationToken);
        // No step follows, so only the end of the host can let the worker go; otherwise the await
        // below would never return.
        host.Dispose();
        await worker;
    }

    [Fact]
    public void A_delayed_routine_ends_with_its_object()
    {
        using var host = TestHost.Create();
        var heard = new List<string>();
        var (staying, going) = (host.Root.AddChild("staying").Add<CanvasGroup>(), host.Root.AddChild("going").Add<CanvasGroup>());
        staying.Run(Delay.Run(() => heard.Add("staying"), 0.5f));
        going.Run(Delay.Run(() => heard.Add("going"), 0.5f));
        // At 0.4 neither delay of 0.5 is over. The next step reaches 0.6, by which time only
        // "staying" still has its object.
        host.Step(0.4f);
        going.Object.Destroy();
        Assert.Empty(heard);
        host.Step(0.2f);
        Assert.Equal(["staying"], heard);
    }

    [Fact]
    public void A_pool_runs_a_limited_number_of_tasks_in_order_and_tells_of_failures()
    {
        using var host = TestHost.Create();
        var pool = new ZVThreadPool(maxSize: 2);
        using var started = new CountdownEvent(2);
        using var go = new ManualResetEventSlim();
        // Five tasks are queued, but the cancelled one must not report its end.
        using var allDone = new CountdownEvent(4);
        int running = 0, most = 0;
        var ended = new List<string>();

        ClientHandle Queue(string name, Action? last = null) => pool.QueueUserTask(() =>
        {
            int now = Interlocked.Increment(ref running);
            lock (ended)
                most = Math.Max(most, now);
            // Only the two tasks that start before go is set may signal, as a CountdownEvent
            // throws when signalled beyond zero.
            if (!go.IsSet)
                started.Signal();
            go.Wait();
            // Counted down before the last action, which throws in "b" and would leave the count
            // too high.
            Interlocked.Decrement(ref running);
            last?.Invoke();
        }, status =>
        {
            lock (ended)
                ended.Add($"{name} {status.Success}");
            allDone.Signal();
            throw new InvalidOperationException("a callback's fault must not cost the worker");
        });

        Queue("a");
        Queue("b", () => throw new InvalidOperationException());
        var cancelled = Queue("cancelled");
        Queue("c");
        Queue("d");
        // Still waiting at this point, since "a" and "b" hold both places until go is set.
        pool.CancelUserTask(cancelled);
        Assert.True(started.Wait(Patience, TestContext.Current.CancellationToken));
        go.Set();
        Assert.True(allDone.Wait(Patience, TestContext.Current.CancellationToken));
        Assert.Equal(2, most);
        // Sorted, because two workers may finish in either order.
        lock (ended)
            Assert.Equal(["a True", "b False", "c True", "d True"], ended.Order());
    }

    [Fact]
    public void A_log_file_for_each_kind_is_continued_at_the_next_start()
    {
        using var host = TestHost.Create();
        using var folder = new TemporaryFolder();
        for (int i = 0; i < 2; i++)
        {
            var log = new FileWriterThread(folder.Path);
            using var written = new ManualResetEventSlim();
            log.AddLog(FileWriteType.BlockTime, $"line {i}");
            // Posted after the line and awaited before Stop, so that the writer has got this far
            // when it is stopped.
            log.Post(written.Set);
            Assert.True(written.Wait(Patience, TestContext.Current.CancellationToken));
            log.Stop();
        }
        // The line goes to both the common file and that of its kind. Finding both lines shows
        // that the second writer appended.
        foreach (string name in new[] { "All", "BlockTime" })
            Assert.Equal(["line 0", "line 1"], File.ReadLines(Path.Combine(folder.Path, "Log", name + ".txt")).Where(l => !l.StartsWith("Launch")));
    }
}
