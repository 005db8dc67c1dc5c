namespace Lumaret.Presentation.Shared;

/// <summary>On the root of every effect's template.</summary>
public abstract class EffectBase : Component
{
    /// <summary>The row that it was loaded from.</summary>
    public EffectInfo CurEffectInfo { get; private set; } = EffectInfo.None;

    public virtual void Init(EffectInfo effectInfo) => CurEffectInfo = effectInfo;
}
