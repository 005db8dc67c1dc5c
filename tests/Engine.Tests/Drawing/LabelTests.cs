/*
 * Checks how a Label breaks lines, reads colour tags, shows numbers, spaces its letters and shares
 * a Row with an icon. Some tests ask the label for its measures, others draw the host and examine
 * the pixels. Make gives each label the style "plain" and puts it under the root, so a label made
 * later lies over an earlier one unless it is moved.
 */
using System.Numerics;
using Lumaret.Engine.Drawing;
using SkiaSharp;

namespace Lumaret.Engine.Tests.Drawing;

public class LabelTests
{
    [Theory]
    [InlineData("one", 1)]
    [InlineData("one\ntwo", 2)]
    [InlineData("one\n\nthree", 3)]
    [InlineData("these words are wider than the label is", 3)]
    [InlineData("these words are\nwider than the label is", 3)]
    [InlineData("Unbreakablelongwordwithoutanyspace", 1)]
    public void Text_is_broken_where_it_says_and_where_the_room_ends(string text, int lines)
    {
        using var host = TestHost.Create();
        var label = Make(host, text);
        label.Object.Size = new Vector2(350, 300);
        label.Wraps = true;
        Assert.Equal(lines, label.LineCount);
        // Only text with spaces can be broken to fit; a single long word stays on one line,
        // whatever its width, and is left out here.
        if (text.Contains(' '))
            Assert.InRange(label.TextWidth, 100, 350);
    }

    [Theory]
    [InlineData("III", "white")]
    [InlineData("<color=red>III</color>", "red")]
    [InlineData("<color=#00FF00>III", "green")]
    [InlineData("<color=red></color>III", "white")]
    public void A_tag_colours_what_follows_and_takes_no_room(string text, string colour)
    {
        using var host = TestHost.Create();
        var label = Make(host, text);
        Assert.Equal(Make(host, "III").TextWidth, label.TextWidth);
        // The plain label made for the comparison of widths is the later sibling and would
        // otherwise cover the coloured one.
        label.Object.BringToFront();
        label.Object.Scale = new Vector2(4); // the middle letter's stroke covers the middle of the screen
        var seen = host.ColoursAt(Vector2.Zero)[0];
        Assert.Equal(colour, seen switch { { Green: < 50, Blue: < 50 } => "red", { Red: < 50 } => "green", _ => "white" });
    }

    [Fact]
    public void What_is_no_tag_is_shown_as_it_is()
    {
        using var host = TestHost.Create();
        Assert.True(Make(host, "<color=nonsense>a").TextWidth > Make(host, "nonsense").TextWidth);
        Assert.True(Make(host, "1 < 2").TextWidth > Make(host, "1 2").TextWidth);
    }

    [Theory]
    [InlineData(0, "0")]
    [InlineData(12480, "12,480")]
    [InlineData(-1234567, "-1,234,567")]
    public void A_number_is_shown_with_commas_and_read_back(long number, string text)
    {
        using var host = TestHost.Create();
        var label = Make(host, "");
        // Empty text reads as the number 0.
        Assert.Equal(0, label.Number);
        label.Number = number;
        Assert.Equal((text, number), (label.Text, label.Number));
    }

    /// <summary>
    /// Finds the middle of each stroke along one row of pixels and compares the distances between
    /// neighbours, which may differ by at most 0.3 of a pixel. Letters set to whole pixels would
    /// differ by up to one.
    /// </summary>
    [Fact]
    public void Small_letters_stand_at_even_distances()
    {
        using var host = new HeadlessHost(new HostSetup { Width = 388, Height = 690 });
        Make(host, "I I I I I I I I");
        using var bitmap = SKBitmap.FromImage(host.Picture());
        var middles = new List<float>();
        float weight = 0, sum = 0;
        for (int x = 0; x < bitmap.Width; x++)
        {
            int seen = bitmap.GetPixel(x, bitmap.Height / 2).Alpha;
            (weight, sum) = (weight + seen, sum + seen * x);
            if (seen > 0 || weight == 0)
                continue;
            middles.Add(sum / weight); // of a stroke that has ended
            (weight, sum) = (0, 0);
        }
        Assert.Equal(8, middles.Count);
        var distances = middles.Zip(middles.Skip(1), (one, next) => next - one).ToList();
        Assert.InRange(distances.Max() - distances.Min(), 0, 0.3f);
    }

    [Theory]
    [InlineData("7")]
    [InlineData("1,234,567")]
    [InlineData("wider than the room that it has")]
    public void An_icon_and_its_text_are_in_the_middle_together(string text)
    {
        using var host = TestHost.Create();
        var row = host.Root.AddChild("row");
        var icon = row.AddChild("icon");
        var label = Make(host, text);
        label.Object.AttachTo(row);
        icon.Size = new Vector2(100);
        label.Object.Size = new Vector2(300, 100);
        row.Add<Row>().Gap = 20;
        host.Step();
        // The label is 300 wide, so longer text counts only up to that width.
        float half = Math.Min(label.TextWidth, 300) / 2;
        // The left edge of the icon and the right edge of the text must be equally far from the
        // middle. Text 80 wide makes 100 + 20 + 80 = 200 in all: the icon stands at -50, the label
        // at 60, and the edges at -100 and 100.
        Assert.Equal(-(icon.Position.X - 50), label.Object.Position.X + half, 0.01f);
        Assert.Equal(20, label.Object.Position.X - half - (icon.Position.X + 50), 0.01f);
        long before = GC.GetAllocatedBytesForCurrentThread();
        // Once the row is laid out, a further step with nothing changed may not allocate a single
        // byte on this thread.
        host.Step();
        Assert.Equal(before, GC.GetAllocatedBytesForCurrentThread());
    }

    private static Label Make(Host host, string text)
    {
        var label = host.Root.AddChild("label").Add<Label>();
        label.Style = host.Assets.Get<TextStyle>("plain");
        label.Text = text;
        return label;
    }
}
