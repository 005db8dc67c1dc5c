/*
 * Shows a lost level's points or its unreached goals, and goes on to the next try when closed.
 * OnOpen fills the parts and starts Present, which reveals them in turn. The retry button swaps
 * that routine for Leave, which plays the closing clip and closes the form. OnClose then fires the
 * two hiding events before it calls back, so they come ahead of the new try.
 */
using Lumaret.Core;
using Lumaret.Engine.Drawing;
using Lumaret.Engine.Input;
using Lumaret.Engine.Motion;
using Lumaret.Platform;
using Lumaret.Presentation.Shared;

namespace Lumaret.Journey.Presentation;

/// <summary>A level is lost. The form shows how little was missing, and leads to the next try.</summary>
public sealed class RazazorArovOverForm : UGuiForm
{
    private const float GoalsAfter = 0.233f, SecondsBetweenGoals = 0.033f, ButtonAfter = 0.5f, CloseSeconds = 0.4f;

    private Action? onClose;
    /// <summary>
    /// Set by the first press and cleared on opening, because the button can still be pressed while
    /// the closing clip plays.
    /// </summary>
    private bool isLeaving;

    public required Button RetryButton { get; set; }

    public required ClipPlayer FadeAnimator { get; set; }

    public required JHardLevelMono HardLevel { get; set; }

    public required Label Title { get; set; }

    /// <summary>Those that were not reached.</summary>
    public required JGoalRow Goals { get; set; }

    public required JTopScoreMono Score { get; set; }

    protected override void OnInit(object? userData)
    {
        HasBaseFade = false;
        base.OnInit(userData);
        RetryButton.Clicked += OnRetryButtonClicked;
    }

    protected override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        var level = userData as JGameOverFormData ?? throw new ArgumentException("The form needs the level that was lost.", nameof(userData));
        (onClose, isLeaving) = (level.OnClose, false);
        Title.Text = $"Level {level.CurLevelNumber + 1}";
        HardLevel.UpdateHardLevelInfo(level.HardLevelType);
        bool isScore = level.CurJLevelMode == JLevelMode.Score;
        Score.Object.Active = isScore;
        Goals.Object.Active = !isScore;
        // Goals with nothing missing are left out, and a level that asks for points shows none.
        Goals.Show(isScore ? [] : [.. level.CollectionSettings.Where(goal => goal.Missing > 0)]);
        // Hidden until Present brings them in one by one.
        foreach (var goal in Goals.Goals)
            goal.Object.Active = false;
        TipsUIController.Instance?.HideTipNoPlaceLeft();
        JGameUIController.Instance?.Man.Duck();
        GameEntry.Event.Fire(this, VibrationEvent.Create(VibrationTypeEnum.JourneyRoundOver));
        AudioManager.Instance.PlayJourneyLevelFailAudio();
        Run(Present(level));
    }

    /// <summary>However it closes, the next try begins.</summary>
    protected override void OnClose(bool isShutdown)
    {
        base.OnClose(isShutdown);
        Host.Routines.StopAll(this);
        // On a shutdown no new try may begin, so neither the events nor the callback follow.
        if (isShutdown)
            return;
        GameEntry.Event.Fire(this, HideIslandEvent.Create());
        GameEntry.Event.Fire(this, HideHomePageEvent.Create());
        var callback = onClose;
        // Emptied before the call, so that a callback which opens the form again keeps its new
        // one.
        onClose = null;
        callback?.Invoke();
    }

    private IEnumerator<Wait> Present(JGameOverFormData level)
    {
        FadeAnimator.Play("RazazorArov_open");
        // Starts at zero, so that ChangeScore has a way to fill. In a level with goals the score
        // is inactive and ChangeScore returns at once.
        Score.InitData(0, level.TargetScore);
        yield return Wait.Seconds(GoalsAfter);
        Score.ChangeScore(level.CurScore);
        foreach (var goal in Goals.Goals)
        {
            goal.Object.Active = true;
            goal.Animator.Play("item_appear");
            yield return Wait.Seconds(SecondsBetweenGoals);
        }
        // This 0.267 seconds follows the goals, so each goal puts the sound off by 0.033: with
        // three it comes after about 0.6 seconds.
        yield return Wait.Seconds(ButtonAfter - GoalsAfter);
        AudioManager.Instance.PlayButtonAppear();
    }

    private void OnRetryButtonClicked()
    {
        if (isLeaving)
            return;
        isLeaving = true;
        AudioManager.Instance.PlayButtonClickAudio();
        // Keeps Present from going on under the closing clip. It has to come before Run, or it
        // would stop Leave as well.
        Host.Routines.StopAll(this);
        Run(Leave());
    }

    private IEnumerator<Wait> Leave()
    {
        FadeAnimator.Play("RazazorArov_close");
        yield return Wait.Seconds(CloseSeconds);
        Close(ignoreFade: true);
    }
}
