namespace Lumaret.Presentation.Shared;

/// <summary>Keeps the effect of one place on the screen ready.</summary>
public abstract class BaseEffectLoader
{
    /// <returns>The instance to show now, or null when it cannot be loaded. The next call tries again.</returns>
    public abstract EffectBase? GetCurStatePrefab();
}

/// <summary>Always the same effect.</summary>
public sealed class SingleEffectPrefabLoader<T> : BaseEffectLoader where T : EffectBase
{
    private readonly Func<T?> load;
    private T? effect;

    public SingleEffectPrefabLoader(SceneObject parent, EffectInfo info)
    {
        load = () => EffectManager.LoadEffect<T>(info, parent);
        effect = load();
    }

    public override EffectBase? GetCurStatePrefab() => effect ??= load();
}

/// <summary>Always the same effect, in as many copies as play at a time. The first is there from the beginning.</summary>
public sealed class SingleEffectAutoInstance<T> : BaseEffectLoader where T : AutoInstanceEffectBase
{
    private readonly List<T> copies = [];
    private readonly Func<T?> load;

    public SingleEffectAutoInstance(SceneObject parent, EffectInfo info)
    {
        load = () => EffectManager.LoadEffect<T>(info, parent);
        Add();
    }

    public override EffectBase? GetCurStatePrefab() => copies.Find(static copy => !copy.IsPlaying) ?? Add();

    private T? Add()
    {
        var copy = load();
        if (copy != null)
            copies.Add(copy);
        return copy;
    }
}

/// <summary>The streak's number, in the look of the classic screen's level. A level without one keeps the last.</summary>
public sealed class ColorComboLoader : BaseEffectLoader
{
    private readonly Dictionary<GameUILevel, EffectBase> effects = [];
    private EffectBase? current;

    public ColorComboLoader(SceneObject parent)
    {
        // All at once: a streak begins in the middle of a game, where loading would be felt.
        foreach (var (level, info) in EffectResourceManager.Instance.ComboEffectInfos)
            if (EffectManager.LoadEffect<EffectBase>(info, parent) is { } effect)
                effects.Add(level, effect);
        ChangeUILevel(GameUILevelManager.FirstLevel);
    }

    public override EffectBase? GetCurStatePrefab() => current;

    public void ChangeUILevel(GameUILevel level)
    {
        if (!effects.TryGetValue(level, out var next))
            return;
        foreach (var effect in effects.Values)
            effect.Object.Active = effect == next;
        current = next;
    }
}
