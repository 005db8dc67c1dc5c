using System.Runtime.CompilerServices;

namespace Lumaret.Foundation.Runtime;

/// <summary>
/// Lets code wait for operations: what comes after <c>await operation;</c> runs in a frame when the code began in one, else
/// on the thread that ends the operation.
/// </summary>
public static class AsyncOperationExtensions
{
    public static Awaiter GetAwaiter(this IAwaiter operation) => new(operation);

    /// <summary>Calls back when the operation has ended, at once when it has already.</summary>
    internal static void WhenDone(this IAwaiter operation, Action<IAwaiter> action)
    {
        int calls = 0;
        operation.OnCompleted += Once;
        if (operation.IsDone) // it may have ended just before the handler was there
            Once(operation);

        void Once(IAwaiter ended)
        {
            if (Interlocked.Increment(ref calls) == 1)
                action(ended);
        }
    }
}

public readonly struct Awaiter(IAwaiter operation) : INotifyCompletion
{
    public bool IsCompleted => operation.IsDone;

    public void GetResult() { }

    public void OnCompleted(Action continuation)
    {
        var context = SynchronizationContext.Current;
        operation.WhenDone(_ =>
        {
            if (context == null || context == SynchronizationContext.Current)
                continuation();
            else
                context.Post(_ => continuation(), null);
        });
    }
}

/// <summary>See <see cref="AwaitAsync.SwitchToMainThread"/>.</summary>
public readonly struct MainThreadSwitch(Host host) : INotifyCompletion
{
    public bool IsCompleted => host.MainThread.IsCurrent;

    public MainThreadSwitch GetAwaiter() => this;

    public void GetResult() { }

    public void OnCompleted(Action continuation) => host.Post(continuation);
}
