using Lumaret.Engine.Motion;

namespace Lumaret.Foundation;

public enum EffectType
{
    /// <summary>The class derived from <see cref="EffectShower"/> shows it.</summary>
    Custom,

    /// <summary>A state of an animator.</summary>
    Animator,

    /// <summary>The tween animations below the object that have a certain id.</summary>
    Tween,
}

/// <summary>Shows an effect some time after it was asked for.</summary>
public class EffectShower : Component
{
    public EffectType EffectType { get; set; }

    public Animator? Animator { get; set; }

    public string AnimatorName { get; set; } = "";

    public string TweenId { get; set; } = "";

    /// <summary>In seconds of game time.</summary>
    public float DelayTime { get; set; }

    /// <summary>Shows the effect after the delay, even when the object is hidden by then.</summary>
    public void ShowEffect() => Host.Timers.Register(DelayTime, () =>
    {
        if (!IsDestroyed)
            ShowEffectNow();
    });

    public void ShowEffectImmediately() => ShowEffectNow();

    protected virtual void ShowEffectNow()
    {
        switch (EffectType)
        {
            case EffectType.Custom:
                ShowCustomerEffect();
                break;
            case EffectType.Animator:
                Animator?.Play(AnimatorName);
                break;
            case EffectType.Tween:
                Object.StopTweens();
                DoTweenTools.PlayTween(Object, TweenId);
                break;
        }
    }

    protected virtual void ShowCustomerEffect() { }
}
