/*
 * Runs the timed show of a round end: Present, started by the base class on each opening, sets the
 * best score, counts the round's score up with music and a filling bar, then brings in the again
 * button. A score of 0 skips the count. OnClose undoes what an interrupted show leaves behind.
 */
using Lumaret.Ads;
using Lumaret.Engine.Drawing;
using Lumaret.Engine.Motion;
using Lumaret.Platform;
using Lumaret.Presentation.Shared;

namespace Lumaret.Features;

/// <summary>The round end of the look that the game has.</summary>
public sealed class Color2GameOverForm : PlayAgainForm
{
    private const float CountSeconds = 0.6f;

    public required ScoreTextAnimator NormalCount { get; set; }

    public required ScoreTextAnimator NewBestCount { get; set; }

    public required ScoreTextAnimator NormalBestScore { get; set; }

    /// <summary>Fills up to the share of the best score that this round has reached.</summary>
    public required Image WayToBest { get; set; }

    protected override void OnClose(bool isShutdown)
    {
        base.OnClose(isShutdown);
        // The base has just stopped Present, perhaps in mid-count, so its own call that ends the
        // music may never come.
        AudioManager.Instance.StopFlareScoreMusic();
        NormalCount.SetScoreImmediately(0);
        NewBestCount.SetScoreImmediately(0);
        AppLovinMediationAdapter.Instance.ReShowBanner();
    }

    protected override IEnumerator<Wait> Present()
    {
        NormalBestScore.SetScoreImmediately(FormData.BestScore);
        WayToBest.FillAmount = 0;
        FormAnimator.Play("show");
        NVAsyncEventManager.Instance.SendRecordedEventToNV();
        yield return Wait.Seconds(0.7f);
        if (IsNewHigh)
            AudioManager.Instance.PlayNewBestScoreAudio();
        if (FormData.CurScore > 0)
        {
            bool isCounted = false;
            AudioManager.Instance.PlayFlareScoreMusic();
            (IsNewHigh ? NewBestCount : NormalCount).ChangeScore(FormData.CurScore, () => isCounted = true);
            // The cast keeps the fraction: 450 of a best 900 fills half, where whole numbers would
            // give 0.
            WayToBest.FillTo((float)FormData.CurScore / FormData.BestScore, CountSeconds).Eased(Ease.Linear);
            // Waits for the counter's callback, not for the bar, which runs its 0.6 seconds alone.
            yield return Wait.Until(() => isCounted);
            FormAnimator.Play("counted", track: 1);
            AudioManager.Instance.StopFlareScoreMusic();
            yield return Wait.Seconds(0.1f);
        }
        BtnAgain.Object.Active = true;
        AudioManager.Instance.PlayButtonAppear();
    }
}
