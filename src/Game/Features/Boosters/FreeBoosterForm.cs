using System.Numerics;
using Lumaret.Analytics;
using Lumaret.Core;
using Lumaret.Engine.Drawing;
using Lumaret.Engine.Input;
using Lumaret.Engine.Motion;
using Lumaret.Platform;
using Lumaret.Presentation.Shared;

namespace Lumaret.Features;

/// <summary>What the offer of boosters for a video needs to know.</summary>
/// <param name="Position">The booster's button on the screen, to which the reward flies.</param>
public sealed record FreeBoosterFormData(BoosterDataBase BoosterData, Vector2 Position);

/// <summary>Offers boosters for a video to a player who has none left. They fly to the button that the player clicked.</summary>
public sealed class FreeBoosterForm : UGuiForm
{
    private RewardOffer offer = new(RewardOfferKind.FreeBooster);
    private FreeBoosterFormData? data;

    public required Button CollectButton { get; set; }

    public required Button CancelButton { get; set; }

    public required Label Count { get; set; }

    public required Label EffectCount { get; set; }

    /// <summary>The offer.</summary>
    public required SceneObject RootGo { get; set; }

    /// <summary>The reward on its way.</summary>
    public required SceneObject EffectRootGo { get; set; }

    protected override void OnInit(object? userData)
    {
        base.OnInit(userData);
        FadeTime = 0.15f;
        CollectButton.Clicked += OnCollectButtonClicked;
        CancelButton.Clicked += OnCancelButtonClicked;
    }

    /// <param name="userData">The <see cref="FreeBoosterFormData"/>.</param>
    protected override void OnOpen(object? userData)
    {
        data = userData as FreeBoosterFormData;
        if (data == null)
        {
            Close(ignoreFade: true);
            return;
        }
        offer = new RewardOffer(RewardOfferKind.FreeBooster);
        Count.Text = EffectCount.Text = $"X{data.BoosterData.RvRewardCount}";
        (RootGo.Active, EffectRootGo.Active) = (true, false);
        base.OnOpen(userData);
        offer.Show();
        ExperimentReports.Instance.BoosterPageShow();
        Record(OptRvAction.ShowWindow);
    }

    /// <summary>What has been won is the player's, also when something closes the form before it has arrived.</summary>
    protected override void OnClose(bool isShutdown)
    {
        base.OnClose(isShutdown);
        EffectRootGo.StopTweens();
        if (!isShutdown)
            Pay();
    }

    private void OnCollectButtonClicked()
    {
        if (!offer.IsOpen)
            return;
        AudioManager.Instance.PlayButtonClickAudio();
        ExperimentReports.Instance.BoosterRewardClick();
        if (offer.Watch(OnRewarded, () => Close()))
            RootGo.Active = false; // whatever comes of the video, the offer does not come back
    }

    private void OnCancelButtonClicked()
    {
        if (!offer.Decline())
            return;
        AudioManager.Instance.PlayButtonClickAudio();
        Record(OptRvAction.NotWatchAndClose);
        Close();
    }

    private void OnRewarded()
    {
        if (data == null)
            return;
        data.BoosterData.Owed = data.BoosterData.RvRewardCount;
        data.BoosterData.SaveData();
        ExperimentReports.Instance.BoosterRewardSuccess();
        Record(OptRvAction.WatchAndClose);
        ShowCollectBoosterEffect(data.Position, () =>
        {
            Pay();
            Close();
        });
    }

    private void ShowCollectBoosterEffect(Vector2 target, Action onEnd)
    {
        const float waitSeconds = 0.5f, flightSeconds = 1, scaleAtButton = 0.36f;
        EffectRootGo.Active = true;
        (EffectRootGo.Position, EffectRootGo.Scale) = (default, Vector2.One);
        EffectRootGo.FlyTo(target, flightSeconds).Eased(Ease.OutQuart).Delayed(waitSeconds);
        EffectRootGo.ScaleTo(scaleAtButton, flightSeconds).Eased(Ease.OutQuart).Delayed(waitSeconds).OnComplete(() =>
        {
            EffectRootGo.Active = false;
            onEnd();
        });
    }

    private void Pay()
    {
        if (data is not { BoosterData: { Owed: > 0 } booster })
            return;
        GameEntry.Event.FireNow(this, BoosterGetEvent.Create(booster.boosterType, BoosterGetFromType.RewardVideo, booster.Owed));
        AudioManager.Instance.PlayBoosterGet();
    }

    private void Record(OptRvAction action)
    {
        if (data?.BoosterData.boosterType == BoosterType.Rotate)
            RewardOfferEvent.Fire(this, OptRvType.RotateRV, action);
    }
}
