/*
 * Tries the shared widgets on small scenes that are built in code: paging, a dissolving picture, a
 * light that runs over an image, and buttons coloured by an experiment. The paging tests get a
 * ready view from Pages, move it by drag, click or call, and let the host run until the glide has
 * ended. The dissolve is judged by drawn pixels through Seen, the others by the properties of the
 * scene objects.
 */
using System.Numerics;
using Lumaret.Engine.Drawing;
using Lumaret.Engine.Input;
using Lumaret.Engine.Templates;
using Lumaret.Platform;
using Lumaret.Presentation.Shared;
using SkiaSharp;

namespace Lumaret.Tests.Presentation.Shared;

/// <summary>
/// A page without content, since the paging tests care only about its place and identity.
/// </summary>
public sealed class TestPage : MyPageViewItem;

public sealed class WidgetTests : IDisposable
{
    private readonly HeadlessHost host = TestHost.Create();

    public void Dispose() => host.Dispose();

    /// <summary>
    /// Five pages lie at 0, 0.25, 0.5, 0.75 and 1. On release the view goes as far again as it was
    /// dragged, then to the nearest page: 0.02 leads to 0.29 and so back to page 1, while 0.9 and
    /// -0.3 overshoot and stop at the last and the first.
    /// </summary>
    [Theory]
    [InlineData(0.1f, 2)] // from 0.25 to 0.35, and as far again
    [InlineData(0.02f, 1)]
    [InlineData(0.9f, 4)]
    [InlineData(-0.3f, 0)]
    public void A_released_page_glides_to_the_nearest_place(float way, int expected)
    {
        var pages = Pages(5);
        pages.SetToIndex(1);
        var changes = new List<int>();
        int ends = 0;
        pages.PageChanged += changes.Add;
        pages.MoveEnded += () => ends++;
        host.Drag(default, new Vector2(-way * pages.View.Room, 0));
        host.Run(0.3f);
        // The end of the move is told once even when the page stays the same; a change is told
        // only when it differs.
        Assert.Equal((expected, 1), (pages.CurrentPage, ends));
        Assert.Equal(expected / 4f, pages.View.Position, 0.001f);
        Assert.Equal(expected == 1 ? [] : [expected], changes);
    }

    /// <summary>
    /// The current page covers -300 to 300, so -500 lies on its left neighbour and 700 on its right
    /// one. The drag of 200 is a third of a page, doubled on release: 2 - 0.67 = 1.33, which is
    /// nearest to page 1.
    /// </summary>
    [Theory]
    [InlineData("click", 0, 2)]
    [InlineData("click", -500, 1)] // a page is 600 wide
    [InlineData("click", 700, 3)]
    [InlineData("click", 1400, 2)] // there is none
    [InlineData("drag", 500, 1)]
    public void Pages_beside_the_current_one_can_be_touched(string gesture, int x, int expected)
    {
        var pages = Pages(4);
        pages.SetToIndex(2);
        var reach = pages.Object.AddChild("reach");
        // Much wider than the view of 600, so that touches beside it are caught too.
        reach.Size = new Vector2(3000, 400);
        ((PageReach)reach.Add(typeof(PageReach))).Pages = pages;
        host.Step();
        if (gesture == "click")
            host.Click(new Vector2(x, 0));
        else
            host.Drag(new Vector2(x, 0), new Vector2(x + 200, 0));
        host.Run(0.5f);
        Assert.Equal(expected, pages.CurrentPage);
    }

    [Fact]
    public void Pages_are_turned_by_code_and_added_at_either_end()
    {
        var pages = Pages(3);
        Assert.Null(pages.CurrentItem);
        pages.SetToIndex(0);
        bool isThere = false;
        pages.MoveEnded += () => isThere = true;
        // There are only pages 0 to 2, so this call must not disturb the next one, which needs
        // half a second for two pages.
        pages.PageTo(7);
        pages.PageTo(2);
        host.Run(0.45f); // a quarter of a second for each page
        Assert.False(isThere);
        host.Run(0.1f);
        Assert.True(isThere);
        var first = host.Root.AddChild("new").Add<TestPage>();
        pages.AddNewItemOnStart(first);
        // A page put in front moves the current index from 2 to 3, but the current item stays the
        // same.
        Assert.Equal((3, 4, first), (pages.CurrentPage, pages.PageCount, pages.GetItem(0)));
        var place = pages.CurrentItem!.Object.ToWorld(default);
        pages.AddNewItemOnEnd(host.Root.AddChild("last").Add<TestPage>());
        Assert.Equal(place, pages.CurrentItem!.Object.ToWorld(default)); // the player still looks at it
    }

    /// <summary>
    /// Factors outside 0 to 1 act like the nearest end: -1 leaves the whole picture and 1.7
    /// nothing. Between them only a rough share is demanded.
    /// </summary>
    [Theory]
    [InlineData(-1, 1, 1)]
    [InlineData(0.1f, 0.1, 0.9)]
    [InlineData(1.7f, 0, 0)]
    public void A_picture_dissolves_from_all_to_nothing(float factor, double least, double most)
    {
        var item = host.Root.AddChild("gold");
        item.Size = new Vector2(400, 400);
        item.Add<Image>().Sprite = host.Assets.Get<Sprite>("effects/dot");
        var dissolve = item.Add<BoardDissolve>();
        dissolve.EffectFactor = factor;
        host.Step();
        Assert.InRange(Seen(item), least, most);
        dissolve.Enabled = false;
        Assert.Equal(1, Seen(item));
    }

    [Fact]
    public void A_light_runs_over_a_picture_and_leaves_it_as_it_was()
    {
        var item = host.Root.AddChild("button");
        item.Size = new Vector2(400, 400);
        var image = item.Add<Image>();
        (image.Sprite, image.Tint) = (host.Assets.Get<Sprite>("effects/dot"), SKColors.Navy);
        var shine = item.Add<ImageShineCommon>();
        foreach (var (percent, isShaded) in new[] { (0f, false), (0.5f, true), (1f, false) })
        {
            shine.Percent = percent;
            host.Step();
            // The image has a material only while the light is on its way; at 0 and at 1 it must
            // be null again.
            Assert.Equal(isShaded, image.Material != null);
        }
    }

    [Theory]
    [InlineData("", "green")]
    [InlineData("Light Yellow", "yellow")]
    public void An_experiment_chooses_the_colour_of_buttons_within_forms(string wish, string colour)
    {
        // Without a wish the setting is not made at all, which tests the default colour.
        if (wish != "")
            host.Single<RemoteConfiguration>().Set(NavrelTopic.HOMEPAGE_EXPERIENCE, "homepage_button", $"{{\"inside_button_color\": \"{wish}\"}}");
        var button = host.Assets.Get<Template>("forms/SecondChance").Place(host.Root).Find("play")!;
        host.Step();
        Assert.Equal(host.Assets.Get<Sprite>($"buttons/pill:{colour}"), button.Get<Image>().Sprite);
        Assert.Equal(host.Assets.Get<TextStyle>($"{colour}Button"), button.AllBelow<Label>().Single().Style);
    }

    /// <summary>How much of an object's rectangle is not empty.</summary>
    private double Seen(SceneObject item)
    {
        using var picture = host.Picture();
        using var pixels = SKBitmap.FromImage(picture);
        // Samples a grid of 20 by 20 points, 19 units apart. They reach from -180.5 to 180.5 and
        // so stay inside an object of 400 by 400 around its middle.
        var places = Enumerable.Range(0, 400).Select(i => Vector2.Transform(item.ToWorld(new Vector2(i % 20 - 9.5f, i / 20 - 9.5f) * 19), host.Screen.ToPixels));
        return places.Average(place => pixels.GetPixel((int)place.X, (int)place.Y).Alpha > 0 ? 1.0 : 0);
    }

    private MyPageView Pages(int count)
    {
        var view = new SceneObject(host, "view") { Size = new Vector2(600, 400) };
        var content = view.AddChild("content");
        for (int i = 0; i < count; i++)
            content.AddChild("page").Add<TestPage>();
        var scroll = view.Add<ScrollView>();
        var pages = (MyPageView)view.Add(typeof(MyPageView));
        pages.View = scroll;
        // The view joins the scene only when its pages and scroll view are complete; the step
        // after it lets the layout settle before a test measures anything.
        view.AttachTo(host.Root);
        host.Step();
        return pages;
    }
}
