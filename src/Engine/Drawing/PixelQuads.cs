using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.Intrinsics;
using SkiaSharp;

namespace Lumaret.Engine.Drawing;

/// <summary>
/// Draws pictures into memory, for computers without a graphics card. Skia's way to do so takes ten times as long, as it
/// reckons with floating point numbers. Both sides have four bytes a pixel: red, green and blue, multiplied by alpha, and alpha.
/// </summary>
internal static unsafe class PixelQuads
{
    // Places on the page are counted in so small parts of a pixel, and corners on the target in these.
    private const int Bits = 16, One = 1 << Bits, Parts = 256;

    /// <summary>
    /// Every four corners, clockwise from the picture's upper left one, show an upright rectangle of the page. The first of
    /// their colours tints the upper edge and the last one the lower.
    /// </summary>
    public static void Draw(SKPixmap target, SKRectI clip, SKPixmap page, ReadOnlySpan<SKPoint> places, ReadOnlySpan<SKPoint> texturePixels, ReadOnlySpan<SKColor> colours, bool adds)
    {
        uint* to = (uint*)target.GetPixels(), from = (uint*)page.GetPixels();
        int width = target.RowBytes / sizeof(uint), pageWidth = page.RowBytes / sizeof(uint);
        Span<Vector2> corners = stackalloc Vector2[4];
        for (int i = 0; i < places.Length; i += 4)
        {
            // Two that touch have to agree which of them has a pixel on their edge, so what differs by rounding alone is made equal.
            for (int c = 0; c < 4; c++)
                corners[c] = new Vector2(MathF.Round(places[i + c].X * Parts), MathF.Round(places[i + c].Y * Parts)) / Parts;
            Vector2 corner = corners[0], right = corners[1] - corner, down = corners[3] - corner;
            var part = new SKRect(texturePixels[i].X, texturePixels[i].Y, texturePixels[i + 2].X, texturePixels[i + 2].Y);
            var toTarget = Matrix3x2.CreateTranslation(-part.Left, -part.Top)
                * new Matrix3x2(right.X / part.Width, right.Y / part.Width, down.X / part.Height, down.Y / part.Height, corner.X, corner.Y);
            Vector4 upper = Factors(colours[i]), lower = Factors(colours[i + 3]);
            if ((colours[i].Alpha | colours[i + 3].Alpha) == 0 || !Matrix3x2.Invert(toTarget, out var toPage))
                continue;

            int stepX = ToInt(toPage.M11), stepY = ToInt(toPage.M12);
            float top = corner.Y + Math.Min(0, right.Y) + Math.Min(0, down.Y), bottom = corner.Y + Math.Max(0, right.Y) + Math.Max(0, down.Y);
            int end = Math.Min(FirstMiddleFrom(bottom), clip.Bottom);
            for (int row = Math.Max(FirstMiddleFrom(top), clip.Top); row < end; row++)
            {
                var (first, last) = Cut(corners, row + 0.5f);
                int column = Math.Max(FirstMiddleFrom(first), clip.Left), count = Math.Min(FirstMiddleFrom(last), clip.Right) - column;
                var start = Vector2.Transform(new Vector2(column + 0.5f, row + 0.5f), toPage);
                int x = ToInt(start.X - 0.5f), y = ToInt(start.Y - 0.5f);
                if (count <= 0 || !IsInside(x, y) || !IsInside(x + (count - 1) * stepX, y + (count - 1) * stepY))
                    continue;
                var factors = Vector128.ConvertToUInt32(Vector4.Lerp(upper, lower, Math.Clamp((start.Y - part.Top) / part.Height, 0, 1)).AsVector128());
                DrawRow(to + row * width + column, count, from, pageWidth, x, y, stepX, stepY, Vector128.Narrow(factors, factors), adds);
            }
        }

        // The neighbours to the right and below are read as well.
        bool IsInside(int x, int y) => x >= 0 && y >= 0 && x >> Bits < page.Width - 1 && y >> Bits < page.Height - 1;
    }

    /// <summary>Where a horizontal line enters and leaves a parallelogram.</summary>
    private static (float First, float Last) Cut(ReadOnlySpan<Vector2> corners, float y)
    {
        float first = 1e6f, last = -1e6f; // beyond every screen, for a line that only touches it
        for (int i = 0; i < 4; i++)
        {
            Vector2 a = corners[i], b = corners[(i + 1) % 4];
            var (above, below) = a.Y < b.Y ? (a, b) : (b, a);
            if (y < above.Y || y >= below.Y)
                continue;
            float x = above.X + (below.X - above.X) * ((y - above.Y) / (below.Y - above.Y));
            (first, last) = (Math.Min(first, x), Math.Max(last, x));
        }
        return (first, last);
    }

    private static void DrawRow(uint* to, int count, uint* page, int pageWidth, int x, int y, int stepX, int stepY, Vector128<ushort> factors, bool adds)
    {
        for (; count > 1; count -= 2, to += 2, x += 2 * stepX, y += 2 * stepY)
            *(ulong*)to = DrawTwo(*(ulong*)to, page, pageWidth, x, y, stepX, stepY, factors, adds);
        if (count == 1)
            *to = (uint)DrawTwo(*to, page, pageWidth, x, y, 0, 0, factors, adds);
    }

    /// <summary>Two pixels at once, as so many numbers fit into a register.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static ulong DrawTwo(ulong old, uint* page, int pageWidth, int x, int y, int stepX, int stepY, Vector128<ushort> factors, bool adds)
    {
        uint* from = page + (y >> Bits) * pageWidth + (x >> Bits), next = page + (y + stepY >> Bits) * pageWidth + (x + stepX >> Bits);
        ulong above = *(ulong*)from, below = *(ulong*)(from + pageWidth), nextAbove = *(ulong*)next, nextBelow = *(ulong*)(next + pageWidth);
        if ((above | below | nextAbove | nextBelow) == 0)
            return old;
        var half = Vector128.Create((ushort)128);
        var first = Mix(above, below, x, y);
        var second = Mix(nextAbove, nextBelow, x + stepX, y + stepY);
        var colour = Vector128.ConditionalSelect(Vector128.Create(ulong.MaxValue, 0).AsUInt16(), first + Swap(first), second + Swap(second)) + half >>> 8;
        colour = colour * factors + half >>> 8;
        var under = Widen(old);
        if (!adds)
        {
            var alpha = Vector128.Shuffle(colour, Vector128.Create((ushort)3, 3, 3, 3, 7, 7, 7, 7));
            under = under * (Vector128.Create((ushort)256) - alpha - (alpha >>> 7)) + half >>> 8;
        }
        return Vector128.NarrowWithSaturation(under + colour, default).AsUInt64().ToScalar();
    }

    /// <summary>Weighs four neighbours by how near they are: two above, two below. The sum of both halves is the colour, times 256.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static Vector128<ushort> Mix(ulong above, ulong below, int x, int y)
    {
        var right = Vector128.Create((ushort)((x & One - 1) >> 8)) * Vector128.Create(ushort.MaxValue, ushort.MaxValue, ushort.MaxValue, ushort.MaxValue, 1, 1, 1, 1)
            + Vector128.Create((ushort)256, 256, 256, 256, 0, 0, 0, 0);
        var down = right * Vector128.Create((ushort)((y & One - 1) >> 8)) >>> 8;
        return Widen(above) * (right - down) + Widen(below) * down;
    }

    private static Vector128<ushort> Swap(Vector128<ushort> halves) => Vector128.Shuffle(halves.AsUInt64(), Vector128.Create(1ul, 0)).AsUInt16();

    private static Vector128<ushort> Widen(ulong bytes) => Vector128.WidenLower(Vector128.CreateScalarUnsafe(bytes).AsByte());

    private static int ToInt(float pixels) => (int)MathF.Round(pixels * One);

    /// <summary>The first pixel whose middle is not before a place.</summary>
    private static int FirstMiddleFrom(float place) => (int)MathF.Ceiling(place - 0.5f);

    /// <summary>A tint as what colours are multiplied by, in parts of 256.</summary>
    private static Vector4 Factors(SKColor tint)
    {
        float alpha = tint.Alpha / 255f;
        return new Vector4(new Vector3(tint.Red, tint.Green, tint.Blue) / 255 * alpha, alpha) * 256 + new Vector4(0.5f); // is cut off later
    }
}
