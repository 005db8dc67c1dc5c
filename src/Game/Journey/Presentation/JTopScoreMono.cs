/*
 * Shows points against a target as a number and a bar. InitData sets both at once and has to come
 * first, since ChangeScore and Part measure against the target it stores.
 */
using System.Globalization;
using Lumaret.Engine.Drawing;
using Lumaret.Engine.Motion;
using Lumaret.Presentation.Shared;

namespace Lumaret.Journey.Presentation;

/// <summary>The way to the points that a level asks for.</summary>
public sealed class JTopScoreMono : Component
{
    private const float FillSeconds = 0.5f;

    /// <summary>
    /// Kept at 1 or more, because Part divides by it.
    /// </summary>
    private int target = 1;

    public required DoubleImageAddSlider Slider { get; set; }

    public required ScoreTextAnimator CurScore { get; set; }

    /// <summary>The badge with the points.</summary>
    public required SceneObject Target { get; set; }

    public required Label TargetScore { get; set; }

    public required ClipPlayer Animator { get; set; }

    public void InitData(int curScore, int targetScore)
    {
        target = Math.Max(targetScore, 1);
        // A fill still running would go on and overwrite the value set next.
        Slider.Object.StopTweens();
        Slider.SetValue(Part(curScore));
        CurScore.SetScoreImmediately(Math.Min(curScore, target));
        TargetScore.Text = target.ToString(CultureInfo.InvariantCulture);
    }

    /// <summary>Points beyond the target are not shown.</summary>
    public void ChangeScore(int curScore)
    {
        // Hidden, it drops the change altogether.
        if (!Object.IsActiveInTree)
            return;
        CurScore.ChangeScore(Math.Min(curScore, target));
        Slider.Object.StopTweens();
        var filling = Slider.DOValue(Part(curScore), FillSeconds);
        if (curScore >= target)
            filling.OnComplete(() => Animator.Play("top_score_scoreslider"));
    }

    /// <summary>
    /// The cast keeps the fraction: 30 of 40 gives 0.75, and 50 of 40 is held at 1.
    /// </summary>
    private float Part(int score) => Math.Min((float)score / target, 1);
}
