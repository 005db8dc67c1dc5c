namespace Lumaret.Foundation.Runtime;

public enum Status
{
    /// <summary>Not started.</summary>
    Unknow,
    Pending,
    Running,
    Success,
    Failed,
    Canceled,
}

/// <summary>A piece of work that waits for its turn in a queue, and an operation that others can wait for.</summary>
public abstract class CommandBase(CommandQueue? queue = null) : AwaitAble
{
    private CommandQueue? queue = queue;

    public Status Status { get; private set; }

    /// <summary>Names the queue where none is given.</summary>
    protected virtual int Layer => CommandQueueMgr.Normal;

    /// <exception cref="InvalidOperationException">It has been started and not reset.</exception>
    public void Start()
    {
        if (Status != Status.Unknow)
            throw new InvalidOperationException("the command has start");
        Status = Status.Pending;
        queue ??= CommandQueueMgr.GetQueue(Layer);
        queue.Add(this);
    }

    public void Reset()
    {
        Status = Status.Unknow;
        StartAnew();
    }

    public override void Cancel()
    {
        if (Finish(() => (Status, Error) = (Status.Canceled, "cancel by user")))
            OnCancel();
    }

    /// <summary>Does the work. What it throws becomes the error, and comes out of this call too.</summary>
    internal async Task Execute()
    {
        if (IsDone)
            return; // cancelled while it waited
        Status = Status.Running;
        try
        {
            await OnExecute();
            Finish(() => Status = Error == "" ? Status.Success : Status.Failed);
        }
        catch (Exception e)
        {
            Finish(() => (Status, Error) = (Status.Failed, e.ToString()));
            throw;
        }
    }

    protected abstract Task OnExecute();
}

/// <summary>Runs commands in their order, a limited number at a time. Used on the main thread.</summary>
/// <param name="unobserved">Gets what commands throw.</param>
public sealed class CommandQueue(int jobs = 1, Action<Exception>? unobserved = null)
{
    private readonly Queue<CommandBase> pending = new();
    private readonly List<CommandBase> running = [];

    public void CancelAll()
    {
        CommandBase[] all = [.. running, .. pending];
        pending.Clear();
        foreach (var command in all)
            command.Cancel();
    }

    internal void Add(CommandBase command)
    {
        pending.Enqueue(command);
        Continue();
    }

    private void Continue()
    {
        while (running.Count < jobs && pending.TryDequeue(out var command))
        {
            running.Add(command);
            _ = Run(command);
        }
    }

    private async Task Run(CommandBase command)
    {
        try
        {
            await command.Execute();
        }
        catch (Exception e)
        {
            unobserved?.Invoke(e);
        }
        finally
        {
            running.Remove(command);
            Continue();
        }
    }
}

/// <summary>A queue for each layer.</summary>
public static class CommandQueueMgr
{
    public const int Normal = 0;

    /// <summary>Gets what commands throw. Without a handler it is logged.</summary>
    public static event Action<Exception>? UnobservedException
    {
        add => Now.Unobserved += value;
        remove => Now.Unobserved -= value;
    }

    private static Layers Now => Host.Current.Single<Layers>();

    /// <summary>Sets how many commands of a layer run at a time, before its queue is used. Without this it is one.</summary>
    public static void Add(int layer, int jobs)
    {
        if (!Now.Queues.TryAdd(layer, new CommandQueue(jobs, Now.Publish)))
            throw new ArgumentException($"the layer has exist {layer}");
    }

    public static CommandQueue GetQueue(int layer)
    {
        if (!Now.Queues.TryGetValue(layer, out var queue))
            Now.Queues[layer] = queue = new CommandQueue(unobserved: Now.Publish);
        return queue;
    }

    private sealed class Layers
    {
        public Dictionary<int, CommandQueue> Queues { get; } = [];

        public Action<Exception>? Unobserved { get; set; }

        public void Publish(Exception exception)
        {
            if (Unobserved != null)
                Unobserved(exception);
            else
                Logger.GlobalLogger.LogException(exception);
        }
    }
}
