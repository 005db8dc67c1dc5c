namespace Lumaret.Foundation.Runtime;

public enum ThreadStatus
{
    CREATED,
    RUNNING,
    STOPED,
}

/// <summary>A background thread of its own, which can be started again when it has ended.</summary>
public abstract class BaseThread
{
    private const int PatienceMs = 3000;

    private readonly Lock access = new();
    private Thread? thread;
    private CancellationTokenSource stop = new();

    public ThreadStatus Status { get; private set; }

    public bool IsAlive => Status == ThreadStatus.RUNNING;

    /// <summary>Does nothing while it runs.</summary>
    public void Start(string? name = null)
    {
        lock (access)
        {
            if (IsAlive)
                return;
            stop = new CancellationTokenSource();
            var token = stop.Token;
            thread = new Thread(() => Work(token)) { IsBackground = true, Name = name };
            Status = ThreadStatus.RUNNING;
            thread.Start();
        }
    }

    /// <summary>Asks the thread to end and waits for it, 3 seconds unless told otherwise.</summary>
    public void Stop(int timeoutMs = PatienceMs)
    {
        stop.Cancel();
        if (thread != Thread.CurrentThread)
            thread?.Join(timeoutMs > 0 ? timeoutMs : PatienceMs);
    }

    /// <summary>The thread's work, until it is done or asked to stop.</summary>
    protected abstract void Run(CancellationToken stop);

    private void Work(CancellationToken token)
    {
        try
        {
            Run(token);
        }
        catch (OperationCanceledException)
        {
            // asked to stop while it waited
        }
        catch (Exception e)
        {
            Logging.LogError(e);
        }
        finally
        {
            Status = ThreadStatus.STOPED;
        }
    }
}
