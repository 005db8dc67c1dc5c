/*
 * Checks how work from other threads and continuations after an await get into the frames of the
 * game. The test's own thread plays the main thread, as it is the one that calls Step.
 */
namespace Lumaret.Engine.Tests;

public class MainThreadTests
{
    [Fact]
    public async Task A_worker_waits_until_its_work_is_done_even_badly()
    {
        using var host = TestHost.Create();
        int ranOn = 0;
        var worker = Task.Run(() => host.MainThread.Send(_ =>
        {
            ranOn = Environment.CurrentManagedThreadId;
            throw new InvalidOperationException("broken");
        }, null), TestContext.Current.CancellationToken);
        // The work runs only within a step, so the worker cannot be done before. Its exception
        // comes out of Step on this thread.
        while (ranOn == 0)
            try
            {
                Assert.False(worker.IsCompleted);
                host.Step();
            }
            catch (InvalidOperationException)
            {
                Assert.Equal(Environment.CurrentManagedThreadId, ranOn);
            }
        // Send returned to the worker without the exception, or this await would throw it.
        await worker;
    }

    [Fact]
    public async Task Who_waits_is_released_when_the_game_ends()
    {
        var host = TestHost.Create();
        using var started = new ManualResetEventSlim();
        var worker = Task.Run(() =>
        {
            started.Set();
            // Dispose may come before or during this call. In both cases Send must return without
            // running its work.
            host.MainThread.Send(_ => Assert.Fail("There is no frame any more."), null);
            host.MainThread.Send(_ => Assert.Fail("Nor later."), null);
        }, TestContext.Current.CancellationToken);
        started.Wait(TestContext.Current.CancellationToken);
        host.Dispose();
        await worker;
    }

    [Fact]
    public void After_an_await_the_game_goes_on_in_a_frame()
    {
        using var host = TestHost.Create();
        var ready = new TaskCompletionSource();
        int resumedOn = 0;
        host.Post(async () =>
        {
            await ready.Task;
            resumedOn = Environment.CurrentManagedThreadId;
        });
        host.Step();
        ready.SetResult();
        // SetResult must not resume the method on the spot; the rest of it waits for the next
        // step.
        Assert.Equal(0, resumedOn);
        host.Step();
        Assert.Equal(Environment.CurrentManagedThreadId, resumedOn);
    }
}
