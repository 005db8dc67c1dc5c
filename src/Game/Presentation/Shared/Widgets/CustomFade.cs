/*
 * Puts the start alpha on the image and the canvas group, either of which may be missing, then
 * fades each to EndAlpha and back until the object is disabled.
 */
using Lumaret.Engine.Drawing;
using Lumaret.Engine.Motion;

namespace Lumaret.Presentation.Shared;

/// <summary>Lets its object glow up and down for as long as it is seen.</summary>
public sealed class CustomFade : Component
{
    private Tween? imageFade, groupFade;

    public Image? Image { get; set; }

    public CanvasGroup? CanvasGroup { get; set; }

    /// <summary>Seconds from one alpha to the other.</summary>
    public float Duration { get; set; } = 1;

    public float Delay { get; set; }

    public float StartAlpha { get; set; }

    public float EndAlpha { get; set; } = 1;

    protected override void OnEnable()
    {
        // The fades are told only where to end, so the start has to be set first.
        Reset();
        imageFade = Image?.FadeTo(EndAlpha, Duration).Eased(Ease.Linear).Delayed(Delay).Repeated(backAndForth: true);
        groupFade = CanvasGroup?.FadeTo(EndAlpha, Duration).Eased(Ease.Linear).Delayed(Delay).Repeated(backAndForth: true);
    }

    protected override void OnDisable()
    {
        imageFade?.Stop();
        groupFade?.Stop();
        Reset();
    }

    private void Reset()
    {
        // The tint holds a byte and the cast drops the fraction: 0.5 gives 127.
        if (Image != null)
            Image.Tint = Image.Tint.WithAlpha((byte)(StartAlpha * 255));
        if (CanvasGroup != null)
            CanvasGroup.Alpha = StartAlpha;
    }
}
