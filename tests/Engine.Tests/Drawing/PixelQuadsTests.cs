/*
 * Holds the engine's own drawing of sprites against that of Skia, and checks that the parts of a
 * stretched sprite meet exactly. For the first, one scene is drawn twice by the same host, the
 * second time under a mask with round corners, and the pixels are compared byte by byte. For the
 * second, a half transparent picture is drawn at many scales, where an overlap or a gap would show
 * in the alpha.
 */
using System.Numerics;
using Lumaret.Engine.Drawing;
using Lumaret.Engine.Scenes;
using SkiaSharp;

namespace Lumaret.Engine.Tests.Drawing;

public class PixelQuadsTests
{
    private const float Half = 300; // of the square that is looked at
    private const uint White = 0xFFFFFFFF;

    [Theory]
    [InlineData(1, 0, 0, White, White, false)]
    [InlineData(0.37f, 0, 0, White, White, false)]
    [InlineData(3.3f, 30, 0, White, White, false)]
    [InlineData(-1.5f, 200, 0, White, White, false)]
    [InlineData(1, 0, 0, 0x80FF8040, 0xFF0040FF, false)] // one colour above, another below
    [InlineData(1.2f, 45, 0, 0xA0FF80FF, 0xA0FF80FF, true)]
    [InlineData(4, 20, -520, White, White, false)] // half outside the screen
    public void Pictures_look_as_Skia_draws_them(float scale, float degrees, float x, uint top, uint bottom, bool adds)
    {
        using var host = TestHost.Create();
        var view = host.Root.AddChild("view");
        (view.Size, view.Position) = (new Vector2(2 * Half), new Vector2(x, 0));
        var ground = view.AddChild("ground").Add<Image>();
        (ground.Object.Fill, ground.Sprite, ground.Tint) = (Fill.Parent, host.Assets.Get<Sprite>("panels/card"), new SKColor(0xFF60A080));
        var item = view.AddChild("item").Add<Gem>();
        (item.Object.Scale, item.Object.Rotation) = (new Vector2(scale, MathF.Abs(scale)), degrees);
        (item.Top, item.Bottom, item.Adds) = (top, bottom, adds);

        using var ours = host.Picture();
        view.Add<Mask>().Radius = 2; // round corners are left to Skia, with all that lies between them
        using var skias = host.Picture();

        using SKPixmap our = ours.PeekPixels(), skia = skias.PeekPixels();
        ReadOnlySpan<byte> bytes = our.GetPixelSpan(), wanted = skia.GetPixelSpan();
        Assert.False(bytes.SequenceEqual(wanted)); // else both were drawn the same way
        var (first, last) = (Pixel(-1), Pixel(1));
        // Positions are counted in bytes, four to a pixel, so each colour channel is compared by
        // itself and may differ by 3 of 255. The message turns the position back into a column and
        // a row.
        for (int row = first.Y; row < last.Y; row++)
            for (int at = row * our.RowBytes + first.X * 4; at < row * our.RowBytes + last.X * 4; at++)
                Assert.True(Math.Abs(bytes[at] - wanted[at]) <= 3, $"{at % our.RowBytes / 4}, {row}: {bytes[at]} instead of {wanted[at]}");

        // From the upper left corner to the lower right one, without the edges, which the mask makes smooth.
        (int X, int Y) Pixel(int side)
        {
            // The y axis points up in the scene and down in the picture, hence the minus: side -1
            // gives the upper left corner, side 1 the lower right.
            var place = Vector2.Transform(new Vector2(x + side * (Half - 5), -side * (Half - 5)), host.Screen.ToPixels);
            // With the view at -520 its left side lies outside the screen, so the comparison
            // starts at column 0.
            return (Math.Max(0, (int)place.X), (int)place.Y);
        }
    }

    [Theory]
    [InlineData(0)]
    [InlineData(30)]
    public void Parts_of_a_stretched_picture_neither_overlap_nor_leave_gaps(float degrees)
    {
        using var folder = new TemporaryFolder();
        // A single layer has an alpha of about 128. Where two parts overlapped it would rise to
        // about 191, and in a gap it would fall, both outside the range allowed below.
        folder.Write("art/glass.svg", """<svg viewBox="0 0 60 60" data-slice="20 20 20 20"><rect width="60" height="60" fill="#FFFFFF" fill-opacity="0.5"/></svg>""");
        using var host = TestHost.Create(folder.Path);
        var image = host.Root.AddChild("image").Add<Image>();
        (image.Object.Size, image.Object.Rotation, image.Sprite) = (new Vector2(300), degrees, host.Assets.Get<Sprite>("glass"));
        for (float scale = 0.5f; scale < 1.5f; scale += 0.1f)
        {
            // A pixel's middle lies on the edge between two parts, but for rounding.
            (image.Object.Scale, image.Object.Position) = (new Vector2(scale), new Vector2(1 - 130 * scale));
            // Takes 281 points along each axis, from -140 to 140. The picture ends at 150, so its
            // smooth outer edge is not met.
            var inside = Enumerable.Range(-140, 281).SelectMany(i => new[] { new Vector2(i, 0), new Vector2(0, i) }).Select(image.Object.ToWorld).ToArray();
            Assert.All(host.ColoursAt(inside), colour => Assert.InRange(colour.Alpha, 126, 129));
        }
    }

    private sealed class Gem : Component, IDrawn
    {
        public SKColor Top { get; set; }

        public SKColor Bottom { get; set; }

        public bool Adds { get; set; }

        public void Draw(SpriteBatch batch) => batch.Draw(Host.Assets.Get<Sprite>("items/gem:blue"), new Rect(-120, -120, 240, 240), batch.Matrix, Top, Bottom, Adds ? SKBlendMode.Plus : SKBlendMode.SrcOver);
    }
}
