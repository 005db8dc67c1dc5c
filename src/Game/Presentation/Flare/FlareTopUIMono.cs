/*
 * Sets scores without counting up and reduces the streak to one state, burning or not. Both the
 * initial state and hiding go through SetTopStreakState, which plays an animation only when that
 * state changes.
 */
using Lumaret.Engine.Motion;
using Lumaret.Presentation.Shared;

namespace Lumaret.Presentation.Flare;

/// <summary>Plain numbers, and a heart that burns as long as a streak has a number.</summary>
public sealed class FlareTopUIMono : BaseTopUIMono
{
    private bool isBurning;

    public required Animator Heart { get; set; }

    public override void InitScore(int curUIScore, int bestScore, bool isNewHigh)
    {
        ScoreText.SetScoreImmediately(curUIScore);
        BestScoreText.SetScoreImmediately(bestScore);
    }

    public override void InitTopComboState(int leftStreakStep, int curStreakNum) => SetTopStreakState(leftStreakStep, curStreakNum);

    public override void SetTopStreakState(int leftStreakStep, int curStreakNum)
    {
        // A streak of 2 with one step left burns; a streak of 1 does not, whatever its steps.
        bool burns = curStreakNum > 1 && leftStreakStep > 0;
        if (burns == isBurning)
            return;
        isBurning = burns;
        // Needed before a burst, since the end of the last shrink switched the heart off.
        Heart.Object.Active = true;
        if (burns)
            Heart.Play("burst", onComplete: () => Heart.Play("beat"));
        else
            Heart.Play("shrink", onComplete: () => Heart.Object.Active = false);
    }

    public override void HideStreakEffect() => SetTopStreakState(0, 0);

    public override void ShowCrownCollected() { }
}
