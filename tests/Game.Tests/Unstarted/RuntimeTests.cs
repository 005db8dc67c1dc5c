/*
 * Checks the building blocks that other code waits and communicates with: operations that can be
 * awaited, command queues, messages, loose JSON, pools, update lists and job groups. An operation
 * ends once, with a result or an error text, and is observed through OnCompleted or await. Tests
 * that depend on frames or the main thread create a host and step it themselves; the others run
 * without one. Many collect what they hear in a list, so that order and number of calls are
 * checked together.
 */
using Lumaret.Foundation.Runtime;
using Lumaret.Platform;

namespace Lumaret.Tests.Foundation;

public class RuntimeTests
{
    /// <summary>
    /// Lets a test supply the work as a delegate. Commands made with a null queue still wait for
    /// one another, as the queue test shows.
    /// </summary>
    private sealed class Command(CommandQueue? queue, Func<Task> work) : CommandBase(queue)
    {
        protected override Task OnExecute() => work();
    }

    [Fact]
    public void An_operation_ends_once_and_keeps_its_first_error()
    {
        var operation = new AsyncCompletionSource<int>();
        var heard = new List<string>();
        operation.OnCompleted += o => heard.Add($"{o.Error}.");
        operation.Done(7);
        // The first ending counts: neither the 8 nor the cancellation changes the result or calls
        // the listener again.
        operation.Done(8);
        operation.Cancel();
        // Who subscribes after the end is not called, neither now nor later.
        operation.OnCompleted += _ => heard.Add("too late");
        Assert.Equal(["."], heard);
        Assert.Equal((7, ""), (operation.Result, operation.Error));

        // Makes the operation usable again and drops result and listeners. Otherwise the first
        // listener would add "broken." below.
        operation.Reset();
        operation.OnCompleted += o => heard.Add(o.Error);
        operation.SetError("broken");
        operation.Cancel();
        Assert.Equal([".", "broken"], heard);
        Assert.Equal(0, operation.Result);
    }

    /// <summary>
    /// In the second case the limit ends the operation at 0.2 seconds, so the result that comes at
    /// 0.5 is ignored and Result stays 0. One second of running covers both moments.
    /// </summary>
    [Theory]
    [InlineData(0.5f, 0.2f, "", 7)]
    [InlineData(0.2f, 0.5f, "Timed Out", 0)]
    [InlineData(0f, 0.5f, "", 7)] // no limit
    public void A_result_and_a_time_limit_race(float limit, float resultAfter, string error, int result)
    {
        using var host = TestHost.Create();
        var source = new AsyncCompletionSource<int>();
        source.Timeout(limit);
        AwaitAsync.Delay(resultAfter).OnCompleted += _ => source.Done(7);
        host.Run(1);
        Assert.Equal((error, result, error != ""), (source.Error, source.Result, source.IsTimeout));
    }

    [Fact]
    public void Combined_operations_end_with_the_last_or_with_the_first()
    {
        var (a, b) = (new SimpleAsyncOperation(), new SimpleAsyncOperation());
        var all = AwaitAsync.AwaitAll(a, CompletedAsyncOperation.DefaultObject, b);
        var one = AwaitAsync.AwaitOneOf(a, b);
        Assert.False(all.IsDone || one.IsDone);
        a.SetError("x");
        // One failure is enough to end the operation that waits for the first, and it passes the
        // error on. The other still waits for b and reports the error of a when it ends.
        Assert.Equal((false, true, "x"), (all.IsDone, one.IsDone, one.Error));
        b.Done();
        Assert.Equal((true, "x"), (all.IsDone, all.Error));
        // With nothing to wait for, both are done at once.
        Assert.True(AwaitAsync.AwaitAll().IsDone && AwaitAsync.AwaitOneOf().IsDone);
    }

    [Fact]
    public async Task No_waiter_is_lost_when_an_operation_ends_on_another_thread()
    {
        // The parts end on other threads while this one subscribes. Only an unlucky overlap could
        // lose the waiter, hence the many rounds; a lost one shows as a wait of 20 seconds that
        // fails.
        for (int i = 0; i < 2000; i++)
        {
            SimpleAsyncOperation[] parts = [new(), new(), new()];
            using var ended = new ManualResetEventSlim();
            var work = Task.Run(() => Parallel.ForEach(parts, p => p.Done()));
            AwaitAsync.AwaitAll(parts).GetAwaiter().OnCompleted(ended.Set);
            Assert.True(ended.Wait(TimeSpan.FromSeconds(20), TestContext.Current.CancellationToken));
            // Brings up an exception from the other threads, which would otherwise go unnoticed.
            await work;
        }
    }

    [Fact]
    public void Code_that_waits_in_a_frame_goes_on_in_a_frame()
    {
        using var host = TestHost.Create();
        var heard = new List<string>();
        // Posted so that the work begins within a frame; its awaits have to return to one.
        host.Post(() => _ = Work());
        host.Step();
        // The continuations need frames to run in, so the test keeps stepping instead of blocking.
        SpinWait.SpinUntil(() =>
        {
            host.Step();
            return heard.Count == 3;
        }, TimeSpan.FromSeconds(20));
        // The blank after the first "True" is followed by an empty error. The exception of the
        // second task arrives as an error text and is not thrown by the await.
        Assert.Equal(["True ", "True oh", "True"], heard);

        async Task Work()
        {
            var started = AwaitAsync.WrapTask(Task.Run(() => { }));
            await started;
            heard.Add($"{MainThreadTask.IsMainThread()} {started.Error}");
            var failed = AwaitAsync.WrapTask(Task.Run(() => throw new InvalidOperationException("oh")));
            await failed;
            heard.Add($"{MainThreadTask.IsMainThread()} {(failed.Error.Contains("oh") ? "oh" : failed.Error)}");
            await Task.Run(async () =>
            {
                // This code runs on a pool thread until here, and the switch brings it back into a
                // frame.
                await AwaitAsync.SwitchToMainThread();
                heard.Add($"{MainThreadTask.IsMainThread()}");
            });
        }
    }

    [Fact]
    public void A_method_can_be_an_operation_and_its_exception_is_the_error()
    {
        var gate = new SimpleAsyncOperation();
        // The last call throws before its first await, yet the caller gets an operation that is
        // already done, with the error in it, and no exception.
        var (length, failing, broken) = (Length("four"), Fail(waits: true), Fail(waits: false));
        Assert.Equal((false, false, true), (length.IsDone, failing.IsDone, broken.IsDone));
        // Both waiting methods go on within this call, so their results can be read on the next
        // line.
        gate.Done();
        Assert.Equal((4, "", true), (length.Result, length.Error, failing.IsDone));
        Assert.All([failing, broken], operation => Assert.Contains("oh", operation.Error));

        async IAwaiter<int> Length(string text)
        {
            await gate;
            await Task.CompletedTask;
            return text.Length;
        }

        async IAwaiter Fail(bool waits)
        {
            if (waits)
                await gate;
            throw new InvalidOperationException("oh");
        }
    }

    [Fact]
    public void A_queue_runs_its_commands_one_by_one_whatever_becomes_of_them()
    {
        using var host = TestHost.Create();
        var faults = new List<string>();
        CommandQueueMgr.UnobservedException += e => faults.Add(e.Message);
        var gate = new TaskCompletionSource();
        var first = new Command(null, () => gate.Task);
        var cancelled = new Command(null, () => throw new InvalidOperationException("must not run"));
        var failing = new Command(null, () => throw new InvalidOperationException("oh"));
        var last = new Command(null, () => Task.CompletedTask);
        var heard = new List<Status>();
        Command[] all = [first, cancelled, failing, last];
        foreach (var command in all)
        {
            command.OnCompleted += _ => heard.Add(command.Status);
            command.Start();
        }
        // The first command starts at once and waits at the gate, which holds back the rest.
        Assert.Equal([Status.Running, Status.Pending, Status.Pending, Status.Pending], all.Select(c => c.Status));
        Assert.Throws<InvalidOperationException>(first.Start);
        // Cancelled while it waits: it ends now, ahead of the first command, and its work is not
        // run when its turn comes.
        cancelled.Cancel();
        // The remaining commands run one after another before this call returns, as none of them
        // has to wait.
        gate.SetResult();
        Assert.Equal([Status.Canceled, Status.Success, Status.Failed, Status.Success], heard);
        // The failure is reported and does not stop the queue; the cancellation is not reported as
        // a fault.
        Assert.Equal(["oh"], faults);
        Assert.Contains("oh", failing.Error);

        // A finished command can be started again only after a reset. The queue is empty, so it
        // ends within Start.
        last.Reset();
        last.Start();
        Assert.Equal(Status.Success, last.Status);
    }

    [Fact]
    public void Listeners_hear_messages_with_their_arguments()
    {
        var bus = new Message();
        var heard = new List<string>();
        void Hear(int n) => heard.Add($"{n}");
        bus.AddListener<int>("a", Hear);
        // "a" already has a listener with a number, so this one is not heard, not even when "a" is
        // invoked without arguments.
        bus.AddListener("a", () => heard.Add("has other arguments"));
        bus.Invoke("a");
        bus.Invoke("a", 1);
        // Delegates made from the same local function with the same captured variables are equal,
        // so the listener is found although this is a new one.
        bus.RemoveListener("a", (Action<int>)Hear);
        bus.Invoke("a", 2);
        Assert.Equal(["1"], heard);
    }

    [Fact]
    public void Loose_json_reads_as_the_kind_that_is_asked_for()
    {
        using var host = TestHost.Create();
        var read = (Dictionary<string, object?>)ZorvaneJson.Deserialize("""{"big":5000000000,"part":-2.9,"text":"12","word":"x","list":[1,1.5,null]}"""u8.ToArray())!;
        // Whole numbers are read as long and those with a fraction as double.
        Assert.Equal(new List<object?> { 1L, 1.5, null }, read["list"]);
        // 5,000,000,000 is beyond an int, so it is cut to the largest one and still counts as
        // read.
        Assert.Equal((true, int.MaxValue), (DicUtility.TryGetInt(read, "big", out int number), number));
        Assert.Equal((true, 12), (DicUtility.TryGetInt(read, "text", out number), number));
        Assert.Equal((false, 0), (DicUtility.TryGetInt(read, "word", out number), number));
        // The fraction is cut off towards zero, so -2.9 gives -2 and not -3.
        Assert.Equal((true, -2L), (DicUtility.TryGetLong(read, "part", out long whole), whole));
        Assert.Equal((true, "-2.9"), (DicUtility.TryGetString(read, "part", out string? text), text));
        Assert.False(DicUtility.TryGetString(read, "missing", out _));
        // Broken JSON gives null, not an exception.
        Assert.Null(ZorvaneJson.Deserialize("{"));
        Assert.Equal("""{"a":[1,2.5]}""", ZorvaneJson.Serialize(new Dictionary<string, object> { ["a"] = new object[] { 1, 2.5 } }));
    }

    [Fact]
    public void A_pool_keeps_only_as_many_as_it_may()
    {
        var destroyed = new List<string>();
        int made = 0;
        var pool = new ObjectPool<string>(2, () => $"new {++made}", destroyed.Add);
        // The pool may keep two, so "c" is destroyed at once. The others come back last in, first
        // out, and only then is a new one made.
        foreach (string item in new[] { "a", "b", "c" })
            pool.Release(item);
        Assert.Equal(["b", "a", "new 1"], [pool.Create(), pool.Create(), pool.Create()]);
        Assert.Equal(["c"], destroyed);
    }

    [Fact]
    public void Steps_are_called_until_they_are_done()
    {
        var list = new UpdateList();
        int[] calls = new int[3];
        for (int i = 0; i < calls.Length; i++)
        {
            // A copy for each round; the lambdas would otherwise share the loop variable and see
            // its final value.
            int step = i;
            // A step stays in the list as long as it returns true. The count is raised first, so
            // step 1 is also called once before it leaves, while 0 and 2 leave after their second
            // call.
            list.Add(() => ++calls[step] < 2 && step != 1);
        }
        list.Update();
        Assert.Equal(2, list.Count);
        list.Update();
        Assert.Equal((0, 2, 1, 2), (list.Count, calls[0], calls[1], calls[2]));
    }

    [Fact]
    public void A_job_group_calls_back_when_its_last_job_is_done()
    {
        using var host = TestHost.Create();
        var jobs = GameEntry.JobGroup;
        var heard = new List<string>();
        // Without a registered job there is nothing to complete, and the callback is dropped.
        jobs.CompleteJob(JobGroups.BlockGroup, () => heard.Add("never registered"));
        jobs.RegisterJob(JobGroups.BlockGroup, () => heard.Add("a"));
        jobs.RegisterJob(JobGroups.BlockGroup);
        // Two jobs are registered and this completes one, so both callbacks wait for the other.
        // They then run in the order in which they were handed in.
        jobs.CompleteJob(JobGroups.BlockGroup, () =>
        {
            heard.Add("b");
            // Registered while the callbacks run, this job belongs to the next round and needs a
            // completion of its own.
            jobs.RegisterJob(JobGroups.BlockGroup, () => heard.Add("next round"));
        });
        Assert.Empty(heard);
        jobs.CompleteJob(JobGroups.BlockGroup);
        Assert.Equal(["a", "b"], heard);
        jobs.CompleteJob(JobGroups.BlockGroup);
        jobs.CompleteJob(JobGroups.BlockGroup); // one too many must not end the next round early
        heard.Clear();
        jobs.RegisterJob(JobGroups.BlockGroup);
        jobs.CompleteJob(JobGroups.BlockGroup, () => heard.Add("c"));
        Assert.Equal(["c"], heard);
    }
}
