/*
 * Checks that background threads run posted actions one by one in the order they were posted. Each
 * test waits for a signal from the thread before it reads the list the actions filled.
 */
using Lumaret.Foundation.Runtime;

namespace Lumaret.Tests.Foundation;

public class ThreadTests
{
    /// <summary>
    /// Only an upper limit, so that a thread that hangs fails the test instead of blocking it.
    /// </summary>
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(20);

    [Fact]
    public void A_loop_thread_keeps_the_order_and_survives_a_failing_action()
    {
        using var host = TestHost.Create();
        var thread = new ZVFLoopThread();
        using var done = new ManualResetEventSlim();
        var ran = new List<int>();
        for (int i = 0; i < 100; i++)
        {
            // A copy per round, since the lambdas would otherwise share i and see its later value.
            int number = i;
            thread.Post(() => ran.Add(number == 50 ? throw new InvalidOperationException() : number));
        }
        thread.Start("test");
        // Posted last, so once it has run all hundred actions before it have had their turn.
        thread.Post(done.Set);
        Assert.True(done.Wait(Patience, TestContext.Current.CancellationToken));
        Assert.Equal(Enumerable.Range(0, 100).Where(i => i != 50), ran);
        thread.Stop();
        Assert.Equal(ThreadStatus.STOPED, thread.Status);

        // Without the reset the next wait would return at once and prove nothing about restarting.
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
}
