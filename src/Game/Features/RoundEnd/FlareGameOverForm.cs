/*
 * Shows the best score and the crown, counts a score above 0 up to music, and then offers the next
 * round.
 */
using Lumaret.Presentation.Shared;

namespace Lumaret.Features;

/// <summary>The round end of the Flare look: a crown comes down, and the score is heard growing.</summary>
public sealed class FlareGameOverForm : GameOverForm
{
    protected override void OnClose(bool isShutdown)
    {
        base.OnClose(isShutdown);
        // Closing during the count stops Present before it can end the music itself.
        AudioManager.Instance.StopFlareScoreMusic();
    }

    protected override IEnumerator<Wait> Present()
    {
        BestScore.Text = Plain(FormData.BestScore);
        FormAnimator.Play("flare_crown");
        yield return Wait.Seconds(0.5f);
        if (IsNewHigh)
            AudioManager.Instance.PlayNewBestScoreAudio();
        if (FormData.CurScore > 0)
        {
            AudioManager.Instance.PlayFlareScoreMusic();
            // Short counts are stretched: 90 points would take 0.1 seconds but get 0.5.
            yield return Wait.For(CountUp(leastSeconds: 0.5f));
            AudioManager.Instance.StopFlareScoreMusic();
        }
        ShowAgainButton();
        AudioManager.Instance.PlayButtonAppear();
    }
}
