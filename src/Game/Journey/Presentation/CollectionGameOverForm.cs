/*
 * Ends a round: shows the stars' hammers, counts up the score and lets the player double the
 * hammers by a video. OnOpen chooses what is seen and starts Present, which times the entrance
 * and, where no offer is shown, brings in the continue button late. All three buttons lead to
 * Leave, which goes by the hammers waiting at that moment. The offer is made anew at each opening,
 * and the buttons and Present ask it whether there is still a choice to make.
 */
using Lumaret.Ads;
using Lumaret.Core;
using Lumaret.Engine.Drawing;
using Lumaret.Engine.Input;
using Lumaret.Engine.Motion;
using Lumaret.Features;
using Lumaret.Platform;
using Lumaret.Presentation.Shared;

namespace Lumaret.Journey.Presentation;

/// <summary>The round end of a game with islands: the round's stars have become hammers, which a video doubles. From here the player goes building.</summary>
public sealed class CollectionGameOverForm : GameOverFormBase
{
    private const int CollectionMultiple = 2;

    /// <summary>
    /// Read in OnOpen: with any multiply_item but "all" the offer is not shown.
    /// </summary>
    private static readonly Parameter Multiplied =
        new Parameter(NavrelTopic.BlockBooster, "collection_rv_rule", """{"reward_multiply_in_round_over": {"multiply_item": "all"}}""")
            .In("reward_multiply_in_round_over");

    /// <summary>
    /// Replaced at each opening, so that a choice made after one round does not count for the next.
    /// </summary>
    private RewardOffer offer = new(RewardOfferKind.RoundEnd);

    /// <summary>Goes on where there is no offer.</summary>
    public required Button ContinueButton { get; set; }

    /// <summary>Goes on without a look at the offer.</summary>
    public required Button CollectButton { get; set; }

    public required Button DoubleButton { get; set; }

    public required SceneObject NormalGroupGO { get; set; }

    public required SceneObject NewBestGroup { get; set; }

    public required SceneObject HammerRootGO { get; set; }

    public required SceneObject NewBestHammerRootGO { get; set; }

    /// <summary>The offer.</summary>
    public required SceneObject MultipleButtonRootGO { get; set; }

    public required ScoreTextAnimator NormalScoreText { get; set; }

    public required ScoreTextAnimator NewBestScoreText { get; set; }

    public required ScoreTextAnimator NormalBestScoreText { get; set; }

    public required Label NormalCollectionCountText { get; set; }

    public required Label NewBestCollectionCountText { get; set; }

    public required Animator FormAnimator { get; set; }

    private static HammerCoinManager Hammers => HammerCoinManager.Instance;

    /// <summary>
    /// Belongs to the group that is shown for this result, so the number must be written after
    /// IsNewHigh is known.
    /// </summary>
    private Label HammerCount => IsNewHigh ? NewBestCollectionCountText : NormalCollectionCountText;

    protected override void OnInit(object? userData)
    {
        base.OnInit(userData);
        ContinueButton.Clicked += OnContinueButtonClicked;
        CollectButton.Clicked += OnContinueButtonClicked;
        DoubleButton.Clicked += OnDoubleButtonClicked;
    }

    protected override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        offer = new RewardOffer(RewardOfferKind.RoundEnd);
        bool hasHammers = Hammers.GetWaitBuildCollectionCount() != 0;
        (NormalGroupGO.Active, NewBestGroup.Active) = (!IsNewHigh, IsNewHigh);
        // Both are set alike, whichever group is shown; Present reads the first to choose between
        // "rich" and "plain".
        HammerRootGO.Active = NewBestHammerRootGO.Active = hasHammers;
        // Else only boosters would be multiplied.
        MultipleButtonRootGO.Active = hasHammers && Multiplied.String("multiply_item", "all") == "all";
        // Stays away until Present brings it in, which it does only where no offer is shown.
        ContinueButton.Object.Active = false;
        ShowHammers();
        Run(Present());
    }

    protected override void OnClose(bool isShutdown)
    {
        base.OnClose(isShutdown);
        // A Present or LeaveAfter that still waits would otherwise go on working on a closed form.
        Host.Routines.StopAll(this);
        AudioManager.Instance.StopFlareScoreMusic();
        // Back to zero, so that the next round does not open with this one's score.
        NormalScoreText.SetScoreImmediately(0);
        NewBestScoreText.SetScoreImmediately(0);
        NormalGroupGO.Active = NewBestGroup.Active = false;
    }

    /// <summary>
    /// Counting begins 0.7 seconds after the entrance. A score above 0 adds 0.1 seconds before the
    /// continue button may come, so it comes at 0.8, and at 0.7 for a score of 0.
    /// </summary>
    private IEnumerator<Wait> Present()
    {
        NormalBestScoreText.SetScoreImmediately(FormData.BestScore);
        FormAnimator.Play("show");
        FormAnimator.Play(HammerRootGO.Active ? "rich" : "plain", track: 2);
        yield return Wait.Seconds(0.7f);
        if (IsNewHigh)
            AudioManager.Instance.PlayNewBestScoreAudio();
        if (FormData.CurScore > 0)
        {
            // Runs for as long as the score counts: ChangeScore is handed the call that stops it,
            // and OnClose stops it too for a form that is left earlier.
            AudioManager.Instance.PlayFlareScoreMusic();
            (IsNewHigh ? NewBestScoreText : NormalScoreText).ChangeScore(FormData.CurScore, AudioManager.Instance.StopFlareScoreMusic);
            yield return Wait.Seconds(0.1f);
        }
        if (!offer.IsOpen || MultipleButtonRootGO.Active)
            yield break; // a quick player has chosen, or there is an offer to choose from
        ContinueButton.Object.Active = true;
        FormAnimator.Play("continue", track: 1);
    }

    /// <summary>
    /// Serves ContinueButton and CollectButton alike. Where TryEnd refuses, the click does nothing,
    /// so a second one does not start another Leave.
    /// </summary>
    private void OnContinueButtonClicked()
    {
        if (!offer.TryEnd())
            return;
        AudioManager.Instance.PlayButtonClickAudio();
        // The page reported here is the builder, which LeaveAfter opens under the same condition.
        if (Hammers.GetWaitBuildCollectionCount() != 0)
            Report("FreeRewardsPageShow", "free_rewards_page_show");
        Leave(0);
    }

    private void OnDoubleButtonClicked()
    {
        if (!offer.IsOpen)
            return;
        AudioManager.Instance.PlayButtonClickAudio();
        // Watch takes both ways on: OnDoubled for the reward, or leaving at once without it. The
        // click is reported only where Watch returns true.
        if (offer.Watch(OnDoubled, () => Leave(0)))
            Report("FreeRewardsMultiplyClick", "free_rewards_multiply_click");
    }

    private void OnDoubled()
    {
        // Must come before ShowHammers and Report, as both ask the manager for the count anew.
        Hammers.MultiClassicHammor(CollectionMultiple);
        ShowHammers();
        FormAnimator.Play("doubled", track: 1);
        AudioManager.Instance.PlayBuildingCoinFlyAudio();
        Report("FreeRewardsMultiplySuccess", "free_rewards_multiply_success");
        // The second of delay leaves time to see the new count and its animation.
        Leave(1);
    }

    /// <summary>To the islands when there is something to build with, else to the next round.</summary>
    private void Leave(float delaySeconds) => Run(LeaveAfter(delaySeconds));

    private IEnumerator<Wait> LeaveAfter(float seconds)
    {
        const float secondsForBuilder = 0.1f; // until it is there
        // Hidden before the wait, so that neither can be chosen while the form is on its way out.
        MultipleButtonRootGO.Active = ContinueButton.Object.Active = false;
        yield return Wait.Seconds(seconds);
        // Asked only after the wait, so that the way on follows the count as it is now, not as it
        // was at opening.
        if (Hammers.GetWaitBuildCollectionCount() != 0)
        {
            // The builder is called up first and the form closes after it, so that there is no gap
            // between them.
            ThemeIslandManager.Instance.ShowIslandBuilder();
            yield return Wait.Seconds(secondsForBuilder);
            Close(ignoreFade: true);
        }
        else if (NVDataManager.Instance.IsShowHomePage())
        {
            ThemeIslandManager.Instance.OnBuildEndBackToGame();
            Close(ignoreFade: true);
        }
        else
            Close(ignoreFade: true, () =>
            {
                // Banner and new round are left to the callback given to Close; the other two ways
                // do without them.
                AppLovinMediationAdapter.Instance.ReShowBanner();
                GameEntry.Event.Fire(this, StartNewGameEvent.Create());
            });
    }

    private void ShowHammers() => HammerCount.Text = $"x{Hammers.GetWaitBuildCollectionCount()}";

    /// <summary>
    /// Sends each step twice: to one channel with the hammers waiting at the time of the call, to
    /// the other as a plain count of 1. After a doubling the first therefore carries the new
    /// number.
    /// </summary>
    private static void Report(string channelEvent, string appEvent)
    {
        PlatformBridge.logESEvent(channelEvent, new() { ["rotateNum"] = 0, ["buildResource"] = Hammers.GetWaitBuildCollectionCount() });
        PlatformBridge.LogAppEvent(appEvent, 1);
    }
}
