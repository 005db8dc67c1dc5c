using System.Numerics;
using Lumaret.Engine.Drawing;
using SkiaSharp;

namespace Lumaret.Presentation.Shared;

/// <summary>An image's own band of light.</summary>
internal sealed class ShineMaterial
{
    private readonly Image image;
    private readonly Material material;

    public ShineMaterial(Image image)
    {
        this.image = image;
        image.Material = material = image.Host.Assets.Get<Material>("shine").Copy();
    }

    /// <param name="light">A point in the middle of the band, in the image's coordinates.</param>
    /// <param name="angle">Of the band, in degrees against the clock; 0 stands upright.</param>
    /// <param name="width">From the middle to the edge, in design units.</param>
    public void Set(Vector2 light, float angle, float width, float softness, SKColor shine)
    {
        if (image.Sprite is not { } sprite)
            return;
        var place = image.Object.Rect;
        material.Set("own", sprite.Size);
        material.Set("near", new Vector2(sprite.Borders.Left, sprite.Borders.Top));
        material.Set("far", new Vector2(sprite.Borders.Right, sprite.Borders.Bottom));
        material.Set("light", new Vector2(light.X - place.Left, place.Top - light.Y)); // shaders count from the upper left
        material.Set("across", AcrossOf(angle) * new Vector2(1, -1));
        material.Set("width", width);
        material.Set("softness", softness);
        material.Set("shine", shine);
    }

    /// <summary>The direction from one edge of the band to the other.</summary>
    public static Vector2 AcrossOf(float angle)
    {
        var (sin, cos) = MathF.SinCos(float.DegreesToRadians(angle));
        return new Vector2(cos, sin);
    }

    public void Remove() => image.Material = null;
}
