using Lumaret.Ads;
using Lumaret.Engine.Input;
using Lumaret.Engine.Motion;
using Lumaret.Platform;
using Lumaret.Presentation.Shared;

namespace Lumaret.Features;

/// <summary>Asks for stars. A hand shows how, until the player touches one; the gnome tells what he thinks of the choice.</summary>
public sealed class RatePopupForm : UGuiForm
{
    private const int MostStars = 5;
    private const float HandSeconds = 1.3f, ToastSeconds = 2, StarReach = 20;

    // What the gnome does for one star and more.
    private static readonly string[] Moods = ["dejected", "panic", "sleepy", "idle", "guffaw"];

    private Action? onClose;
    private Tween? handRun;
    private GameTimer? toast;
    private float handHome;
    private int starNum;

    /// <summary>The lit stars from the left.</summary>
    public required SceneObject[] StarGOList { get; set; }

    /// <summary>One for each star, in the same order.</summary>
    public required Button[] StarButtons { get; set; }

    public required Figure Emoji { get; set; }

    public required SceneObject HandGO { get; set; }

    public required Button RateButton { get; set; }

    /// <summary>In the place of the other as long as no star is chosen.</summary>
    public required Button GrayButton { get; set; }

    public required Button CancelButton { get; set; }

    /// <summary>Asks for a star first.</summary>
    public required SceneObject ToastGO { get; set; }

    protected override void OnInit(object? userData)
    {
        base.OnInit(userData);
        handHome = HandGO.Position.X;
        RateButton.Clicked += OnRateButtonClicked;
        GrayButton.Clicked += OnGrayButtonClicked;
        CancelButton.Clicked += () => Close();
        foreach (var (i, button) in StarButtons.Index())
            button.Clicked += () => OnStarItemButtonClick(i + 1);
    }

    /// <param name="userData">What goes on when the form has closed.</param>
    protected override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        onClose = userData as Action;
        (RateButton.Object.Active, GrayButton.Object.Active, HandGO.Active, ToastGO.Active) = (false, true, true, false);
        Emoji.Play("idle");
        HandGO.Position = HandGO.Position with { X = handHome };
        handRun = HandGO.MoveXTo(handHome + 2 * Math.Abs(StarGOList[0].Position.X), HandSeconds).Repeated();
        AppLovinMediationAdapter.Instance.HideBanner();
    }

    protected override void OnUpdate(float elapseSeconds, float realElapseSeconds)
    {
        if (HandGO.Active)
            ShowStars(HandGO.Position.X);
    }

    protected override void OnClose(bool isShutdown)
    {
        base.OnClose(isShutdown);
        handRun?.Stop();
        toast?.Cancel();
        if (isShutdown)
            return;
        AppLovinMediationAdapter.Instance.ReShowBanner();
        onClose?.Invoke();
    }

    private void OnStarItemButtonClick(int star)
    {
        handRun?.Stop();
        HandGO.Active = ToastGO.Active = false;
        ShowStars(StarGOList[star - 1].Position.X);
        (RateButton.Object.Active, GrayButton.Object.Active) = (true, false);
        Emoji.Play(Moods[star - 1], fadeSeconds: 0.15f, onComplete: () => Emoji.PlayIfNotSame("idle", 0.3f));
        AudioManager.Instance.PlayButtonClickAudio();
    }

    private void OnRateButtonClicked()
    {
        AudioManager.Instance.PlayButtonClickAudio();
        RateManager.Instance.SelectStar(starNum);
        if (starNum == MostStars)
        {
            PlatformBridge.gotoMarket();
            Close();
        }
        else
            Close(static () => GameEntry.UI.OpenUIForm(UIFormId.MsgTip, "Thanks for your review!"));
    }

    private void OnGrayButtonClicked()
    {
        if (ToastGO.Active)
            return;
        ToastGO.Active = true;
        toast?.Cancel();
        toast = this.AttachTimer(ToastSeconds, () => ToastGO.Active = false);
    }

    /// <summary>Lights all stars up to a place, the first in any case.</summary>
    private void ShowStars(float x)
    {
        starNum = 1;
        for (int i = 1; i < MostStars; i++)
        {
            var star = StarGOList[i];
            star.Active = x >= star.Position.X - star.Size.X / 2 - StarReach;
            if (star.Active)
                starNum = i + 1;
        }
    }
}
