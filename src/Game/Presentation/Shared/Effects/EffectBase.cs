namespace Lumaret.Presentation.Shared;

/// <summary>On the root of every effect's template.</summary>
public abstract class EffectBase : Component
{
    /// <summary>The row that it was loaded from.</summary>
    public EffectInfo CurEffectInfo { get; private set; } = EffectInfo.None;

    public virtual void Init(EffectInfo effectInfo) => CurEffectInfo = effectInfo;

    /// <param name="onEnd">Called when the effect has done what others wait for. It may still be fading.</param>
    public virtual void ShowEffect(EffectDataBase? data, Action? onEnd) { }

    public virtual void HideEffect() { }
}

/// <summary>An effect of which several can play side by side.</summary>
public interface IAutoInstance
{
    /// <summary>Whether it is busy, so that the next show needs another copy.</summary>
    bool IsPlaying { get; }
}

public abstract class AutoInstanceEffectBase : EffectBase, IAutoInstance
{
    public bool IsPlaying { get; protected set; }
}
