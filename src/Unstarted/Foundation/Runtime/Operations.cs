namespace Lumaret.Foundation.Runtime;

/// <summary>An operation without a result.</summary>
public sealed class SimpleAsyncOperation : AwaitAble
{
    public void Done() => Finish();

    public void Reset() => StartAnew();
}

/// <summary>An operation that ends with a result, or after a time without one.</summary>
public class AsyncCompletionSource<T> : AwaitAble, IAwaiter<T>
{
    private IAwaiter? timeout;

    public T? Result { get; private set; }

    public bool IsTimeout { get; private set; }

    public void Done(T result)
    {
        if (Finish(() => Result = result))
            timeout?.Cancel();
    }

    /// <summary>Ends it with an error after some game time. A second call replaces the first. Called on the main thread.</summary>
    /// <param name="seconds">0 or less sets no limit.</param>
    public void Timeout(float seconds)
    {
        timeout?.Cancel();
        timeout = null;
        if (seconds <= 0 || IsDone)
            return;
        timeout = AwaitAsync.Delay(seconds);
        timeout.OnCompleted += delay =>
        {
            if (delay.Error == "")
                Finish(() => (IsTimeout, Error) = (true, AwaiterError.Timeout));
        };
    }

    public void Reset()
    {
        Timeout(0);
        (Result, IsTimeout) = (default, false);
        StartAnew();
    }
}

/// <summary>Stands for an operation with nothing to wait for.</summary>
public static class CompletedAsyncOperation
{
    public static IAwaiter DefaultObject { get; } = new Ended("", isValid: true);
}

/// <summary>Stands for an operation that could not begin.</summary>
public static class NullAsyncOperation
{
    public static IAwaiter DefaultObject { get; } = new Ended("NullAsyncOperation", isValid: false);
}

internal sealed class Ended(string error, bool isValid) : IAwaiter
{
    public event Action<IAwaiter>? OnCompleted
    {
        add { }
        remove { }
    }

    public bool IsDone => true;

    public bool IsValid => isValid;

    public string Error => error;

    public void Cancel() { }
}
