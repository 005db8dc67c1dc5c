using System.Globalization;
using Lumaret.Core;
using Lumaret.Engine.Drawing;
using Lumaret.Engine.Motion;
using Lumaret.Platform;

namespace Lumaret.Presentation.Shared;

/// <summary>The streak's number, where lines were cleared.</summary>
public sealed class ColorComboTip : EffectBase
{
    private const float ShakeSeconds = 0.1f, ShownSeconds = 2.3f;

    /// <summary>On the object that is hidden between two shows.</summary>
    public required Animator Animator { get; set; }

    public required Label Number { get; set; }

    /// <summary>Whether the first clear of a streak has a number, too.</summary>
    public bool NumbersFirst { get; set; } = true;

    public override void ShowEffect(EffectDataBase? data)
    {
        if (data is not ComboEffectData combo)
        {
            Logging.LogError($"A combo cannot be shown with {data}");
            return;
        }
        if (combo.CurStreakNum > 2)
            GameEntry.Event.Fire(this, VibrationEvent.Create(VibrationTypeEnum.ContinuousClear).SetTriggerTimes(combo.CurStreakNum));

        HideEffect(); // the last one may still be seen
        Object.Position = combo.LocalPosition;
        Host.Tweens.Sequence(this)
            .Wait(combo.Delay)
            .Call(() => Begin(combo.CurStreakNum))
            .Wait(ShakeSeconds)
            .Call(() => Shake(combo))
            .Wait(ShownSeconds - ShakeSeconds)
            .Call(HideEffect);
    }

    /// <summary>The tip itself stays active: only one level's is.</summary>
    public override void HideEffect()
    {
        Host.Tweens.Stop(this);
        Animator.Object.Active = false;
    }

    private void Begin(int streak)
    {
        Number.Text = streak > 1 || NumbersFirst ? streak.ToString(CultureInfo.InvariantCulture) : "";
        Animator.Object.Active = true;
        Animator.Play("show");
    }

    private void Shake(ComboEffectData combo)
    {
        if (combo.CurStreakNum > 1)
            GameEntry.Event.Fire(this, ScreenShakeEvent.Create());
        if (combo.ColorUILevel != GameUILevel.Level1)
            ChessBoardUIController.Instance?.ShowHighStreakEffect();
    }
}
