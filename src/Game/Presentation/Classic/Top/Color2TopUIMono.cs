/*
 * Writes both scores and picks animator clips for the streak and the crown. The Init methods set a
 * resting state, the others play a change.
 */
using Lumaret.Engine.Motion;
using Lumaret.Presentation.Shared;

namespace Lumaret.Presentation.Classic;

/// <summary>The live top bar. The score dances the more, the more placements the streak has left.</summary>
public sealed class Color2TopUIMono : BaseTopUIMono
{
    public required Animator ScoreHighComboAnimator { get; set; }

    public required Animator BestScoreAnimator { get; set; }

    public override void InitScore(int curUIScore, int bestScore, bool isNewHigh)
    {
        ScoreText.ChangeScore(curUIScore);
        BestScoreText.ChangeScore(bestScore);
        BestScoreAnimator.Play("bestNewScore_idle");
    }

    /// <summary>
    /// The steps alone choose the clip; zero, or anything outside 1 to 3, rests plainly.
    /// </summary>
    public override void InitTopComboState(int leftStreakStep, int curStreakNum) => ScoreHighComboAnimator.Play(leftStreakStep switch
    {
        3 => "top_score_jump_idle",
        2 => "top_score_jump_3_idle",
        1 => "top_score_jump_2_idle",
        _ => "top_score_idle",
    });

    /// <summary>
    /// Without a streak the steps do not count. Clip numbers differ from steps: a streak of 4 with
    /// 2 left plays top_score_jump_3, and with 0 left top_score_jump_1.
    /// </summary>
    public override void SetTopStreakState(int leftStreakStep, int curStreakNum) => ScoreHighComboAnimator.Play(curStreakNum <= 0 ? "top_score_idle" : leftStreakStep switch
    {
        3 => "top_score_jump",
        2 => "top_score_jump_3",
        1 => "top_score_jump_2",
        _ => "top_score_jump_1",
    });

    public override void ShowCrownCollected() => BestScoreAnimator.Play("bestNewScore_jump");
}
