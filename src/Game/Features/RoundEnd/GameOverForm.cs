using System.Globalization;
using Lumaret.Engine.Drawing;
using Lumaret.Engine.Motion;
using Lumaret.Presentation.Shared;

namespace Lumaret.Features;

/// <summary>The round end of the first look. High scores take their time to count up.</summary>
public class GameOverForm : PlayAgainForm
{
    private const float MostSeconds = 5;

    public required Label BestScore { get; set; }

    public required Animator BtnAgainAnimator { get; set; }

    protected override IEnumerator<Wait> Present()
    {
        BestScore.Text = Plain(FormData.BestScore);
        FormAnimator.Play("GameOver");
        AudioManager.Instance.PlayJourneyLevelFailAudio();
        yield return Wait.Seconds(0.25f);
        if (IsNewHigh)
            AudioManager.Instance.PlayNewBestScoreAudio();
        if (FormData.CurScore > 0)
        {
            if (IsNewHigh)
                yield return Wait.Seconds(0.7f);
            FormAnimator.Play("GameOverScore", track: 1); // the form may still be moving in
            yield return Wait.For(CountUp(leastSeconds: 0));
        }
        ShowAgainButton();
        yield return Wait.Seconds(2.25f);
        BtnAgainAnimator.Play("btnPlayAgainBreath");
    }

    protected static string Plain(int score) => score.ToString(CultureInfo.InvariantCulture);

    protected void ShowAgainButton()
    {
        BtnAgain.Object.Active = true;
        BtnAgainAnimator.Play("btnPlayAgain");
    }

    /// <summary>Counts from 0 to the round's score: 900 points in a second, a little faster from there on.</summary>
    protected Routine CountUp(float leastSeconds)
    {
        int score = FormData.CurScore;
        return Run(Count(Math.Clamp(score < 900 ? score / 900f : score / 3600f + 0.75f, leastSeconds, MostSeconds)));

        IEnumerator<Wait> Count(float seconds)
        {
            for (float elapsed = 0; elapsed < seconds; elapsed += Time.Delta)
            {
                ScoreLabel.Text = Plain((int)(score / seconds * elapsed));
                yield return Wait.Frame;
            }
            ScoreLabel.Text = Plain(score);
        }
    }
}
