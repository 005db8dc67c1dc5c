namespace Lumaret.Foundation.Runtime;

/// <summary>The base of operations that somebody else brings to their end, on any thread.</summary>
public class AwaitAble : IAwaiter
{
    private readonly Lock access = new();
    private Action<IAwaiter>? handlers;
    private SynchronizationContext? context;
    private volatile bool isDone;
    private string error = "";

    public event Action<IAwaiter>? OnCompleted
    {
        add
        {
            lock (access)
                if (!isDone)
                    handlers += value;
        }
        remove
        {
            lock (access)
                handlers -= value;
        }
    }

    public bool IsDone => isDone;

    public virtual bool IsValid => true;

    public virtual string Error
    {
        get => error;
        protected set => error = value;
    }

    /// <summary>Has the handlers called where the calling code runs, such as the main thread.</summary>
    public void ContinueOnCapturedContext() => context = SynchronizationContext.Current;

    /// <summary>Ends it with an error; without a text it counts as cancelled. When it has ended, only the text changes.</summary>
    public void SetError(string text)
    {
        text = text == "" ? AwaiterError.Cancel : text;
        if (!Finish(() => Error = text))
            Error = text;
        else
            OnCancel();
    }

    /// <summary>Ends it, with an error unless it has one. Does nothing when it has ended.</summary>
    public virtual void Cancel()
    {
        if (Finish(() => error = error == "" ? AwaiterError.Cancel : error))
            OnCancel();
    }

    /// <summary>Called after the handlers when it is cancelled.</summary>
    protected virtual void OnCancel() { }

    /// <summary>Ends it and calls the handlers.</summary>
    /// <param name="last">What changes with the end. It is left out when somebody else has been faster.</param>
    /// <returns>Whether this call has ended it.</returns>
    protected bool Finish(Action? last = null)
    {
        Action<IAwaiter>? waiting;
        lock (access)
        {
            if (isDone)
                return false;
            last?.Invoke();
            isDone = true;
            (waiting, handlers) = (handlers, null);
        }
        if (waiting == null)
            return true;
        if (context != null && context != SynchronizationContext.Current)
            context.Post(_ => waiting(this), null);
        else
            waiting(this);
        return true;
    }

    /// <summary>Makes it ready to end once more.</summary>
    protected void StartAnew()
    {
        lock (access)
            (isDone, Error) = (false, "");
    }
}
