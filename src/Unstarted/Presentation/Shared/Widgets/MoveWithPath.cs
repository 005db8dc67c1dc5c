/*
 * Flies copies of an item along a path while they scale and fade. Play sets one timer for each
 * copy, and the timer calls PlaySingle, which also works alone for a single copy. The path, look
 * and motion are read when a copy starts, so a change made between two copies affects the later
 * one.
 */
using System.Numerics;
using Lumaret.Engine.Drawing;
using Lumaret.Engine.Motion;

namespace Lumaret.Presentation.Shared;

public enum MovePathType
{
    Linear,
    CatmullRom,
    CubicBezier,
}

/// <summary>Sends copies of an item along a path.</summary>
public sealed class MoveWithPath : Component
{
    /// <summary>Where the path leads, as the objects lie when a copy starts.</summary>
    public required SceneObject[] MovePath { get; set; }

    public required SceneObject PfItem { get; set; }

    public MovePathType MovePathType { get; set; }

    public float DelayTime { get; set; }

    public float MoveTime { get; set; }

    public Ease MoveCurve { get; set; } = Ease.Linear;

    public Vector2 ScaleStart { get; set; } = Vector2.One;

    public Vector2 ScaleEnd { get; set; } = Vector2.One;

    public Ease ScaleCurve { get; set; } = Ease.Linear;

    public float AlphaStart { get; set; } = 1;

    public float AlphaEnd { get; set; } = 1;

    public Ease AlphaCurve { get; set; } = Ease.Linear;

    public int SpawnCount { get; set; } = 1;

    /// <summary>Seconds from one copy to the next.</summary>
    public float SpawnInterval { get; set; }

    /// <summary>Seconds that a copy stays where it has arrived.</summary>
    public float DelayDestroy { get; set; }

    /// <param name="singleEnd">Called with the number of each copy that arrives.</param>
    /// <param name="totalEnd">Called after the last.</param>
    public void Play(Action<int>? singleEnd = null, Action? totalEnd = null, Action<int>? singleStart = null)
    {
        for (int i = 0; i < SpawnCount; i++)
        {
            // A for loop has one variable for all rounds, so without this copy of it the callbacks
            // would all report SpawnCount.
            int copy = i;
            // With DelayTime 0.5 and SpawnInterval 0.2, three copies start after 0.5, 0.7 and 0.9
            // seconds.
            this.AttachTimer(DelayTime + copy * SpawnInterval, () => PlaySingle(() => singleStart?.Invoke(copy), () =>
            {
                singleEnd?.Invoke(copy);
                if (copy == SpawnCount - 1)
                    totalEnd?.Invoke();
            }));
        }
    }

    public void PlaySingle(Action? onStart = null, Action? onEnd = null)
    {
        // With fewer than two points no copy is made and no callback runs, totalEnd included.
        if (MovePath.Length < 2)
            return;
        // The points are taken as world positions now, so moving the objects later does not bend
        // the route of a copy in flight.
        var route = RouteThrough([.. MovePath.Select(static point => point.ToWorld(default))]);
        var copy = PfItem.Clone();
        copy.AttachTo(Object);
        copy.Active = true;
        copy.Scale = ScaleStart;
        var group = copy.TryGet<CanvasGroup>() ?? copy.Add<CanvasGroup>();
        group.Alpha = AlphaStart;
        copy.ScaleTo(ScaleEnd, MoveTime).Eased(ScaleCurve);
        group.FadeTo(AlphaEnd, MoveTime).Eased(AlphaCurve);
        copy.FlyAlong(route, MoveTime).Eased(MoveCurve).OnComplete(() =>
        {
            // Comes before the timer that destroys the copy, so the callback runs while the copy
            // still exists.
            onEnd?.Invoke();
            Host.Timers.Register(DelayDestroy, copy.Destroy, owner: copy);
        });
        onStart?.Invoke();
    }

    private Route RouteThrough(Vector2[] points) => MovePathType switch
    {
        MovePathType.CatmullRom => Route.Smooth(points),
        MovePathType.CubicBezier => Route.Bent(points),
        _ => Route.Straight(points),
    };
}
