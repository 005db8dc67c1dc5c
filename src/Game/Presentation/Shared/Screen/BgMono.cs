using Lumaret.Engine.Drawing;
using Lumaret.Engine.Motion;

namespace Lumaret.Presentation.Shared;

/// <summary>The background of one level, for styles whose sky changes with the streak.</summary>
public class BgMono : EffectBase
{
    public required CanvasGroup CanvasGroup { get; set; }

    /// <summary>Hangs in the sky when it is switched on from outside.</summary>
    public SceneObject? Planet { get; set; }

    protected virtual float HideSeconds => 0.5f;

    /// <summary>Is there at once; the one before it fades above or beneath it.</summary>
    public override void FadeShow()
    {
        Object.StopTweens();
        Object.Active = true;
        CanvasGroup.Alpha = 1;
    }

    public override void FadeHide()
    {
        Object.StopTweens();
        CanvasGroup.FadeTo(0, HideSeconds).Eased(Ease.Linear).OnComplete(() => Object.Active = false);
    }

    protected override void OnEnable()
    {
        if (Planet != null)
            Planet.Active = ColorEffectSetting.Instance.IsPlanetOpen;
    }
}
