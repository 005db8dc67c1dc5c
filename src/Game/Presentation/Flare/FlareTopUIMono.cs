using Lumaret.Engine.Motion;
using Lumaret.Presentation.Shared;

namespace Lumaret.Presentation.Flare;

/// <summary>Plain numbers, and a heart that burns while a round goes on in a streak.</summary>
public sealed class FlareTopUIMono : BaseTopUIMono
{
    private const string Beat = "beat", Shrink = "shrink";

    private int curComboLevel;

    public required Animator Heart { get; set; }

    public override void InitScore(int curUIScore, int bestScore, bool isNewHigh)
    {
        ScoreText.SetScoreImmediately(curUIScore);
        BestScoreText.SetScoreImmediately(bestScore);
    }

    public override void InitTopComboState(int leftStreakStep, int curStreakNum)
    {
        if (leftStreakStep <= 0 && curComboLevel > 0)
            HideStreakEffect();
        else
        {
            Heart.Object.Active = curStreakNum > 1 && leftStreakStep > 0;
            if (Heart.Object.Active)
                Heart.Play("burst", onComplete: () => Heart.Play(Beat));
        }
        curComboLevel = leftStreakStep;
    }

    /// <summary>The heart tells how the round has begun; placements leave it alone.</summary>
    public override void SetTopStreakState(int leftStreakStep, int curStreakNum) { }

    public override void HideStreakEffect()
    {
        if (Heart.Object.Active && Heart.Playing != Shrink)
            Heart.Play(Shrink, onComplete: () => Heart.Object.Active = false);
    }

    public override void ShowCrownCollected() { }
}
