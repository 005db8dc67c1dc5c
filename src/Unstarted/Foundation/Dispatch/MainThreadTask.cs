namespace Lumaret.Foundation;

/// <summary>Brings work to the main thread, the only one that may touch the game's state.</summary>
public static class MainThreadTask
{
    public static bool IsMainThread() => Host.Current.MainThread.IsCurrent;

    /// <summary>Runs the action on the main thread and returns when it has ended, well or not, or when the game ends.</summary>
    public static void RunTask(Action action) => Host.Current.MainThread.Send(_ => action(), null);

    /// <summary>
    /// Runs the action in the next frame, or in this one when it is still updating. Any thread may call. What one of
    /// these actions adds runs right after the others.
    /// </summary>
    /// <param name="ignoreIfExists">Whether the action is left out when it is waiting already.</param>
    public static void AddTask(Action action, bool ignoreIfExists = false) => Host.Current.Single<Tasks>().Add(action, ignoreIfExists);

    private sealed class Tasks
    {
        private readonly Host host = Host.Current;
        private readonly List<Action> waiting = [];

        public void Add(Action action, bool ignoreIfExists)
        {
            lock (waiting)
            {
                if (ignoreIfExists && waiting.Contains(action))
                    return;
                waiting.Add(action);
                if (waiting.Count > 1)
                    return; // somebody has asked for a turn already
            }
            host.Post(Run);
        }

        private void Run()
        {
            while (Next() is { } action)
                try
                {
                    action();
                }
                catch (Exception fault)
                {
                    host.Report(fault);
                }
        }

        // Taken one by one, so that no action runs under the lock.
        private Action? Next()
        {
            lock (waiting)
            {
                if (waiting.Count == 0)
                    return null;
                var action = waiting[0];
                waiting.RemoveAt(0);
                return action;
            }
        }
    }
}
