using SkiaSharp;

namespace Lumaret.Engine.Drawing;

public static class ColourExtensions
{
    /// <summary>The colour on the way from one to another.</summary>
    public static SKColor Mix(this SKColor from, SKColor to, float part)
    {
        byte Between(byte a, byte b) => (byte)Math.Clamp(float.Lerp(a, b, part) + 0.5f, 0, 255);
        return new SKColor(Between(from.Red, to.Red), Between(from.Green, to.Green), Between(from.Blue, to.Blue), Between(from.Alpha, to.Alpha));
    }

    /// <summary>Both colours laid over each other as coloured glass.</summary>
    public static SKColor Times(this SKColor a, SKColor b) => b == SKColors.White
        ? a
        : new SKColor((byte)(a.Red * b.Red / 255), (byte)(a.Green * b.Green / 255), (byte)(a.Blue * b.Blue / 255), (byte)(a.Alpha * b.Alpha / 255));
}
