namespace Lumaret.Presentation.Shared;

/// <summary>Tells all who are interested that the classic screen's level has changed.</summary>
public sealed class UILevelChangeComponent
{
    private readonly List<Action<GameUILevel>> realTime = [], atEndOfFrame = [];

    /// <summary>The listener is called within <see cref="ChangeUILevel"/>.</summary>
    public void RegisterRealTimeListener(Action<GameUILevel> action) => Add(realTime, action);

    /// <summary>The listener is called at the end of the frame, once for each change in it.</summary>
    public void RegisterAsyncListener(Action<GameUILevel> action) => Add(atEndOfFrame, action);

    public void UnRegisterRealTimeListener(Action<GameUILevel> action) => realTime.Remove(action);

    public void UnRegisterAsyncListener(Action<GameUILevel> action) => atEndOfFrame.Remove(action);

    public void ChangeUILevel(GameUILevel gameUILevel)
    {
        foreach (var listener in realTime.ToArray()) // they may come and go
            listener(gameUILevel);
        foreach (var listener in atEndOfFrame)
            CoroutineHelper.WaitForEndOfFrame(() => listener(gameUILevel));
    }

    private static void Add(List<Action<GameUILevel>> listeners, Action<GameUILevel> action)
    {
        if (!listeners.Contains(action))
            listeners.Add(action);
    }
}
