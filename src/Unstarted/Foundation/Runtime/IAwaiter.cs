using System.Runtime.CompilerServices;

namespace Lumaret.Foundation.Runtime;

/// <summary>
/// Something that ends later. It never throws at those who wait: after <c>await operation;</c> look at its error.
/// </summary>
[AsyncMethodBuilder(typeof(AsyncAwaitMethodBuilder))]
public interface IAwaiter
{
    bool IsDone { get; }

    /// <summary>Whether there is still something behind it.</summary>
    bool IsValid { get; }

    /// <summary>Empty when all went well.</summary>
    string Error { get; }

    /// <summary>Handlers are called once, when it ends. One that comes later is not called.</summary>
    event Action<IAwaiter>? OnCompleted;

    void Cancel();
}

[AsyncMethodBuilder(typeof(AsyncAwaitMethodBuilder<>))]
public interface IAwaiter<out T> : IAwaiter
{
    T? Result { get; }
}

public static class AwaiterError
{
    public const string Cancel = "by cancel";

    public const string Timeout = "Timed Out";
}
