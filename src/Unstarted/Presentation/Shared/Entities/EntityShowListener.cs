using Lumaret.Platform;

namespace Lumaret.Presentation.Shared;

/// <summary>Calls back, once and in a later frame, those who have asked for a view. When it is hidden before that, nobody is called.</summary>
public sealed class EntityShowListener : SingletonScript<EntityShowListener>
{
    private readonly Dictionary<int, Action<EntityLogic>> callbacks = [];

    /// <summary>A second callback for the same id takes the place of the first.</summary>
    public void RegisterListener(int id, Action<EntityLogic> action) => callbacks[id] = action;

    protected override void OnSingletonInit() => GameEntry.Event.Subscribe<EntityShownEvent>((_, shown) =>
    {
        if (callbacks.Remove(shown.Id, out var callback))
            callback(shown.Logic);
    });
}
