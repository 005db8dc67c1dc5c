using System.Globalization;
using Lumaret.Core;
using Lumaret.Engine.Drawing;
using Lumaret.Engine.Input;
using Lumaret.Engine.Motion;
using Lumaret.Platform;
using Lumaret.Presentation.Shared;

namespace Lumaret.Journey.Presentation;

/// <summary>The feast for a level that has been won, with a crown for the last of all. Who opens it closes it.</summary>
public sealed class JourneyLevelWinTipForm : UGuiForm
{
    private const float FeastSeconds = 1.5f, CrownFallsSeconds = 1.7f;

    private static readonly string[] Cheers = ["Well Done!", "Wonderful!", "Fantastic!", "Brilliant!"];

    private Action? onSeen;

    public required ClipPlayer FadeSkeleton { get; set; }

    public required Label Cheer { get; set; }

    public required Figure Man { get; set; }

    /// <summary>Leaves its place to the crown.</summary>
    public required SceneObject TopStar { get; set; }

    /// <summary>What is seen after the last level only.</summary>
    public required Animator Crowning { get; set; }

    public required Label LevelCount { get; set; }

    /// <summary>Leads on from there, when the player likes.</summary>
    public required Button ContinueButton { get; set; }

    protected override void OnInit(object? userData)
    {
        HasBaseFade = false;
        base.OnInit(userData);
        ContinueButton.Clicked += OnContinueButtonClicked;
    }

    /// <param name="userData">The <see cref="JLevelWonData"/>.</param>
    protected override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        var won = userData as JLevelWonData;
        onSeen = won?.OnSeen;
        bool isLast = won?.LastLevel != null;
        (TopStar.Active, Crowning.Object.Active) = (!isLast, isLast);
        LevelCount.Text = won?.LastLevel?.ToString(CultureInfo.InvariantCulture) ?? "";
        Cheer.Text = isLast ? "Journey Complete!" : Cheers[Host.EffectRandom.Next(Cheers.Length)];
        JGameUIController.Instance?.Man.Duck();
        GameEntry.Event.Fire(this, VibrationEvent.Create(VibrationTypeEnum.JourneyRoundOver));
        AudioManager.Instance.PlayJourneyLevelCompleteAudio();
        FadeSkeleton.Play("animation");
        Run(isLast ? Crown() : Celebrate());
    }

    /// <summary>What this feast has not told by now must not reach into the next.</summary>
    protected override void OnClose(bool isShutdown)
    {
        base.OnClose(isShutdown);
        Host.Routines.StopAll(this);
    }

    private IEnumerator<Wait> Celebrate()
    {
        yield return Wait.Seconds(FeastSeconds);
        onSeen?.Invoke();
    }

    private IEnumerator<Wait> Crown()
    {
        Crowning.Play("crown", onComplete: () => Crowning.Play("fireworks"));
        yield return Wait.Seconds(CrownFallsSeconds);
        GameEntry.Event.Fire(this, VibrationEvent.Create(VibrationTypeEnum.NewRecord));
        AudioManager.Instance.PlayNewBestScoreAudio();
        Man.Play("guffaw", loop: true);
    }

    private void OnContinueButtonClicked()
    {
        AudioManager.Instance.PlayButtonClickAudio();
        onSeen?.Invoke();
    }
}
