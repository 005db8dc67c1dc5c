using System.Globalization;
using Lumaret.Engine.Drawing;
using Lumaret.Platform;

namespace Lumaret.Presentation.Shared;

/// <summary>A score that counts up to its new value.</summary>
public sealed class ScoreTextAnimator : Component
{
    private GameTimer? counting;
    private long shown;

    public required Label Label { get; set; }

    /// <summary>The score that will be shown in the end.</summary>
    public long CurScore { get; private set; }

    public void ChangeScore(long score, Action? onComplete = null)
    {
        counting?.Cancel();
        CurScore = score;
        if (score < shown || !Object.IsActiveInTree) // nobody loses points, so it is another round's; or nobody sees it count
        {
            SetScoreText(score);
            onComplete?.Invoke();
            return;
        }
        float seconds = (score - shown) switch { >= 100 => 0.6f, >= 10 => 0.36f, _ => 0.12f };
        counting = MathTools.ConstantSpeedIncrease(shown, score, seconds, SetScoreText, end =>
        {
            SetScoreText(end);
            onComplete?.Invoke();
        });
    }

    public void SetScoreImmediately(long score)
    {
        counting?.Cancel();
        CurScore = score;
        SetScoreText(score);
    }

    public void AddScore(long score) => ChangeScore(CurScore + score);

    private void SetScoreText(long score)
    {
        shown = score;
        Label.Text = Look.Current.UseThousandSeparator ? MathTools.ThousandSeparator(score) : score.ToString(CultureInfo.InvariantCulture);
    }
}
