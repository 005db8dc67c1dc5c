/*
 * Shows the one drawing it is handed on opening, until the player closes it.
 */
using Lumaret.Engine.Drawing;
using Lumaret.Engine.Input;
using Lumaret.Presentation.Shared;

namespace Lumaret.Journey.Presentation;

/// <summary>One drawing of the album, large among stars.</summary>
public sealed class JourneySouvenirDetailForm : UGuiForm
{
    public required Button CloseButton { get; set; }

    public required Image SouvenirItemImage { get; set; }

    protected override void OnInit(object? userData)
    {
        base.OnInit(userData);
        CloseButton.Clicked += () =>
        {
            AudioManager.Instance.PlayButtonClickAudio();
            Close();
        };
    }

    /// <param name="userData">The <see cref="DRJourneyMapSouvenir"/>.</param>
    protected override void OnOpen(object? userData)
    {
        // Data of another type becomes null in the cast, and GetIcon answers null with null, so
        // the image is left without a sprite and nothing is thrown.
        SouvenirItemImage.Sprite = JourneySouvenirItemUIController.GetIcon(userData as DRJourneyMapSouvenir);
        base.OnOpen(userData);
    }
}
