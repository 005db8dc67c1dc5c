namespace Lumaret.Presentation.Shared;

/// <summary>On the root of every effect's template.</summary>
public abstract class EffectBase : Component
{
    /// <summary>The row that it was loaded from.</summary>
    public EffectInfo CurEffectInfo { get; private set; } = EffectInfo.None;

    public void Init(EffectInfo effectInfo)
    {
        CurEffectInfo = effectInfo;
        foreach (var part in Object.AllBelow<LevelColourMono>(includeInactive: true))
            part.Take(effectInfo.Level);
    }

    public virtual void ShowEffect(EffectDataBase? data) { }

    /// <summary>Takes its place on the screen, where it stays for one level.</summary>
    public virtual void FadeShow() => Object.Active = true;

    /// <summary>Leaves it to that of another level.</summary>
    public virtual void FadeHide() => Object.Active = false;

    /// <summary>Ends it wherever it is, even before it has begun.</summary>
    public virtual void HideEffect()
    {
        Host.Tweens.Stop(this);
        Object.Active = false;
    }
}

/// <summary>An effect of which several can play side by side.</summary>
public abstract class AutoInstanceEffectBase : EffectBase
{
    /// <summary>Whether it is busy, so that the next show needs another copy.</summary>
    public bool IsPlaying => Host.Tweens.IsMoving(this);
}
