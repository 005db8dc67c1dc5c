using Lumaret.Engine.Drawing;
using Lumaret.Engine.Motion;

namespace Lumaret.Presentation.Shared;

/// <summary>No group fits any more. Nothing can be touched until it is hidden.</summary>
public sealed class ColorNoPlaceTip : EffectBase
{
    private const float FadeSeconds = 0.2f;

    public required CanvasGroup NoPlaceLeft { get; set; }

    public required SceneObject Guard { get; set; }

    public override void ShowEffect(EffectDataBase? data)
    {
        Object.Active = Guard.Active = true;
        NoPlaceLeft.Alpha = 0;
        NoPlaceLeft.FadeTo(1, FadeSeconds).Eased(Ease.Linear).Delayed(data?.Delay ?? 0);
    }

    /// <summary>Lets touches through at once.</summary>
    public void FadeAway()
    {
        Guard.Active = false;
        NoPlaceLeft.FadeTo(0, FadeSeconds).Eased(Ease.Linear).OnComplete(HideEffect);
    }
}
