/*
 * Offers two ways out, both through Leave, which plays the click and closes the form.
 */
using Lumaret.Engine.Input;
using Lumaret.Platform;
using Lumaret.Presentation.Shared;

namespace Lumaret.Journey.Presentation;

/// <summary>Announces the journey's event, and leads to its map.</summary>
public sealed class JourneyPosterForm : UGuiForm
{
    public required Button CloseButton { get; set; }

    public required Button PlayButton { get; set; }

    protected override void OnInit(object? userData)
    {
        base.OnInit(userData);
        CloseButton.Clicked += () => Leave();
        // The map is opened by the callback handed to Close, not by the press itself, so the
        // closing comes first.
        PlayButton.Clicked += () => Leave(static () => GameEntry.UI.OpenUIForm(UIFormId.JourneyMap));
    }

    private void Leave(Action? onEnd = null)
    {
        AudioManager.Instance.PlayButtonClickAudio();
        Close(onEnd);
    }
}
