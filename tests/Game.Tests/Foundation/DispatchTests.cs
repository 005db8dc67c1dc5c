using Lumaret.Engine.Drawing;

namespace Lumaret.Tests.Foundation;

public class DispatchTests
{
    [Fact]
    public void Queued_actions_run_in_order_and_what_they_add_runs_in_the_same_frame()
    {
        using var host = TestHost.Create();
        var heard = new List<string>();
        void Once() => heard.Add("once");
        MainThreadTask.AddTask(() =>
        {
            heard.Add("first");
            MainThreadTask.AddTask(() => heard.Add("added"));
        });
        MainThreadTask.AddTask(Once, ignoreIfExists: true);
        MainThreadTask.AddTask(Once, ignoreIfExists: true);
        Assert.Empty(heard);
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
        host.Dispose();
        await worker;
    }

    [Fact]
    public void Delayed_actions_outlive_cancelled_timers_and_can_be_removed()
    {
        using var host = TestHost.Create();
        var heard = new List<string>();
        CustomUpdate.Add(0.5f, () => heard.Add("late"));
        CustomUpdate.Add(0.25f, () => heard.Add("early"));
        ulong removed = CustomUpdate.Add(0.1f, () => heard.Add("removed"));
        CoroutineHelper.WaitUntil(() => heard.Count == 2, () => heard.Add("both"));
        host.Timers.CancelAll();
        CustomUpdate.Remove(removed);
        host.Time.Scale = 0;
        host.Step(1);
        host.Time.Scale = 1;
        Assert.Empty(heard);
        host.Step(0.3f);
        Assert.Equal(["early"], heard);
        host.Step(0.3f);
        host.Step(0);
        Assert.Equal(["early", "late", "both"], heard);
    }

    [Fact]
    public void A_delayed_routine_ends_with_its_object()
    {
        using var host = TestHost.Create();
        var heard = new List<string>();
        var (staying, going) = (host.Root.AddChild("staying").Add<CanvasGroup>(), host.Root.AddChild("going").Add<CanvasGroup>());
        staying.Run(Delay.Run(() => heard.Add("staying"), 0.5f));
        going.Run(Delay.Run(() => heard.Add("going"), 0.5f));
        host.Step(0.4f);
        going.Object.Destroy();
        Assert.Empty(heard);
        host.Step(0.2f);
        Assert.Equal(["staying"], heard);
    }
}
