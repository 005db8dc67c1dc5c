namespace Lumaret.Foundation;

/// <summary>Actions after some game time. They are no timers: a change of the game mode, which cancels all timers, leaves them alone.</summary>
public static class CustomUpdate
{
    private static Entries Now => Host.Current.Single<Entries>();

    /// <summary>Acts once after a delay, never within this call.</summary>
    /// <returns>An id for <see cref="Remove"/>, from 1 up.</returns>
    public static ulong Add(float delay, Action action) => Now.Add(delay, action);

    /// <summary>Drops an action that has not run yet; an id that is not there is ignored.</summary>
    public static void Remove(ulong id) => Now.Remove(id);

    private sealed class Entries
    {
        private readonly Host host = Host.Current;
        private readonly Dictionary<ulong, Routine> waiting = [];
        private ulong lastId;

        public ulong Add(float delay, Action action)
        {
            ulong id = ++lastId;
            waiting[id] = host.Routines.Start(Steps(id, delay, action), host.Root);
            return id;
        }

        public void Remove(ulong id)
        {
            if (waiting.Remove(id, out var routine))
                routine.Stop();
        }

        private IEnumerator<Wait> Steps(ulong id, float delay, Action action)
        {
            yield return Wait.Seconds(delay);
            waiting.Remove(id);
            action();
        }
    }
}
