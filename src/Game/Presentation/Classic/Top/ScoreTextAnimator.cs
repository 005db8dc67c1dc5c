using System.Globalization;
using Lumaret.Engine.Drawing;

namespace Lumaret.Presentation.Classic;

/// <summary>A score that counts up to its new value.</summary>
public sealed class ScoreTextAnimator : Component
{
    private GameTimer? counting;

    public required Label Label { get; set; }

    /// <summary>The score that will be shown in the end.</summary>
    public long CurScore { get; private set; }

    public void ChangeScore(long score, Action? onComplete = null)
    {
        counting?.Cancel();
        // A number with commas does not read as one: then it counts on from where the last count was to end.
        long from = long.TryParse(Label.Text, NumberStyles.None, CultureInfo.InvariantCulture, out long shown) ? shown : CurScore;
        CurScore = score;
        if (!Object.IsActiveInTree)
            return;
        float seconds = (score - from) switch { >= 100 => 0.6f, >= 10 => 0.36f, _ => 0.12f };
        counting = MathTools.ConstantSpeedIncrease(from, score, seconds, SetScoreText, end =>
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

    private void SetScoreText(long score) =>
        Label.Text = StyleManager.Instance.UseThousandSeparator ? MathTools.ThousandSeparator(score) : score.ToString(CultureInfo.InvariantCulture);
}
