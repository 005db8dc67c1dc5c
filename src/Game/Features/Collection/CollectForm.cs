/*
 * Runs one offer of a filled gift box from its opening to its payout. OnOpen takes the offer's
 * data, resets what an earlier opening left behind and starts Present, which flies the box in and
 * shows either the plain button or the dial with its video button. A press leads to Collect or,
 * without a video, to GoWithout, which either collects once or empties the box. Collect fixes the
 * amount in CollectionManager before FlyToBooster animates, empties the box, pays out and closes.
 * The offer object decides whether a press still counts.
 */
using System.Numerics;
using Lumaret.Ads;
using Lumaret.Analytics;
using Lumaret.Core;
using Lumaret.Engine.Drawing;
using Lumaret.Engine.Input;
using Lumaret.Engine.Motion;
using Lumaret.Platform;
using Lumaret.Presentation.Shared;

namespace Lumaret.Features;

/// <summary>
/// A gift box: it flies in from its bar and opens. A dial can multiply what is in it, for a video. Then the gift flies to
/// its booster's button.
/// </summary>
public sealed class CollectForm : UGuiForm
{
    private readonly CollectDial dial = new();
    private RewardOffer offer = new(RewardOfferKind.GiftBox);
    /// <summary>
    /// An empty box stands here until the first opening, so that Reward can be read at any time.
    /// </summary>
    private CollectFormData formData = new(new FilledBox(default, false));
    private bool isGiveOneMode;

    public required SceneObject Box { get; set; }

    public required Animator BoxAnimator { get; set; }

    public required Animator FormAnimator { get; set; }

    /// <summary>Without a video.</summary>
    public required SceneObject ButtonNoAd { get; set; }

    public required SceneObject ButtonHasAd { get; set; }

    public required Button NoAdBtn { get; set; }

    public required Button HasAdBtn { get; set; }

    public required Button CancelAdBtn { get; set; }

    public required Label CollectText { get; set; }

    public required Image Gift { get; set; }

    public required CanvasGroup GiftGroup { get; set; }

    /// <summary>The gift and what shines about it.</summary>
    public required SceneObject GiftPanel { get; set; }

    /// <summary>Shines only as long as the gift stands still.</summary>
    public required CanvasGroup GiftShine { get; set; }

    public required Label GiftCount { get; set; }

    /// <summary>The dial.</summary>
    public required SceneObject Progress { get; set; }

    /// <summary>Its slots, from left to right.</summary>
    public required SceneObject Slots { get; set; }

    /// <summary>Bursts from the slot that has been won.</summary>
    public required Particles WonEffect { get; set; }

    /// <summary>Its pointer.</summary>
    public required Slider ProgressSlide { get; set; }

    public required CanvasGroup Mask { get; set; }

    /// <summary>Takes all presses while the gift flies.</summary>
    public required SceneObject AntiClick { get; set; }

    private static CollectionManager Manager => CollectionManager.Instance;

    /// <summary>
    /// The amount before multiplying. MultiplyBox puts a new FilledBox into the saved data and
    /// leaves this one as it was, so the form multiplies by itself for display and payout without
    /// counting twice.
    /// </summary>
    private CollectRewardSetting Reward => formData.RewardSetting;

    protected override void OnInit(object? userData)
    {
        base.OnInit(userData);
        HasBaseFade = false;
        // Attached here and not in OnOpen, where each further opening of the same form would add
        // another handler.
        NoAdBtn.Clicked += OnNoAdClicked;
        HasAdBtn.Clicked += OnHasAdClicked;
        CancelAdBtn.Clicked += OnCancelClicked;
        // Keeps the count in step with the pointer. With multiples 2, 3, 4, 5 the place 0.5 is
        // slot 3, the middle one, so a gift of 2 shows x10.
        ProgressSlide.Changed += value => ShowCount(dial.MultipleAt(value));
    }

    /// <param name="userData">The <see cref="CollectFormData"/>.</param>
    protected override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        formData = userData as CollectFormData ?? formData;
        offer = new RewardOffer(RewardOfferKind.GiftBox);
        dial.Set(CollectionNV.Dial.Ints("reward_multiple", 2, 3, 4, 5));
        // The slots mirror each other: 2, 3, 4, 5 gives x2 x3 x4 x5 x4 x3 x2.
        foreach (var (i, slot) in Slots.Children.Index())
            slot.Get<Label>().Text = $"x{dial.MultipleOf(i)}";
        var isGivenOnCancel = CollectionNV.Dial.Ints("reward_rotate_free_num", 1, 0, 1, 0, 1, 0, 0, 1);
        // The list is walked in a circle by the number of boxes ever filled, which already
        // includes this one. With the eight numbers above, box 1 reads index 1, a 0, and gives
        // nothing on cancel; box 8 reads index 0, a 1, and gives its gift. An empty list gives it
        // each time.
        isGiveOneMode = isGivenOnCancel.Count == 0 || isGivenOnCancel[Manager.CollectionData.RewardBoxTimes % isGivenOnCancel.Count] == 1;
        CollectText.Text = isGiveOneMode ? "COLLECT" : "CANCEL";
        Gift.Sprite = Host.Assets.Get<Sprite>($"boosters/{PictureOf(Reward.RewardType)}@2.3");
        // Needs formData and the dial to be set already, because it shows the gift's count.
        Reset();
        // Lifts the click blocker that the manager raised when it announced the box.
        GameEntry.Event.FireNow(this, PreventClickImageHideEvent.Create());
        Run(Present());

        Manager.ReportCollectFormShow(formData);
        ExperimentReports.Instance.CollectionPageShow();
        Record(OptRvAction.ShowWindow);
    }

    protected override void OnClose(bool isShutdown)
    {
        base.OnClose(isShutdown);
        // Stops a presentation or flight that is still under way, so that it cannot go on in a
        // closed form. After that the bar gets its box back, and the manager releases the offer; a
        // box that was not emptied can then be offered again.
        Host.Routines.StopAll(this);
        ProgressSlide.Object.StopTweens();
        PutNextBox();
        Manager.OnBoxClosed(formData);
    }

    /// <summary>
    /// Numbers outside the known boosters are clamped, so that there is a name for a picture in any
    /// case.
    /// </summary>
    private static string PictureOf(int booster) =>
        ((BoosterType)Math.Clamp(booster, (int)BoosterType.Random, (int)BoosterType.Rotate)).GetName();

    private void Reset()
    {
        foreach (var item in new[] { ButtonNoAd, ButtonHasAd, GiftPanel, Progress, AntiClick })
            item.Active = false;
        // Tweens are stopped before the values are set, or they would overwrite them.
        foreach (var item in new[] { Box, Gift.Object, Mask.Object, ProgressSlide.Object, GiftGroup.Object, GiftShine.Object })
            item.StopTweens();
        foreach (var item in Slots.Children.Append(GiftCount.Object))
        {
            item.StopTweens();
            item.Scale = Vector2.One;
        }
        (Gift.Object.Position, Gift.Object.Scale) = (default, Vector2.One);
        GiftCount.Object.Active = true;
        (GiftGroup.Alpha, GiftShine.Alpha) = (1, 1);
        ProgressSlide.Value = 0;
        // Comes after the slider is set to 0: its change handler would show the multiple of the
        // first slot, not the plain count.
        ShowCount(1);
        BoxAnimator.Play("gift_box_init");
        FormAnimator.Play("FreeInit");
    }

    /// <summary>The bar gets another box for the one that has left it.</summary>
    private void PutNextBox()
    {
        // Only a box that Present has hidden comes back. Both FlyToBooster and OnClose call this;
        // the second call finds the box active and does nothing.
        if (formData.ProgressBoxTransform is not { IsDestroyed: false, Active: false } box)
            return;
        (box.Active, box.Scale) = (true, Vector2.Zero);
        box.ScaleTo(1, 0.3f).Eased(Ease.OutBack);
    }

    private void ShowCount(int multiple) => GiftCount.Text = $"x{multiple * Reward.RewardNum}";

    private IEnumerator<Wait> Present()
    {
        const float maskSeconds = 0.5f, boxFlyTime = 0.6f, boxInBar = 0.26f, openSeconds = 0.7326f, secondsBeforePointer = 0.333f;
        AudioManager.Instance.PlayGiftBoxOpen();
        Mask.Alpha = 0;
        Mask.FadeTo(1, maskSeconds);
        if (formData.ProgressBoxTransform is { } bar && Box.Parent is { } panel)
        {
            // Translates the place of the bar's box into the panel's coordinates, so that the
            // flight starts exactly there. Without a bar the box starts from where it stands.
            Box.Position = panel.FromWorld(bar.ToWorld(default));
            bar.Active = false; // this is it
        }
        Box.Scale = new(boxInBar);
        Box.ScaleTo(1, boxFlyTime).Eased(Ease.InOutQuad);
        // X and Y are eased differently, which bends the path instead of drawing a straight line.
        Box.MoveXTo(0, boxFlyTime).Eased(Ease.OutQuad);
        Box.MoveYTo(0, boxFlyTime).Eased(Ease.InOutQuad);
        yield return Wait.Seconds(boxFlyTime);

        BoxAnimator.Play("gift_box_collected_open");
        GiftPanel.Active = true;
        FormAnimator.Play("FreeBonus");
        yield return Wait.Seconds(openSeconds);

        // The manager has already taken this box's stars off and chosen the next box, so the bar
        // now falls to what is left over: 12 stars for a box of 10 leave 2 for the next.
        GameEntry.Event.Fire(this, CollectProgressRefreshEvent.Create(Manager.GetCurCollectProgress()));
        if (!formData.NeedShowADButton)
        {
            ButtonNoAd.Active = true;
            BoxAnimator.Play("gift_box_open_idle");
            yield break;
        }
        offer.Show();
        ButtonHasAd.Active = Progress.Active = true;
        BoxAnimator.Play("gift_box_multiplier_bar_disappear");
        yield return Wait.Seconds(secondsBeforePointer);
        // The buttons work during the wait, so the offer may have been declined by now.
        if (offer.IsOpen)
            StartPointer();
    }

    private void StartPointer()
    {
        const float secondsAtSpeedOne = 1.8f;
        ProgressSlide.Object.StopTweens();
        ProgressSlide.Value = 0;
        // The setting multiplies the time of one sweep, so a larger number means a slower pointer:
        // 0.5 gives 0.9 seconds, 2 gives 3.6.
        ProgressSlide.SlideTo(1, Manager.CollectionNV.PointerSpeed * secondsAtSpeedOne).Eased(Ease.Linear).Repeated(backAndForth: true);
    }

    private void OnNoAdClicked()
    {
        // Stops here unless the offer can be ended, so that one box is not collected twice.
        if (!offer.TryEnd())
            return;
        AudioManager.Instance.PlayButtonClickAudio();
        Manager.ReportCollectFormClick(formData, 1);
        Collect(1);
    }

    private void OnHasAdClicked()
    {
        if (!offer.IsOpen)
            return;
        AudioManager.Instance.PlayButtonClickAudio();
        PlatformBridge.LogAppEvent("ad_rv_click", 1);
        // The pointer has to stand still before its value is read, so that the multiple matches
        // the slot the player sees.
        ProgressSlide.Object.StopTweens();
        int multiple = dial.MultipleAt(ProgressSlide.Value);
        Manager.ReportCollectFormClick(formData, multiple);
        ExperimentReports.Instance.CollectionRewardClick(multiple);
        AntiClick.Active = true;
        Run(WatchFor(multiple));
    }

    /// <summary>The player sees what he has won before the video covers it.</summary>
    private IEnumerator<Wait> WatchFor(int multiple)
    {
        const float celebrationSeconds = 0.6f;
        // The celebration is played only if something was multiplied and a video is ready;
        // otherwise the video is asked for at once.
        if (multiple > 1 && dial.SlotAt(ProgressSlide.Value) is { } slot && RewardVideoAdManager.Instance.HaveRewardVideo())
        {
            Jump(Slots.Children[slot], 1.9f);
            Jump(GiftCount.Object, 1.4f);
            WonEffect.Object.Position = Slots.Children[slot].Position;
            WonEffect.Play();
            if (multiple > 2)
                AudioManager.Instance.PlayGreatAudio();
            else
                AudioManager.Instance.PlayGoodAudio();
            yield return Wait.Seconds(celebrationSeconds);
        }
        // Presses are let through again before the video is requested: if none is ready, the
        // pointer starts anew and the player must be able to choose again.
        AntiClick.Active = false;
        offer.Watch(() =>
        {
            Collect(multiple);
            ExperimentReports.Instance.CollectionRewardSuccess(multiple);
        }, GoWithout, notReady: StartPointer);

        void Jump(SceneObject won, float scale) => Host.Tweens.Sequence(won)
            .Then(won.ScaleTo(scale, 0.25f).Eased(Ease.OutBack)).Wait(0.2f).Then(won.ScaleTo(1, 0.15f));
    }

    private void OnCancelClicked()
    {
        if (!offer.Decline())
            return;
        AudioManager.Instance.PlayButtonClickAudio();
        PlatformBridge.LogAppEvent("ad_rv_click", 0);
        Manager.ReportCollectFormClick(formData, 1);
        GoWithout();
    }

    /// <summary>No video: some boxes give their gift all the same.</summary>
    private void GoWithout()
    {
        if (isGiveOneMode)
        {
            Collect(1);
            return;
        }
        // Empties the box before closing, or the manager would find it still filled and offer it
        // again.
        Manager.EmptyBox();
        Record(OptRvAction.NotWatchAndClose);
        Close();
    }

    private void Collect(int multiple)
    {
        // Saves the final amount before the flight. If the game ends meanwhile, a gift of 2 taken
        // three times is offered next time as 6, without the dial.
        Manager.MultiplyBox(multiple);
        AntiClick.Active = true;
        Run(FlyToBooster(multiple));
    }

    private IEnumerator<Wait> FlyToBooster(int multiple)
    {
        const float maskSeconds = 0.3f, scaleSeconds = 0.6f, flightSeconds = 0.7f, scaleAtButton = 0.35f;
        SceneObject? button = null;
        // The event is queued, so the answer arrives through the callback in a later frame. Until
        // then button stays null.
        GameEntry.Event.Fire(this, BoosterTransformGetEvent.Create(Reward.Booster, icon => button = icon));
        GiftCount.Object.Active = ButtonNoAd.Active = ButtonHasAd.Active = Progress.Active = false;
        PutNextBox();
        Mask.FadeTo(0, maskSeconds);
        GiftShine.FadeTo(0, maskSeconds);
        BoxAnimator.Play("gift_box_leave");
        FormAnimator.Play("FreeLeave");
        yield return Wait.Frame;
        yield return Wait.Frame; // a bar that has to show its button first answers at the end of the frame
        // Flight and fade take equally long, so the wait below fits both.
        if (button != null)
        {
            Gift.Object.ScaleTo(scaleAtButton, scaleSeconds).Eased(Ease.InOutQuad);
            Gift.Object.FlyTo(button.ToWorld(default), flightSeconds).Eased(Ease.InOutCubic);
        }
        else
            GiftGroup.FadeTo(0, flightSeconds); // this booster has no button
        yield return Wait.Seconds(flightSeconds);

        // The box must be empty before the boosters are paid, because CollectedBooster looks for
        // the next full box and fills one only when none is waiting. There is no wait between the
        // two calls, so they run in the same frame.
        Manager.EmptyBox();
        Manager.CollectedBooster(Reward.RewardType, multiple * Reward.RewardNum, hasMultiple: multiple > 1);
        AudioManager.Instance.PlayBoosterGet();
        Manager.ReportCollectRewardSuccess(formData, multiple);
        Record(OptRvAction.WatchAndClose);
        // By now the manager may already have offered another box. OnBoxClosed compares the data
        // and leaves that newer offer alone.
        Close(ignoreFade: true);
    }

    private void Record(OptRvAction action) => RewardOfferEvent.Fire(this, OptRvType.CollectBox, action);
}
