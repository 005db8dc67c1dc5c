namespace Lumaret.Presentation.Shared;

/// <summary>A score in the look of one level, for top bars that change with the streak.</summary>
public abstract class TopScoreStateBaseMono : EffectBase
{
    public required ScoreTextAnimator ScoreText { get; set; }

    public void SetScore(int score) => ScoreText.ChangeScore(score);

    public void SetScoreImmediately(int score) => ScoreText.SetScoreImmediately(score);

    /// <summary>The streak has ended.</summary>
    public virtual void OnNoStreakState() { }
}
