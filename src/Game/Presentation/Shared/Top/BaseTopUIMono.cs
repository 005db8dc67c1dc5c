using Lumaret.Engine.Motion;

namespace Lumaret.Presentation.Shared;

/// <summary>How a style draws the top bar.</summary>
public abstract class BaseTopUIMono : Component
{
    /// <summary>Where the crown of a new best score flies to.</summary>
    public required SceneObject BestScoreCrown { get; set; }

    /// <summary>The score has grown.</summary>
    public abstract void SetScoreUI(int curUIScore, bool isNewHigh);

    /// <summary>Shows scores from scratch.</summary>
    public abstract void InitScore(int curUIScore, int bestScore);

    /// <summary>Shows a streak from scratch.</summary>
    public abstract void InitTopComboState(int leftStreakStep, int curStreakNum);

    /// <summary>Shows the streak after a placement.</summary>
    public abstract void SetTopStreakState(int leftStreakStep, int curStreakNum);

    public abstract void ShowCrownCollected();
}

/// <summary>The live top bar. The score dances the more, the more placements the streak has left.</summary>
public sealed class Color2TopUIMono : BaseTopUIMono
{
    public required ScoreTextAnimator BestScoreText { get; set; }

    public required ScoreTextAnimator NormalScoreText { get; set; }

    public required Animator ScoreHighComboAnimator { get; set; }

    public required Animator BestScoreAnimator { get; set; }

    public override void SetScoreUI(int curUIScore, bool isNewHigh)
    {
        NormalScoreText.ChangeScore(curUIScore);
        if (isNewHigh && curUIScore > BestScoreText.CurScore) // what beats it may be points that are still to come
            BestScoreText.ChangeScore(curUIScore);
    }

    public override void InitScore(int curUIScore, int bestScore)
    {
        NormalScoreText.ChangeScore(curUIScore);
        BestScoreText.ChangeScore(bestScore);
        BestScoreAnimator.Play("bestNewScore_idle");
    }

    public override void InitTopComboState(int leftStreakStep, int curStreakNum) => ScoreHighComboAnimator.Play(leftStreakStep switch
    {
        3 => "top_score_jump_idle",
        2 => "top_score_jump_3_idle",
        1 => "top_score_jump_2_idle",
        _ => "top_score_idle",
    });

    public override void SetTopStreakState(int leftStreakStep, int curStreakNum) => ScoreHighComboAnimator.Play(curStreakNum <= 0 ? "top_score_idle" : leftStreakStep switch
    {
        3 => "top_score_jump",
        2 => "top_score_jump_3",
        1 => "top_score_jump_2",
        _ => "top_score_jump_1",
    });

    public override void ShowCrownCollected() => BestScoreAnimator.Play("bestNewScore_jump");
}
