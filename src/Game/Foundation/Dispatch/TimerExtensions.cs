namespace Lumaret.Foundation;

public static class TimerExtensions
{
    /// <summary>A timer that ends when its owner is destroyed.</summary>
    public static GameTimer AttachTimer(this Component owner, float duration, Action? onComplete, Action<float>? onUpdate = null, bool isLooped = false, bool useRealTime = false) =>
        owner.Host.Timers.Register(duration, onComplete, onUpdate, isLooped, useRealTime, owner);
}
