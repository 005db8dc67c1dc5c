using System.Numerics;
using Lumaret.Engine.Motion;
using Lumaret.Presentation.Shared;

namespace Lumaret.Presentation.Flare;

/// <summary>The streak's number stands to the right of its word, so it needs the more room there the more digits it has.</summary>
public sealed class FlareTipsUIController : TipsUIController
{
    protected override Vector2 PlaceCombo(Vector2 centre, int curStreakNum) =>
        Vector2.Clamp(centre, new(-160, -361), new(curStreakNum switch { >= 10 => 115, > 1 => 188, _ => 329 }, 361));
}

/// <summary>Announces a new best score in a place of its own, and leaves the crown where it is.</summary>
public sealed class FlareNewHighScoreTip : EffectBase
{
    public required Animator Animator { get; set; }

    public override void ShowEffect(EffectDataBase? data)
    {
        HideEffect(); // the last one may still be seen
        Host.Tweens.Sequence(this)
            .Wait(data?.Delay ?? 0)
            .Call(() =>
            {
                AudioManager.Instance.PlayGamingNewScoreAudio();
                Object.Active = true;
                Animator.Play("show");
            })
            .Wait(CurEffectInfo.Duration)
            .Call(() => Object.Active = false);
    }
}
