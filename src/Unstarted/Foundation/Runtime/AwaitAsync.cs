namespace Lumaret.Foundation.Runtime;

/// <summary>Operations made of others, and the ways to the main thread.</summary>
public static class AwaitAsync
{
    /// <summary>Ends when all have ended. An error among them becomes its own, the last one counting.</summary>
    public static IAwaiter AwaitAll(params IReadOnlyCollection<IAwaiter> operations)
    {
        var all = new Combined();
        int left = operations.Count + 1; // one for this loop, so that it cannot end before all are known
        foreach (var operation in operations)
            operation.WhenDone(One);
        One(CompletedAsyncOperation.DefaultObject);
        return all;

        void One(IAwaiter ended)
        {
            all.Take(ended.Error);
            if (Interlocked.Decrement(ref left) == 0)
                all.End();
        }
    }

    /// <summary>Ends with the first of them.</summary>
    public static IAwaiter AwaitOneOf(params IReadOnlyCollection<IAwaiter> operations)
    {
        var first = new Combined();
        foreach (var operation in operations)
            operation.WhenDone(ended => first.End(ended.Error));
        if (operations.Count == 0)
            first.End();
        return first;
    }

    /// <summary>Ends after some game time, never within this call. Called on the main thread.</summary>
    public static IAwaiter Delay(float seconds) => new Delayed(seconds);

    /// <summary>Ends with a task. What the task has thrown becomes the error; its result is not carried.</summary>
    public static IAwaiter WrapTask(Task task)
    {
        var wrapped = new Combined();
        task.ContinueWith(ended => wrapped.End(ended.IsCanceled ? AwaiterError.Cancel : ended.Exception?.GetBaseException().ToString() ?? ""),
            CancellationToken.None, TaskContinuationOptions.ExecuteSynchronously, TaskScheduler.Default);
        return wrapped;
    }

    /// <summary>Acts at once on the main thread; from another, in a frame to come.</summary>
    /// <param name="sync">Whether to wait until it is done.</param>
    public static void RunInMain(Action callback, bool sync)
    {
        if (sync || MainThreadTask.IsMainThread())
            MainThreadTask.RunTask(callback);
        else
            MainThreadTask.AddTask(callback);
    }

    /// <summary>The code after <c>await AwaitAsync.SwitchToMainThread()</c> runs on the main thread.</summary>
    public static MainThreadSwitch SwitchToMainThread() => new(Host.Current);

    private sealed class Combined : AwaitAble
    {
        public void Take(string error)
        {
            if (error != "")
                Error = error;
        }

        public void End(string error = "") => Finish(() => Take(error));
    }

    private sealed class Delayed : AwaitAble
    {
        private readonly ulong id;

        public Delayed(float seconds) => id = CustomUpdate.Add(seconds, () => Finish());

        protected override void OnCancel() => CustomUpdate.Remove(id);
    }
}
