namespace Lumaret.Engine;

/// <summary>
/// The thread that runs a host's frames, for those who are on another. As synchronization context of the frames it also
/// brings the code after an <c>await</c> back into them.
/// </summary>
public sealed class MainThread(Host host) : SynchronizationContext
{
    private readonly record struct Work(SendOrPostCallback Action, object? State, ManualResetEventSlim? Done);

    private readonly Lock access = new();
    private List<Work> queue = [], running = [];
    private int threadId = Environment.CurrentManagedThreadId;
    private bool isClosed;

    /// <summary>Whether the calling code runs on it.</summary>
    public bool IsCurrent => Environment.CurrentManagedThreadId == threadId;

    /// <summary>Runs the action in the next frame, or later in this one when its updates are not over.</summary>
    public override void Post(SendOrPostCallback action, object? state) => Add(new Work(action, state, Done: null));

    /// <summary>
    /// Runs the action and returns when it has ended, well or not: at once on the main thread, from others in the next
    /// frame. When the host ends before that, it returns without having run it.
    /// </summary>
    public override void Send(SendOrPostCallback action, object? state)
    {
        if (IsCurrent)
        {
            action(state);
            return;
        }
        using var done = new ManualResetEventSlim();
        if (Add(new Work(action, state, done)))
            done.Wait();
    }

    public override SynchronizationContext CreateCopy() => this;

    /// <summary>Tests may step a host now from one thread, now from another.</summary>
    internal void Claim() => threadId = Environment.CurrentManagedThreadId;

    internal void Run()
    {
        lock (access)
            (queue, running) = (running, queue);
        // Only what was there: an action that posts itself again runs once a frame.
        foreach (var work in running)
        {
            host.Try(static w => w.Action(w.State), work);
            work.Done?.Set();
        }
        running.Clear();
    }

    /// <summary>Lets go of all who wait, now and from now on.</summary>
    internal void Close()
    {
        lock (access)
        {
            isClosed = true;
            foreach (var work in queue)
                work.Done?.Set();
            queue.Clear();
        }
    }

    private bool Add(Work work)
    {
        lock (access)
        {
            if (!isClosed)
                queue.Add(work);
            return !isClosed;
        }
    }
}
