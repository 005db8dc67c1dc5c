using System.Globalization;
using Lumaret.Core.Events;
using Lumaret.Engine.Drawing;
using Lumaret.Engine.Motion;
using Lumaret.Presentation.Classic;
using Lumaret.Startup;

namespace Lumaret.Presentation.Shared;

/// <summary>The streak's number, where lines were cleared.</summary>
public sealed class ColorComboTip : EffectBase
{
    private const float ShakeSeconds = 0.1f, EndSeconds = 0.3f, ShownSeconds = 2.3f;

    private Tween? show;

    /// <summary>On the object that is hidden between two shows.</summary>
    public required Animator Animator { get; set; }

    public required Label Number { get; set; }

    public override void ShowEffect(EffectDataBase? data, Action? onEnd)
    {
        if (data is not ComboEffectData combo)
        {
            Logging.LogError($"A combo cannot be shown with {data}");
            return;
        }
        if (combo.CurStreakNum > 2)
            GameEntry.Event.Fire(this, VibrationEvent.Create(VibrationTypeEnum.ContinuousClear).SetTriggerTimes(combo.CurStreakNum));

        show?.Stop();
        Animator.Object.Active = false;
        Object.Position = combo.LocalPosition;
        show = Host.Tweens.Sequence(this)
            .Wait(combo.Delay)
            .Call(() => Begin(combo.CurStreakNum))
            .Wait(ShownSeconds)
            .Call(() => Animator.Object.Active = false);
        this.AttachTimer(combo.Delay + ShakeSeconds, () => Shake(combo));
        this.AttachTimer(combo.Delay + EndSeconds, onEnd);
    }

    private void Begin(int streak)
    {
        Number.Text = streak.ToString(CultureInfo.InvariantCulture);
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
