using Lumaret.Presentation.Classic;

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

/// <summary>Always the same effect, in as many copies as play at a time.</summary>
public sealed class SingleEffectAutoInstance<T> : BaseEffectLoader where T : EffectBase, IAutoInstance
{
    private readonly EffectCopies<T> copies;

    public SingleEffectAutoInstance(SceneObject parent, EffectInfo info) => copies = new EffectCopies<T>(parent, info);

    public override EffectBase? GetCurStatePrefab() => copies.GetIdle();
}

/// <summary>An effect for each level of the classic screen. A level without one keeps the last.</summary>
public abstract class MultiLevelEffectPrefabLoader<T>(SceneObject parent) : BaseEffectLoader where T : EffectBase
{
    private readonly Dictionary<GameUILevel, T> effects = [];

    protected T? Current { get; private set; }

    public override EffectBase? GetCurStatePrefab() => Current;

    public virtual void ChangeUILevel(GameUILevel level)
    {
        if (GetPrefab(level) is not { } next)
            return;
        foreach (var effect in effects.Values)
            effect.Object.Active = effect == next;
        Current = next;
    }

    /// <summary>The effect of a level, loaded if it has not been.</summary>
    public T? GetPrefab(GameUILevel level)
    {
        if (!effects.TryGetValue(level, out var effect) && GetEffectInfo(level) is { } info && (effect = EffectManager.LoadEffect<T>(info, parent)) != null)
            effects.Add(level, effect);
        return effect;
    }

    protected abstract EffectInfo? GetEffectInfo(GameUILevel level);
}

/// <summary>An effect for each level, in as many copies as play at a time.</summary>
public abstract class MultiLevelEffectAutoInstanceLoader<T>(SceneObject parent) : BaseEffectLoader where T : EffectBase, IAutoInstance
{
    private EffectCopies<T>? copies;

    public override EffectBase? GetCurStatePrefab() => copies?.GetIdle();

    public void ChangeUILevel(GameUILevel level)
    {
        if (GetEffectInfo(level) is not { } info)
            return;
        copies?.Destroy();
        copies = new EffectCopies<T>(parent, info);
    }

    protected abstract EffectInfo? GetEffectInfo(GameUILevel level);
}

/// <summary>The streak's number.</summary>
public sealed class ColorComboLoader : MultiLevelEffectPrefabLoader<EffectBase>
{
    public ColorComboLoader(SceneObject parent) : base(parent)
    {
        foreach (var level in EffectResourceManager.Instance.ComboEffectInfos.Keys)
            GetPrefab(level); // a streak begins in the middle of a game, where loading would be felt
        ChangeUILevel(GameUILevelManager.FirstLevel);
    }

    protected override EffectInfo? GetEffectInfo(GameUILevel level) => EffectResourceManager.Instance.ComboEffectInfos.GetValueOrDefault(level);
}

/// <summary>All instances of an effect. The first is there from the beginning.</summary>
internal sealed class EffectCopies<T> where T : EffectBase, IAutoInstance
{
    private readonly List<T> copies = [];
    private readonly Func<T?> load;

    public EffectCopies(SceneObject parent, EffectInfo info)
    {
        load = () => EffectManager.LoadEffect<T>(info, parent);
        Add();
    }

    public T? GetIdle() => copies.Find(static copy => !copy.IsPlaying) ?? Add();

    public void Destroy() => copies.ForEach(static copy => copy.Object.Destroy());

    private T? Add()
    {
        var copy = load();
        if (copy != null)
            copies.Add(copy);
        return copy;
    }
}
