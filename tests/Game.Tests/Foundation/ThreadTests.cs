using Lumaret.Foundation.Runtime;

namespace Lumaret.Tests.Foundation;

public class ThreadTests
{
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(20);

    [Fact]
    public void A_pool_runs_a_limited_number_of_tasks_in_order_and_tells_of_failures()
    {
        using var host = TestHost.Create();
        var pool = new ZVThreadPool(maxSize: 2);
        using var started = new CountdownEvent(2);
        using var go = new ManualResetEventSlim();
        using var allDone = new CountdownEvent(4);
        int running = 0, most = 0;
        var ended = new List<string>();

        ClientHandle Queue(string name, Action? last = null) => pool.QueueUserTask(() =>
        {
            int now = Interlocked.Increment(ref running);
            lock (ended)
                most = Math.Max(most, now);
            if (!go.IsSet)
                started.Signal();
            go.Wait();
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
        pool.CancelUserTask(cancelled);
        Assert.True(started.Wait(Patience, TestContext.Current.CancellationToken));
        go.Set();
        Assert.True(allDone.Wait(Patience, TestContext.Current.CancellationToken));
        Assert.Equal(2, most);
        lock (ended)
            Assert.Equal(["a True", "b False", "c True", "d True"], ended.Order());
    }

    [Fact]
    public void A_loop_thread_keeps_the_order_and_survives_a_failing_action()
    {
        using var host = TestHost.Create();
        var thread = new ZVFLoopThread();
        using var done = new ManualResetEventSlim();
        var ran = new List<int>();
        for (int i = 0; i < 100; i++)
        {
            int number = i;
            thread.Post(() => ran.Add(number == 50 ? throw new InvalidOperationException() : number));
        }
        thread.Start("test");
        thread.Post(done.Set);
        Assert.True(done.Wait(Patience, TestContext.Current.CancellationToken));
        Assert.Equal(Enumerable.Range(0, 100).Where(i => i != 50), ran);
        thread.Stop();
        Assert.Equal(ThreadStatus.STOPED, thread.Status);

        done.Reset();
        thread.Post(done.Set);
        thread.Start();
        Assert.True(done.Wait(Patience, TestContext.Current.CancellationToken));
        thread.Stop();
    }

    [Fact]
    public void All_share_one_thread_for_work_that_keeps_its_order()
    {
        using var host = TestHost.Create();
        using var done = new CountdownEvent(3);
        var ran = new List<string>();
        foreach (string name in new[] { "a", "b", "c" })
            GameLoopThread.Instance.AddTask(() =>
            {
                ran.Add($"{name} on {Thread.CurrentThread.Name}");
                done.Signal();
            });
        Assert.True(done.Wait(Patience, TestContext.Current.CancellationToken));
        Assert.Equal(["a on GameLoopThread", "b on GameLoopThread", "c on GameLoopThread"], ran);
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
            log.Post(written.Set);
            Assert.True(written.Wait(Patience, TestContext.Current.CancellationToken));
            log.Stop();
        }
        foreach (string name in new[] { "All", "BlockTime" })
            Assert.Equal(["line 0", "line 1"], File.ReadLines(Path.Combine(folder.Path, "Log", name + ".txt")).Where(l => !l.StartsWith("Launch")));
    }
}
