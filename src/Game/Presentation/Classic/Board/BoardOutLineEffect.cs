/*
 * Fades a light in and out by its alpha, and switches its object off by a timer once it has faded.
 */
using Lumaret.Engine.Drawing;
using Lumaret.Engine.Motion;
using Lumaret.Presentation.Shared;

namespace Lumaret.Presentation.Classic;

/// <summary>One light of the board's edge.</summary>
public sealed class BoardOutLineEffect : EffectBase
{
    private const float FadeSeconds = 0.4f, HideSeconds = 1;

    private GameTimer? hiding;

    public required CanvasGroup CanvasGroup { get; set; }

    public override void FadeShow()
    {
        // A timer left from FadeHide would switch the light off while it shows again.
        hiding?.Cancel();
        // Only a light that was off starts dark; one still fading out turns back from its present
        // alpha.
        if (!Object.Active)
            CanvasGroup.Alpha = 0;
        Object.Active = true;
        FadeTo(1);
    }

    public override void FadeHide()
    {
        FadeTo(0);
        // One second outlasts the fade of 0.4, so the light is dark before it goes.
        hiding = this.AttachTimer(HideSeconds, () => Object.Active = false);
    }

    private void FadeTo(float alpha)
    {
        Object.StopTweens();
        CanvasGroup.FadeTo(alpha, FadeSeconds);
    }
}
