namespace Lumaret.AdEvents;

/// <summary>
/// Does the library's work, one thing after the other, on a thread of its own. What belongs to that thread needs no locks. It
/// does not keep a closed game running.
/// </summary>
internal sealed class ThreadSwitcher : IDisposable
{
    private readonly TimeProvider clock;
    private readonly AdHelperLog log;
    private readonly Thread thread;
    private readonly PriorityQueue<Action, (long Due, long Number)> queue = new(); // and the lock for all that changes
    private long posted;
    private bool isClosed;

    public ThreadSwitcher(TimeProvider clock, AdHelperLog log)
    {
        (this.clock, this.log) = (clock, log);
        thread = new Thread(Run) { IsBackground = true, Name = "ad events" };
        thread.Start();
    }

    /// <summary>Runs the action in its turn; at once when the caller is there already and wants no delay.</summary>
    public void RunOnSerialThread(Action action, long delayInMillis = 0)
    {
        if (delayInMillis <= 0 && Thread.CurrentThread == thread)
        {
            action();
            return;
        }
        lock (queue)
        {
            // Counted from the start of the machine: nobody can set that clock.
            queue.Enqueue(action, (clock.GetTimestamp() + Math.Max(delayInMillis, 0) * clock.TimestampFrequency / 1000, posted++));
            Monitor.Pulse(queue);
        }
    }

    public void Dispose()
    {
        lock (queue)
        {
            isClosed = true;
            Monitor.Pulse(queue);
        }
    }

    private void Run()
    {
        while (Next() is { } action)
            try
            {
                action();
            }
            catch (Exception fault) // whatever it is, the next one still gets its turn
            {
                log.W?.Invoke($"An ad event is lost: {fault}");
            }
    }

    /// <summary>Waits for what is due next; null at the end.</summary>
    private Action? Next()
    {
        lock (queue)
        {
            while (!isClosed)
                if (!queue.TryPeek(out _, out var next))
                    Monitor.Wait(queue);
                else if (clock.GetElapsedTime(clock.GetTimestamp(), next.Due) is var left && left > TimeSpan.Zero)
                    Monitor.Wait(queue, (int)Math.Ceiling(left.TotalMilliseconds));
                else
                    return queue.Dequeue();
            return null;
        }
    }
}
