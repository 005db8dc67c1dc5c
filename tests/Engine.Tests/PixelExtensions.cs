using System.Numerics;
using SkiaSharp;

namespace Lumaret.Engine.Tests;

internal static class PixelExtensions
{
    /// <summary>The colours that a player sees at some places, in design units from the middle of the screen.</summary>
    public static SKColor[] ColoursAt(this HeadlessHost host, params Vector2[] places)
    {
        using var picture = host.Picture();
        using var pixels = picture.PeekPixels();
        return [.. places.Select(place =>
        {
            var pixel = Vector2.Transform(place, host.Screen.ToPixels);
            return pixels.GetPixelColor((int)pixel.X, (int)pixel.Y);
        })];
    }
}
