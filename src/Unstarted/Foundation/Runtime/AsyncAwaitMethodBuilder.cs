/*
 * Lets methods be written as async although they return IAwaiter or IAwaiter<T>. The compiler's
 * code calls Create, then Start, and hands Task to the caller; each wait that is not over yet goes
 * through one of the two AwaitOnCompleted methods. The end of the method reaches the caller
 * through operation alone, by SetResult or SetException, and the task inside steps is not used for
 * it.
 */
using System.Runtime.CompilerServices;

namespace Lumaret.Foundation.Runtime;

/// <summary>
/// The compiler's part in methods that are declared as <c>async IAwaiter</c>. What such a method throws becomes the error
/// of its operation. The task builder only carries the method from one wait to the next.
/// </summary>
public struct AsyncAwaitMethodBuilder
{
    /// <summary>
    /// Must not be readonly: it is a struct that changes in Start and at the waits, and a readonly
    /// field would have those changes made to a copy.
    /// </summary>
    private AsyncTaskMethodBuilder steps;
    /// <summary>
    /// A class instance, so that copies of this struct still end the same operation. It is null
    /// unless the builder comes from Create.
    /// </summary>
    private SimpleAsyncOperation operation;

    public readonly IAwaiter Task => operation;

    public static AsyncAwaitMethodBuilder Create() => new() { operation = new SimpleAsyncOperation() };

    public readonly void SetResult() => operation.Done();

    /// <summary>
    /// Only the text is kept, with type, message and stack trace. Awaiter.GetResult does not throw,
    /// so code that awaits the operation has to look at Error.
    /// </summary>
    public readonly void SetException(Exception exception) => operation.SetError(exception.ToString());

    /// <summary>
    /// Required by the compiler's pattern; steps keeps the machine on the heap by itself.
    /// </summary>
    public readonly void SetStateMachine(IAsyncStateMachine stateMachine) { }

    public void Start<TMachine>(ref TMachine machine) where TMachine : IAsyncStateMachine => steps.Start(ref machine);

    public void AwaitOnCompleted<TAwaiter, TMachine>(ref TAwaiter awaiter, ref TMachine machine)
        where TAwaiter : INotifyCompletion where TMachine : IAsyncStateMachine => steps.AwaitOnCompleted(ref awaiter, ref machine);

    public void AwaitUnsafeOnCompleted<TAwaiter, TMachine>(ref TAwaiter awaiter, ref TMachine machine)
        where TAwaiter : ICriticalNotifyCompletion where TMachine : IAsyncStateMachine => steps.AwaitUnsafeOnCompleted(ref awaiter, ref machine);
}

/// <summary>The same for methods with a result.</summary>
public struct AsyncAwaitMethodBuilder<T>
{
    /// <summary>
    /// Has no type argument although the method has a result, because the value goes straight to
    /// operation.
    /// </summary>
    private AsyncTaskMethodBuilder steps;
    private AsyncCompletionSource<T> operation;

    public readonly IAwaiter<T> Task => operation;

    public static AsyncAwaitMethodBuilder<T> Create() => new() { operation = new AsyncCompletionSource<T>() };

    public readonly void SetResult(T result) => operation.Done(result);

    public readonly void SetException(Exception exception) => operation.SetError(exception.ToString());

    public readonly void SetStateMachine(IAsyncStateMachine stateMachine) { }

    public void Start<TMachine>(ref TMachine machine) where TMachine : IAsyncStateMachine => steps.Start(ref machine);

    public void AwaitOnCompleted<TAwaiter, TMachine>(ref TAwaiter awaiter, ref TMachine machine)
        where TAwaiter : INotifyCompletion where TMachine : IAsyncStateMachine => steps.AwaitOnCompleted(ref awaiter, ref machine);

    public void AwaitUnsafeOnCompleted<TAwaiter, TMachine>(ref TAwaiter awaiter, ref TMachine machine)
        where TAwaiter : ICriticalNotifyCompletion where TMachine : IAsyncStateMachine => steps.AwaitUnsafeOnCompleted(ref awaiter, ref machine);
}
