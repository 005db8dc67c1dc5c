using Lumaret.Core;
using Lumaret.Engine.Drawing;
using Lumaret.Engine.Motion;
using Lumaret.Platform;
using Lumaret.Presentation.Shared;

namespace Lumaret.Journey.Presentation;

/// <summary>The feast for a level that has been won. Who opens it closes it.</summary>
public sealed class JourneyLevelWinTipForm : UGuiForm
{
    private const float FeastSeconds = 1.5f;

    private static readonly string[] Cheers = ["Well Done!", "Wonderful!", "Fantastic!", "Brilliant!"];

    public required ClipPlayer FadeSkeleton { get; set; }

    public required Label Cheer { get; set; }

    protected override void OnInit(object? userData)
    {
        HasBaseFade = false;
        base.OnInit(userData);
    }

    /// <param name="userData">Called when it has been seen, unless it is closed before.</param>
    protected override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        Cheer.Text = Cheers[Host.EffectRandom.Next(Cheers.Length)];
        JGameUIController.Instance?.Man.Duck();
        GameEntry.Event.Fire(this, VibrationEvent.Create(VibrationTypeEnum.JourneyRoundOver));
        AudioManager.Instance.PlayJourneyLevelCompleteAudio();
        FadeSkeleton.Play("animation");
        Run(Celebrate(userData as Action));
    }

    /// <summary>What this feast has not told by now must not reach into the next.</summary>
    protected override void OnClose(bool isShutdown)
    {
        base.OnClose(isShutdown);
        Host.Routines.StopAll(this);
    }

    private static IEnumerator<Wait> Celebrate(Action? onSeen)
    {
        yield return Wait.Seconds(FeastSeconds);
        onSeen?.Invoke();
    }
}
