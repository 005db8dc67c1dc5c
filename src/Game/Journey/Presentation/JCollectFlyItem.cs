using System.Numerics;
using Lumaret.Core;
using Lumaret.Engine.Drawing;
using Lumaret.Engine.Motion;
using Lumaret.Platform;
using Lumaret.Presentation.Shared;

namespace Lumaret.Journey.Presentation;

/// <summary>An item on its way from the board to its goal: it comes out, takes a run-up and is off.</summary>
public sealed class JCollectFlyItem : Component
{
    private const float RunUp = 90, RunUpDegrees = 90;

    public required ClipPlayer Animator { get; set; }

    public required Image Picture { get; set; }

    public required Particles Trail { get; set; }

    /// <summary>How it comes out of its block.</summary>
    public required string ClearClip { get; set; }

    public float ClearSeconds { get; set; }

    /// <summary>0 for what needs none.</summary>
    public float RunUpSeconds { get; set; }

    public float FlightSeconds { get; set; }

    /// <summary>How far it turns on its way.</summary>
    public float Degrees { get; set; }

    /// <summary>How much smaller it becomes on its way.</summary>
    public float Scale { get; set; } = 1;

    /// <summary>What it is for the ears.</summary>
    public required string Sound { get; set; }

    /// <param name="goal">On the screen.</param>
    /// <param name="onArrived">Called unless it is hidden before.</param>
    public void Fly(Sprite picture, Vector2 goal, float delay, Action onArrived)
    {
        Picture.Sprite = picture;
        Picture.Object.Size = picture.Size;
        Picture.Object.Active = false;
        (Object.Scale, Object.Rotation) = (Vector2.One, 0);
        var way = goal - Object.ToWorld(default);
        var runUp = way.Length() > 1 ? Object.ToWorld(default) - Vector2.Normalize(way) * RunUp : goal;
        var flight = Host.Tweens.Sequence(Object)
            .Wait(delay)
            .Call(() =>
            {
                Picture.Object.Active = true;
                Animator.Play(ClearClip);
            })
            .Wait(ClearSeconds)
            .Call(Trail.Play);
        if (RunUpSeconds > 0)
            flight.Then(Object.FlyTo(runUp, RunUpSeconds).Eased(Ease.OutQuad)).With(Object.TurnTo(Math.Min(Degrees, RunUpDegrees), RunUpSeconds));
        flight.Then(Object.FlyTo(goal, FlightSeconds).Eased(Ease.InQuad)).With(Object.TurnTo(Degrees, FlightSeconds)).With(Object.ScaleTo(Scale, FlightSeconds).Eased(Ease.InQuad))
            .InRealTime().OnComplete(() =>
            {
                AudioManager.Instance.PlayJourneyGoalAdd(Sound);
                GameEntry.Event.Fire(this, VibrationEvent.Create(VibrationTypeEnum.JourneyGemCollect));
                onArrived();
            });
    }
}

/// <summary>The place of such an item among the views that are used again.</summary>
public sealed class JCollectFlyItemEntity : EntityLogic
{
    private JCollectFlyItem? item;

    public JCollectFlyItem Item => item ??= Object.Get<JCollectFlyItem>();

    protected override void OnHide()
    {
        Object.StopTweens();
        Item.Trail.Clear();
    }
}
