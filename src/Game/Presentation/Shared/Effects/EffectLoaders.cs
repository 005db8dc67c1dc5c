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

/// <summary>One effect for each level of the screen, of which that of the last announced level is shown. A level without one keeps the last.</summary>
public sealed class MultiLevelEffectPrefabLoader<T> : BaseEffectLoader where T : EffectBase
{
    private readonly T?[] effects;
    private T? current;

    public MultiLevelEffectPrefabLoader(SceneObject parent, EffectRow firstRow)
    {
        // All at once: a streak begins in the middle of a game, where loading would be felt.
        effects = [.. EffectResourceManager.Instance.GetLevels(firstRow).Select(info => EffectManager.LoadEffect<T>(info, parent))];
        ChangeUILevel(GameUILevelManager.Instance.CurGameUILevel); // it may have been announced before there was anything to show
    }

    public override T? GetCurStatePrefab() => current;

    public void ChangeUILevel(GameUILevel level)
    {
        if (level == GameUILevel.EndSign)
            level = GameUILevelManager.FirstLevel;
        if (effects[Math.Min((int)level, effects.Length - 1)] is not { } next || next == current)
            return;
        current?.FadeHide();
        next.FadeShow();
        next.Object.Reorder(0); // the one that goes lies above until it is gone
        current = next;
    }
}
