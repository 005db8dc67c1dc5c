using Lumaret.Analytics;
using Lumaret.Core;
using Lumaret.Engine.Drawing;
using Lumaret.Engine.Input;
using Lumaret.Engine.Motion;
using Lumaret.Platform;

namespace Lumaret.Presentation.Shared;

/// <summary>Opens the settings, once the player knows the game. Before that there is no such button.</summary>
public sealed class SettingButtonMono : Component
{
    private const float FadeSeconds = 0.2f;

    private double pausedUntil;

    public required Button Button { get; set; }

    /// <summary>The page on which the button sits.</summary>
    public OnSettingClickPage ClickPage { get; set; } = OnSettingClickPage.Classic;

    /// <summary>Seconds after a click in which the button does nothing.</summary>
    public float PauseSeconds { get; set; }

    /// <summary>Whether it sounds like no other button.</summary>
    public bool HasOwnSound { get; set; }

    protected override void OnCreate()
    {
        Button.Clicked += OnSettingBtnClick;
        Listen<TutorialStepEvent>((_, happened) => Show(happened.Step == TutorialStep.Over));
    }

    protected override void OnDestroy() => Button.RemoveAllListeners();

    private void Show(bool isShown)
    {
        if (Button.Interactable == isShown)
            return;
        Button.Interactable = isShown;
        Button.Object.Get<Image>().FadeTo(isShown ? 1 : 0, FadeSeconds);
    }

    private void OnSettingBtnClick()
    {
        if (MainGameManager.Instance.MainGameDataGetter?.IsGuidanceComplete() != true)
            return;
        if (Time.RealNow < pausedUntil)
            return;
        pausedUntil = Time.RealNow + PauseSeconds;
        MomentReports.Instance.setting_click();
        if (HasOwnSound)
            AudioManager.Instance.PlaySettingClickAudio();
        else
            AudioManager.Instance.PlayButtonClickAudio();
        GameEntry.UI.OpenUIForm(UIFormId.ColorSettingForm, new SettingFormData(ClickPage));
    }
}
