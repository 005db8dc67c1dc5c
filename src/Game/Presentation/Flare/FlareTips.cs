using System.Numerics;
using Lumaret.Engine.Drawing;
using Lumaret.Engine.Motion;
using Lumaret.Presentation.Shared;

namespace Lumaret.Presentation.Flare;

/// <summary>The streak's number stands to the right of its word, so it needs the more room there the more digits it has.</summary>
public sealed class FlareTipsUIController : TipsUIController
{
    private const float WordAlone = 329, NumberX = 176;

    /// <summary>As large as a number is when it appears.</summary>
    private const float DigitWidth = 189;

    protected override Vector2 PlaceCombo(Vector2 centre, int curStreakNum)
    {
        int digits = curStreakNum switch { >= 100 => 3, >= 10 => 2, _ => 1 };
        float most = curStreakNum > 1 ? Screen.Design.X / 2 - NumberX - digits * DigitWidth : WordAlone;
        return Vector2.Clamp(centre, new(Math.Min(-160, most), -361), new(most, 361));
    }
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
