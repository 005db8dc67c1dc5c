using Lumaret.Engine.Input;
using Lumaret.Platform;

namespace Lumaret.Presentation.Shared;

/// <summary>Asks whether the game may send reports. Either answer lets it begin.</summary>
public sealed class GDPRForm : UGuiForm
{
    /// <summary>The question in short; the second page lies beneath.</summary>
    public required SceneObject Content1 { get; set; }

    public required Button[] Agree { get; set; }

    public required Button NoThanks { get; set; }

    /// <summary>Leads to the second page.</summary>
    public required Button Continue { get; set; }

    public required Button Learn { get; set; }

    protected override void OnInit(object? userData)
    {
        base.OnInit(userData);
        foreach (var agree in Agree)
            agree.Clicked += AgreeClick;
        NoThanks.Clicked += () => Answer(false);
        Continue.Clicked += () => Content1.Active = false;
        Learn.Clicked += LearnClick;
    }

    protected override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        Content1.Active = true;
        Learn.Object.Active = PrivacyPage.Exists;
        PlatformBridge.logESEvent("GDPR_Alert_Show");
    }

    private void AgreeClick()
    {
        Answer(true);
        PlatformBridge.logESEvent("GDPR_Alert_Continue_Click"); // before the answer it would go to nobody
    }

    private void Answer(bool isGranted)
    {
        PlatformBridge.setGranted(isGranted);
        AudioManager.Instance.PlayButtonClickAudio();
        Close(ignoreFade: true);
    }

    private static void LearnClick()
    {
        PlatformBridge.logESEvent("GDPR_Alert_Read_Click");
        PrivacyPage.Open();
    }
}
