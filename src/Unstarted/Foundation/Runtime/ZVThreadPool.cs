namespace Lumaret.Foundation.Runtime;

/// <summary>How a task of a pool ended.</summary>
public readonly record struct TaskStatus(Exception? InnerException)
{
    public bool Success => InnerException == null;
}

/// <summary>Names a queued task. Every task has its own.</summary>
public sealed class ClientHandle;

/// <summary>Runs tasks in the background, a limited number at a time, in the order in which they were queued.</summary>
public sealed class ZVThreadPool
{
    private readonly record struct TaskHandle(ClientHandle Token, Action Task, Action<TaskStatus>? Callback);

    private readonly Lock access = new();
    private readonly LinkedList<TaskHandle> ready = [];
    private readonly HashSet<ClientHandle> running = [];
    private readonly int maxSize;
    private int workers;

    /// <param name="maxSize">How many tasks may run at the same time.</param>
    public ZVThreadPool(int maxSize = 8)
    {
        ArgumentOutOfRangeException.ThrowIfLessThan(maxSize, 1);
        this.maxSize = maxSize;
    }

    /// <param name="callback">Called on the worker's thread, also when the task has failed.</param>
    public ClientHandle QueueUserTask(Action task, Action<TaskStatus>? callback = null)
    {
        var token = new ClientHandle();
        lock (access)
        {
            ready.AddLast(new TaskHandle(token, task, callback));
            if (workers == maxSize)
                return token;
            workers++;
        }
        ThreadPool.QueueUserWorkItem(static pool => pool.Work(), this, preferLocal: false);
        return token;
    }

    /// <summary>A waiting task never runs. One that runs already ends on its own, but tells nobody.</summary>
    public void CancelUserTask(ClientHandle clientToken)
    {
        lock (access)
        {
            for (var node = ready.First; node != null; node = node.Next)
                if (node.Value.Token == clientToken)
                {
                    ready.Remove(node);
                    return;
                }
            running.Remove(clientToken);
        }
    }

    private void Work()
    {
        while (Next() is { } next)
        {
            Exception? failure = null;
            try
            {
                next.Task();
            }
            catch (Exception e)
            {
                failure = e;
            }
            bool isWanted;
            lock (access)
                isWanted = running.Remove(next.Token);
            if (isWanted)
                Tell(next.Callback, new TaskStatus(failure));
        }
    }

    private TaskHandle? Next()
    {
        lock (access)
        {
            if (ready.First is not { } first)
            {
                workers--;
                return null;
            }
            ready.RemoveFirst();
            running.Add(first.Value.Token);
            return first.Value;
        }
    }

    private static void Tell(Action<TaskStatus>? callback, TaskStatus status)
    {
        try
        {
            callback?.Invoke(status);
        }
        catch (Exception e)
        {
            Logging.LogError(e);
        }
    }
}
