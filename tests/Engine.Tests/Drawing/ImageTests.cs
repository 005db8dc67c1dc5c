/*
 * Draws an Image in a headless host and looks at the colours of chosen points or of the whole
 * picture. The tests cover partial filling, a material with its own shader, and the difference
 * between filling the parent and filling the screen. Add puts the image under the root of the
 * host; the tests then change it and have the host draw again.
 */
using System.Numerics;
using Lumaret.Engine.Drawing;
using Lumaret.Engine.Scenes;
using SkiaSharp;

namespace Lumaret.Engine.Tests.Drawing;

public class ImageTests
{
    // What is seen at the left edge, in the middle and at the right edge of a bar 400 wide.
    [Theory]
    [InlineData("effects/dot", 1, "### ")]
    [InlineData("effects/dot", 0.6f, "##  ")]
    [InlineData("effects/dot", 0.1f, "#   ")]
    [InlineData("effects/dot", 0, "    ")]
    [InlineData("panels/card", 0.6f, "##  ")] // its borders keep their shape
    [InlineData("panels/card", 1, "### ")]
    public void A_bar_is_filled_from_the_left(string sprite, float amount, string expected)
    {
        using var host = TestHost.Create();
        var image = Add(host, sprite, new Vector2(400, 300));
        image.FillAmount = amount;
        // The bar reaches from -200 to 200, so an amount of 0.6 fills it up to 40: the points -180
        // and 0 are seen, 180 is not. The last point, 230, lies beyond the bar and must stay empty
        // even when it is full.
        var seen = host.ColoursAt(new(-180, 0), default, new(180, 0), new(230, 0));
        Assert.Equal(expected, string.Concat(seen.Select(c => c.Alpha > 100 ? '#' : ' ')));
    }

    [Fact]
    public void A_material_draws_the_sprite_through_its_shader()
    {
        using var folder = new TemporaryFolder();
        folder.Write("art/white.svg", """<svg viewBox="0 0 100 100"><rect width="100" height="100" fill="#FFFFFF"/></svg>""");
        folder.Write("shaders/left.sksl", """
            uniform shader image;
            uniform float2 size;
            uniform float edge;
            half4 main(float2 at) { return at.x < size.x * edge ? image.eval(at) * half4(1, 0, 0, 1) : half4(0); }
            """);
        folder.Write("shaders/broken.sksl", "half4 main(float2 at) { return nothing; }");
        using var host = TestHost.Create(folder.Path);
        var image = Add(host, "white", new Vector2(400));
        image.Material = host.Assets.Get<Material>("left");
        image.Material.Set("edge", 0.5f);
        // With edge at 0.5 the shader paints the left half red and leaves the right half
        // transparent, though the sprite itself is plain white.
        Assert.Equal([SKColors.Red, SKColors.Empty], host.ColoursAt(new(-100, 0), new(100, 0)));

        // A shader that does not compile is refused when the material is fetched, not when it is
        // first drawn, and the message names its file.
        Assert.Contains("broken.sksl", Assert.Throws<InvalidDataException>(() => host.Assets.Get<Material>("broken")).Message);
    }

    [Fact]
    public void In_a_wide_window_only_what_fills_the_screen_leaves_the_column()
    {
        using var host = new HeadlessHost(new HostSetup { Width = 1600, Height = 800 });
        var image = Add(host, "effects/dot", default);
        image.Object.Fill = Fill.Parent;
        // Both points are on the screen, but only 500 is within the column; 900 is reached only
        // once the image fills the screen.
        Vector2 beside = new(900, 0), inside = new(500, 0);
        Assert.Equal((0, 255), (host.ColoursAt(beside)[0].Alpha, host.ColoursAt(inside)[0].Alpha));
        image.Object.Fill = Fill.Screen;
        Assert.Equal(255, host.ColoursAt(beside)[0].Alpha);
    }

    [Theory]
    [InlineData(501, 887)]
    [InlineData(360, 801)]
    [InlineData(1367, 769)]
    public void A_sheet_over_the_screen_lets_no_light_through_up_to_the_last_pixel(int width, int height)
    {
        using var host = new HeadlessHost(new HostSetup { Width = width, Height = height });
        var image = Add(host, "effects/dot", default);
        (image.Object.Fill, image.Object.Size) = (Fill.Screen, default); // no larger than the window
        using var picture = host.Picture();
        using var pixels = picture.PeekPixels();
        // Compares every pixel, so one row or column at the border that is only partly covered is
        // enough to fail.
        Assert.False(pixels.GetPixelSpan<SKColor>().ContainsAnyExcept(SKColors.White));
    }

    /// <summary>
    /// A size of default is zero, for tests in which Fill gives the image its extent.
    /// </summary>
    private static Image Add(Host host, string sprite, Vector2 size)
    {
        var image = host.Root.AddChild("image").Add<Image>();
        (image.Object.Size, image.Sprite) = (size, host.Assets.Get<Sprite>(sprite));
        return image;
    }
}
