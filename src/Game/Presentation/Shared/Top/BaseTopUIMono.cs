namespace Lumaret.Presentation.Shared;

/// <summary>How a style draws the top bar.</summary>
public abstract class BaseTopUIMono : Component
{
    /// <summary>Where the crown of a new best score flies to.</summary>
    public required SceneObject BestScoreCrown { get; set; }

    public required ScoreTextAnimator ScoreText { get; set; }

    public required ScoreTextAnimator BestScoreText { get; set; }

    /// <summary>Hidden while the tutorial speaks there, when its bubble would not cover all of it.</summary>
    public SceneObject? PlaceOfWords { get; set; }

    /// <summary>The score has grown.</summary>
    public virtual void SetScoreUI(int curUIScore, bool isNewHigh)
    {
        ScoreText.ChangeScore(curUIScore);
        if (isNewHigh && curUIScore > BestScoreText.CurScore) // what beats it may be points that are still to come
            BestScoreText.ChangeScore(curUIScore);
    }

    /// <summary>Shows scores from scratch.</summary>
    public abstract void InitScore(int curUIScore, int bestScore, bool isNewHigh);

    /// <summary>Shows a streak from scratch.</summary>
    public abstract void InitTopComboState(int leftStreakStep, int curStreakNum);

    /// <summary>Shows the streak after a placement.</summary>
    public abstract void SetTopStreakState(int leftStreakStep, int curStreakNum);

    /// <summary>A round begins without a streak.</summary>
    public virtual void HideStreakEffect() { }

    public abstract void ShowCrownCollected();
}
