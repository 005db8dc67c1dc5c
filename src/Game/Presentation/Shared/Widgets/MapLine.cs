using System.Numerics;
using Lumaret.Engine.Drawing;
using Lumaret.Engine.Motion;
using SkiaSharp;

namespace Lumaret.Presentation.Shared;

/// <summary>A dotted way over a map that draws itself.</summary>
public sealed class MapLine : Graphic
{
    private Route? route;
    private Tween? drawing;

    /// <summary>What the way leads through, below this object.</summary>
    public required SceneObject[] Points { get; set; }

    public required Sprite Dot { get; set; }

    /// <summary>From one dot to the next.</summary>
    public float Spacing { get; set; } = 36;

    /// <summary>How much of the way is seen, from 0 to 1.</summary>
    public float Progress { get; set; }

    /// <summary>Draws on from one part of the way to another, at an even speed.</summary>
    /// <param name="wholeSeconds">What all of the way would take.</param>
    public void DrawLine(float from, float to, float wholeSeconds, Action? onEnd = null)
    {
        drawing?.Stop();
        Progress = from;
        drawing = Host.Tweens.Count(Object, from, to, Math.Abs(to - from) * wholeSeconds, part => Progress = part).Eased(Ease.Linear).OnComplete(() => onEnd?.Invoke());
    }

    public override void Draw(SpriteBatch batch)
    {
        if (route == null)
            return;
        float drawn = Progress * route.Length;
        for (float way = 0; way <= drawn; way += Spacing)
        {
            float grown = Math.Min((drawn - way) / Spacing + (Progress >= 1 ? 1 : 0.2f), 1); // the newest dot is still growing
            batch.Draw(Dot, Rect.Around(route.At(way / route.Length), Dot.Size * grown), Tint, SKBlendMode.SrcOver);
        }
    }

    protected override void OnCreate() => route = Route.Smooth([.. Points.Select(point => Object.FromWorld(point.ToWorld(Vector2.Zero)))]);
}
