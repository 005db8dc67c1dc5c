using System.Numerics;
using Lumaret.Engine.Motion;

namespace Lumaret.Presentation.Shared;

/// <summary>Announces a new best score, whose crown then flies to that in the top bar.</summary>
public sealed class ColorNewBestTip : EffectBase
{
    private const float CrownRests = 1.26f, FlightSeconds = 0.65f, TurnSeconds = 0.3f, ResetSeconds = 2, TailSeconds = 0.025f;

    /// <summary>The scale at which the crown is as large as that in the top bar.</summary>
    private const float EndScale = 0.62f;

    /// <summary>How far the crown swings below the straight way.</summary>
    private const float Swing = 120;

    public required Animator NewBestAnimator { get; set; }

    /// <summary>Moves the crown until it flies.</summary>
    public required Animator CrownAnimator { get; set; }

    public required SceneObject Crown { get; set; }

    /// <summary>Sparks that fly after the crown, one behind the other.</summary>
    public required SceneObject[] CrownTail { get; set; }

    public override void ShowEffect(EffectDataBase? data)
    {
        HideEffect(); // the last one may still be on its way
        Host.Tweens.Sequence(this)
            .Wait(data?.Delay ?? 0)
            .Call(Announce)
            .Wait(CrownRests)
            .Call(FlyToTopBar)
            .Wait(ResetSeconds)
            .Call(() => Object.Active = false);
    }

    public override void HideEffect()
    {
        base.HideEffect();
        Crown.StopTweens(); // it would still arrive
    }

    private void Announce()
    {
        AudioManager.Instance.PlayGamingNewScoreAudio();
        Object.Active = true;
        NewBestAnimator.Play("color_banner_newbest_1");
        Crown.Active = true;
        CrownAnimator.Play("color_crown_fly");
    }

    private void FlyToTopBar()
    {
        if (GameUIController.Instance?.TopUIController is not { } top)
            return;
        var goal = GameTools.TransformBToTransformALocalPosition(CrownAnimator.Object, top.GetBestScoreCrownTran());
        var route = Route.Smooth(Crown.Position, Vector2.Lerp(Crown.Position, goal, 0.5f) - new Vector2(0, Swing), goal);
        Crown.MoveAlong(route, FlightSeconds).Eased(Ease.InQuart).OnComplete(() =>
        {
            Crown.Active = false;
            top.ShowCrownCollected();
        });
        Crown.ScaleTo(EndScale, FlightSeconds).Eased(Ease.InQuart);
        Crown.TurnTo(-12, TurnSeconds).Eased(Ease.InQuart);
        foreach (var (i, spark) in CrownTail.Index())
        {
            spark.Active = true;
            spark.Position = Crown.Position;
            spark.MoveAlong(route, FlightSeconds).Eased(Ease.InQuart).Delayed((i + 1) * TailSeconds).OnComplete(() => spark.Active = false);
        }
    }
}
