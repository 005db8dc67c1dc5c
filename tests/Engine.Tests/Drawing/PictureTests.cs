/*
 * Lays a red and a green square partly over each other, applies one change named by the test case,
 * and reads the colour at three points. The expected words show which square is on top, or whether
 * the green one is cut, faded or moved. Green hangs under a holder, so most changes reach it
 * through its parent.
 */
using System.Numerics;
using Lumaret.Engine.Drawing;
using Lumaret.Engine.Scenes;
using SkiaSharp;

namespace Lumaret.Engine.Tests.Drawing;

public class PictureTests
{
    // A red and a green square of 200 x 200 over each other; green is the later sibling and half as far to the right.
    [Theory]
    [InlineData("", "red green green")]
    [InlineData("red canvas above", "red red green")]
    [InlineData("green canvas below", "red red green")]
    [InlineData("both canvases, red shown last", "red red green")]
    [InlineData("both canvases, green shown last", "red green green")]
    [InlineData("green masked", "red green none")]
    [InlineData("green faded", "red mixed pale")]
    [InlineData("green turned about the middle", "green green none")]
    public void Objects_cover_each_other_in_their_order(string change, string expected)
    {
        using var host = TestHost.Create();
        // Red reaches from -150 to 50 and green from -50 to 150. Of the points looked at, -100 is
        // in red alone, 0 in both and 100 in green alone.
        var (red, green) = (Square(host.Root, -50, SKColors.Red), Square(host.Root.AddChild("holder"), 50, new SKColor(0, 255, 0)));
        var holder = green.Parent!;
        switch (change)
        {
            case "red canvas above": red.Add<Canvas>().Order = 1; break;
            case "green canvas below": holder.Add<Canvas>().Order = -1; break;
            // Both canvases get the same order, so the one added last lies on top.
            case "both canvases, red shown last": Raise(green); Raise(red); break;
            case "both canvases, green shown last": Raise(red); Raise(green); break;
            // The mask is 100 wide and leaves green only from -50 to 50: still seen at 0, gone at
            // 100.
            case "green masked": holder.Size = new(100); holder.Add<Mask>(); break;
            case "green faded": holder.Add<CanvasGroup>().Alpha = 0.5f; break;
            // Half a turn of the holder carries green from 50 to -50, exactly over red.
            case "green turned about the middle": holder.Rotation = 180; break;
        }
        // Alpha is tested first, so half faded green is "pale" where it stands alone; over red the
        // result is opaque, with neither colour above 200, and becomes "mixed".
        Assert.Equal(expected, string.Join(' ', host.ColoursAt(new(-100, 0), default, new(100, 0)).Select(colour => colour switch
        {
            { Alpha: 0 } => "none",
            { Alpha: < 200 } => "pale",
            { Red: > 200 } => "red",
            { Green: > 200 } => "green",
            _ => "mixed",
        })));
    }

    private static void Raise(SceneObject item) => item.Add<Canvas>().Order = 1;

    private static SceneObject Square(SceneObject parent, float x, SKColor colour)
    {
        var item = parent.AddChild("square");
        var image = item.Add<Image>();
        image.Sprite = parent.Host.Assets.Get<Sprite>("effects/dot");
        image.Tint = colour;
        (item.Position, item.Size) = (new Vector2(x, 0), new Vector2(200));
        return item;
    }
}
