namespace Lumaret.Foundation;

public static class TimerExtensions
{
    /// <summary>A timer that ends when its owner is destroyed.</summary>
    public static GameTimer AttachTimer(this Component owner, float duration, Action? onComplete, Action<float>? onUpdate = null, bool isLooped = false, bool useRealTime = false) =>
        owner.Host.Timers.Register(duration, onComplete, onUpdate, isLooped, useRealTime, owner);

    /// <summary>Acts again and again.</summary>
    /// <param name="duration">Until the first time; 0 acts within this call.</param>
    /// <param name="runCount">How often; below 0 there is no end.</param>
    /// <param name="interval">From one time to the next.</param>
    /// <param name="onAction">Gets the number of the time, from 1 up.</param>
    /// <returns>Ends it all; null when nothing is left to wait for.</returns>
    public static Action? Register(float duration, int runCount, float interval, Action<int> onAction, bool useRealTime = false, Component? autoDestroyOwner = null)
    {
        var timers = Host.Current.Timers;
        int count = 0;
        GameTimer? timer = null;
        if (runCount == 0)
            return null;
        if (duration != 0)
            timer = timers.Register(duration, First, useRealTime: useRealTime, owner: autoDestroyOwner);
        else
            First();
        return timer == null ? null : () => timer.Cancel();

        void First()
        {
            onAction(++count);
            if (count != runCount)
                timer = timers.Register(interval, Next, isLooped: true, useRealTime: useRealTime, owner: autoDestroyOwner);
        }

        void Next()
        {
            if (++count == runCount)
                timer?.Cancel();
            onAction(count);
        }
    }
}
