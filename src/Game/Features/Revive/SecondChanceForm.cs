/*
 * Runs the revive offer from opening to answer. OnOpen makes a new RewardOffer and resets the
 * clock, which OnUpdate then moves on while the offer is open. The play button, the close button,
 * the end of the countdown and the callbacks of the video all lead to Finish, which tells the
 * round through Tell and then closes the form. OnClose calls Tell as well, for a form closed from
 * elsewhere; isAnswered keeps that from becoming a second answer.
 */
using System.Globalization;
using Lumaret.Core;
using Lumaret.Engine.Drawing;
using Lumaret.Engine.Input;
using Lumaret.Engine.Motion;
using Lumaret.Platform;
using Lumaret.Presentation.Shared;

namespace Lumaret.Features;

/// <summary>
/// Offers to go on with a stuck round for a video, for some seconds. Whatever ends the form, the round hears of it
/// exactly once.
/// </summary>
public sealed class SecondChanceForm : UGuiForm
{
    private const int CountDownSeconds = 6;
    private const float DelaySeconds = 0.5f;

    private RewardOffer offer = new(RewardOfferKind.Revive);
    private bool isAnswered;
    private float elapsed;
    private int shown;

    public required Button BtnPlayOn { get; set; }

    public required Button BtnClose { get; set; }

    public required Label CountDownText { get; set; }

    public required Image ProgressImage { get; set; }

    /// <summary>Behind the countdown, in the colour of the level's hardness.</summary>
    public required Image ProcessImage { get; set; }

    public required Particles EffectParticlePoint { get; set; }

    public required Particles EffectParticleLight { get; set; }

    public required Particles EffectParticleCircle { get; set; }

    private static ReviveReports Reports => ReviveReports.Instance;

    protected override void OnInit(object? userData)
    {
        base.OnInit(userData);
        FadeTime = 0.15f;
        BtnPlayOn.Clicked += OnPlayButtonClick;
        BtnClose.Clicked += OnCloseButtonClick;
    }

    /// <param name="userData">The <see cref="JourneyHardLevelType"/>.</param>
    protected override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        // Each showing needs its own offer. The handlers bound in OnInit read this field when
        // clicked, so they act on the newest one.
        offer = new RewardOffer(RewardOfferKind.Revive);
        (isAnswered, elapsed, shown) = (false, -DelaySeconds, CountDownSeconds);
        // The clock starts at -0.5, so 5 stands silently for half a second. As shown starts at 6,
        // the first update past 0 takes 5 for a new digit and plays its sound.
        CountDownText.Text = Digits(CountDownSeconds - 1);
        ProgressImage.FillAmount = 0;
        UpdateHardLevelInfo(userData is JourneyHardLevelType level ? level : JourneyHardLevelType.Normal);
        offer.Show();
        PlatformBridge.LogAppEvent("revive_countdown_page_show");
        Reports.ReportRevivePageShow();
        RewardOfferEvent.Fire(this, OptRvType.Revive, OptRvAction.ShowWindow);
    }

    protected override void OnClose(bool isShutdown)
    {
        base.OnClose(isShutdown);
        // Does nothing after Finish, which has already answered. At shutdown no event is fired
        // from here.
        if (!isShutdown)
            Tell(isRevived: false); // others have closed it
    }

    /// <summary>Counts down until the player has chosen.</summary>
    protected override void OnUpdate(float elapseSeconds, float realElapseSeconds)
    {
        elapsed += elapseSeconds;
        // Once the offer is no longer open, as while a video plays, the bar, the digits and the
        // timeout all stand still.
        if (elapsed <= 0 || !offer.IsOpen)
            return;
        ProgressImage.FillAmount = Math.Min(elapsed / CountDownSeconds, 1);
        // Rounded down: 1.2 seconds in, 4.8 are left and 4 is shown. 0 stays up for the last
        // second, and a late frame at 6.1 gives -1, which is not shown.
        int left = (int)MathF.Floor(CountDownSeconds - elapsed);
        if (left != shown && left >= 0)
        {
            shown = left;
            CountDownText.Text = Digits(left);
            AudioManager.Instance.PlayRewardPopupCountDown();
        }
        // TryEnd decides whether the timeout may still end the offer; if it refuses, nothing is
        // given up here.
        if (elapsed < CountDownSeconds || !offer.TryEnd())
            return;
        RewardOfferEvent.Fire(this, OptRvType.Revive, OptRvAction.NotWatchAndClose);
        GiveUp();
    }

    private static string Digits(int seconds) => seconds.ToString(CultureInfo.InvariantCulture);

    private void UpdateHardLevelInfo(JourneyHardLevelType level)
    {
        if (Object.AllBelow<HardLevelLook>(includeInactive: true).FirstOrDefault(l => l.Level == level) is not { } look)
        {
            // The form goes on with the sprite, text style and tints it had before.
            Logging.LogError($"The revive form has no look for levels that are {level}.");
            return;
        }
        (ProcessImage.Sprite, CountDownText.Style) = (look.Frame, look.Countdown);
        foreach (var (particles, tint) in new[] { (EffectParticlePoint, look.Point), (EffectParticleLight, look.Light), (EffectParticleCircle, look.Circle) })
        {
            particles.Tint = tint;
            particles.Play(); // those on their way have the colour of the last showing
        }
    }

    private void OnPlayButtonClick()
    {
        if (!offer.IsOpen)
            return;
        PlatformBridge.LogAppEvent("revive_countdown_page_click");
        Reports.ReportRevivePageClick(CountDownSeconds);
        // The click is reported before this, even if Watch returns false. A video that fails goes
        // straight to Finish, not through GiveUp, so it logs no revive_click of 0.
        if (!offer.Watch(OnRewarded, () => Finish(isRevived: false), OnNotReady))
            return;
        Object.Get<CanvasGroup>().FadeTo(0, FadeTime).InRealTime(); // whatever comes of the video, the offer does not come back
        ReportVideo("Ready_Show_Reward_Video");
        PlatformBridge.LogAppEvent("revive_click", 1);
    }

    private void OnCloseButtonClick()
    {
        if (offer.Decline())
            GiveUp();
    }

    private void OnNotReady()
    {
        ReportVideo("Not_Ready_Show_Reward");
        if (offer.TryEnd())
            GiveUp();
    }

    private void OnRewarded()
    {
        Reports.ReportReviveSuccess(CountDownSeconds);
        PlatformBridge.LogAppEvent("revive_success");
        RewardOfferEvent.Fire(this, OptRvType.Revive, OptRvAction.WatchAndClose);
        Finish(isRevived: true);
    }

    private void GiveUp()
    {
        PlatformBridge.LogAppEvent("revive_click", 0);
        Finish(isRevived: false);
    }

    private void Finish(bool isRevived)
    {
        // Keeps a late callback from closing the form again.
        if (isAnswered)
            return;
        Tell(isRevived);
        Close();
    }

    private void Tell(bool isRevived)
    {
        if (isAnswered)
            return;
        // Set before the event is fired, so a handler that closes the form can't cause a second
        // answer.
        isAnswered = true;
        GameEntry.Event.Fire(this, isRevived ? SecondChanceRewardedEvent.Create() : SecondChanceFailedEvent.Create());
    }

    private void ReportVideo(string name) => Statistics.SendAdES(name, new() { ["Entrance"] = offer.PlayType.ToString() });
}
