/*
 * Reads the experiment's colour once, on creation, and changes the image's sprite and the
 * captions' style only if it contains "yellow", in whatever case.
 */
using Lumaret.Engine.Drawing;
using Lumaret.Platform;

namespace Lumaret.Presentation.Shared;

/// <summary>On a green button within a form, which an experiment can make a yellow one.</summary>
public sealed class DynamicButtonStyle : Component
{
    private static readonly Parameter Colours =
        new(NavrelTopic.HOMEPAGE_EXPERIENCE, "homepage_button", """{"inside_button_color": "green"}""");

    public string Yellow { get; set; } = "buttons/pill:yellow";

    protected override void OnCreate()
    {
        if (!Colours.String("inside_button_color", "green").Contains("yellow", StringComparison.OrdinalIgnoreCase))
            return;
        Object.Get<Image>().Sprite = Host.Assets.Get<Sprite>(Yellow);
        // Hidden captions are restyled too, as this does not run again when they are shown.
        foreach (var caption in Object.AllBelow<Label>(includeInactive: true))
            caption.Style = Host.Assets.Get<TextStyle>("yellowButton");
    }
}
