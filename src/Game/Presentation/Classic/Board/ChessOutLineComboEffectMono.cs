/*
 * Shows the running streak by reacting to events, and reads the state once at its start for a
 * streak that is already under way. Show brings up the number, ChangeSlider moves the bar, and
 * HideSoon or Hide takes both away. The pending timer and the name of the playing clip decide
 * whether a call shows, bumps or hides.
 */
using Lumaret.Core;
using Lumaret.Engine.Drawing;
using Lumaret.Engine.Motion;
using Lumaret.Presentation.Shared;

namespace Lumaret.Presentation.Classic;

/// <summary>The streak's number on the board's outline, and a bar with the placements that it survives without a clear.</summary>
public sealed class ChessOutLineComboEffectMono : Component
{
    private const int MostSteps = StreakScoreRule.ComboMaxStepsLeft;
    private const float BarSeconds = 0.15f, HideSeconds = 0.2f;
    private const string Shown = "chess_combo_num_show", Hidden = "chess_combo_num_hide";

    /// <summary>
    /// The steps that ChangeSlider drew last; OnStepsLeft compares with them so that a repeated
    /// count does not run the bar again.
    /// </summary>
    private int lastComboLeftStep;
    private GameTimer? hiding;

    public required Animator Animator { get; set; }

    public required Label ComboText { get; set; }

    /// <summary>The bar; all of it is three steps.</summary>
    public required Image Slider { get; set; }

    protected override void OnCreate()
    {
        Listen<Color2ComboEffectBreakEvent>(OnPaidOut);
        Listen<TopComboNumChangeEvent>((_, grown) => Show(grown.ComboNum));
        Listen<Color2ComboEffectInitEvent>((_, now) => Init(now.ComboNum, now.ComboLeftStep));
        Listen<GameReplayEvent>((_, _) => Hide());
        Listen<Color2ComboEffectWarningEvent>(OnStepsLeft);
    }

    protected override void OnStart()
    {
        // Without a controller there is no state to read, and the events alone bring the number
        // up.
        if (GameUIController.Instance is not { } root)
            return;
        root.GetComboState(out int streak, out int left);
        Init(streak, left);
    }

    private void OnStepsLeft(object? sender, Color2ComboEffectWarningEvent happened)
    {
        // A count below zero is taken as zero, which empties the bar and hides the number.
        int left = Math.Max(happened.DataStreakLeftStep, 0);
        if (left == lastComboLeftStep)
            return;
        ChangeSlider(left);
        if (left == 0)
            HideSoon();
    }

    /// <summary>The streak that was paid is read once more before it goes.</summary>
    private void OnPaidOut(object? sender, Color2ComboEffectBreakEvent happened)
    {
        SetText(happened.LastComboNum);
        HideSoon();
    }

    private void Init(int streak, int stepsLeft)
    {
        if (streak <= 0)
        {
            Hide();
            return;
        }
        Show(streak);
        ChangeSlider(Math.Max(stepsLeft, 0));
    }

    private void Show(int streak)
    {
        if (streak <= 0)
            return;
        // A new clear within the 0.2 seconds of HideSoon keeps the number on the screen.
        hiding?.Cancel();
        SetText(streak);
        // A number that is already up only bumps, on a track of its own, instead of appearing
        // anew.
        if (Animator.Playing == Shown)
            Animator.Play("bump", track: 1);
        else
            Animator.Play(Shown);
    }

    private void HideSoon()
    {
        hiding?.Cancel();
        hiding = this.AttachTimer(HideSeconds, Hide);
    }

    private void Hide()
    {
        hiding?.Cancel();
        // Hiding twice, or before anything was shown, plays nothing.
        if (Animator.Playing == Shown)
            Animator.Play(Hidden);
    }

    private void SetText(int streak) => ComboText.Text = $"COMBO X{streak}";

    /// <summary>The bar loses a step, whatever it has shown before.</summary>
    private void ChangeSlider(int stepsLeft)
    {
        lastComboLeftStep = stepsLeft;
        Slider.Object.StopTweens();
        // The fill starts one step above its goal: with two of three steps left it runs from 3/3
        // to 2/3.
        Slider.FillAmount = (stepsLeft + 1f) / MostSteps;
        Slider.FillTo((float)stepsLeft / MostSteps, BarSeconds).Eased(Ease.Linear);
    }
}
