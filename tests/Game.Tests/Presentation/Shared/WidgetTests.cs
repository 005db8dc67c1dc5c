using System.Numerics;
using Lumaret.Engine.Drawing;
using Lumaret.Engine.Input;
using Lumaret.Engine.Motion;
using Lumaret.Engine.Templates;
using Lumaret.Platform;
using Lumaret.Presentation.Shared;
using SkiaSharp;

namespace Lumaret.Tests.Presentation.Shared;

public sealed class TestPage : MyPageViewItem;

public sealed class WidgetTests : IDisposable
{
    private readonly HeadlessHost host = TestHost.Create();

    public void Dispose() => host.Dispose();

    [Theory]
    [InlineData(540, 960, 2, 1920, 1080)]
    [InlineData(1080, 2400, 1, 2400, 1362.89f)]
    [InlineData(1536, 2048, 0.9375f, 1440, 1080)]
    public void The_design_fits_each_window(int width, int height, float unitsPerPixel, float realHeight, float backgroundWidth)
    {
        using var other = new HeadlessHost(new HostSetup { Width = width, Height = height });
        var adapter = Adapter.Instance;
        Assert.Equal((unitsPerPixel, realHeight), (adapter.OnDragDelta, adapter.RealResolutionHeight));
        Assert.Equal(backgroundWidth, adapter.BgSizeDelta.X, 0.01f);
    }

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
        Assert.Equal((expected, 1), (pages.CurrentPage, ends));
        Assert.Equal(expected / 4f, pages.View.Position, 0.001f);
        Assert.Equal(expected == 1 ? [] : [expected], changes);
    }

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
        pages.PageTo(7);
        pages.PageTo(2);
        host.Run(0.45f); // a quarter of a second for each page
        Assert.False(isThere);
        host.Run(0.1f);
        Assert.True(isThere);
        var first = host.Root.AddChild("new").Add<TestPage>();
        pages.AddNewItemOnStart(first);
        Assert.Equal((3, 4, first), (pages.CurrentPage, pages.PageCount, pages.GetItem(0)));
        var place = pages.CurrentItem!.Object.ToWorld(default);
        pages.AddNewItemOnEnd(host.Root.AddChild("last").Add<TestPage>());
        Assert.Equal(place, pages.CurrentItem!.Object.ToWorld(default)); // the player still looks at it
    }

    [Theory]
    [InlineData(3, 4, MyProgress.TextType.Progress, 300, "75%")]
    [InlineData(3, 4, MyProgress.TextType.Count, 300, "3/4")]
    [InlineData(5, 4, MyProgress.TextType.Progress, 400, "100%")]
    [InlineData(1, 0, MyProgress.TextType.Progress, 0, "")]
    public void A_bar_is_as_wide_as_the_progress(int value, int sum, MyProgress.TextType type, float width, string text)
    {
        var bar = host.Root.AddChild("bar");
        var label = host.Root.AddChild("label").Add<Label>();
        new MyProgress { Length = 400, ProgressImage = bar, ProgressLabel = label, Text = type }.SetProgress(value, sum);
        Assert.Equal((width, text), (bar.Size.X, label.Text));
    }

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
            Assert.Equal(isShaded, image.Material != null);
        }
    }

    [Fact]
    public void Copies_travel_one_after_another_and_go()
    {
        var item = host.Root.AddChild("item");
        item.Active = false;
        var far = host.Root.AddChild("far");
        far.Position = new Vector2(300, 0);
        var holder = new SceneObject(host, "mover");
        holder.AttachTo(host.Root);
        var mover = (MoveWithPath)holder.Add(typeof(MoveWithPath));
        (mover.MovePath, mover.PfItem, mover.MoveTime, mover.SpawnCount, mover.SpawnInterval) = ([item, far], item, 0.5f, 3, 0.2f);
        var arrived = new List<int>();
        bool isOver = false;
        mover.Play(arrived.Add, () => isOver = true);
        host.Run(0.75f);
        Assert.Equal([0, 1], arrived);
        Assert.False(isOver);
        host.Run(0.25f);
        Assert.True(isOver);
        Assert.Empty(holder.Children);
    }

    [Fact]
    public void A_figure_moves_now_and_then_and_rests_meanwhile()
    {
        var man = new SceneObject(host, "man");
        var figure = man.Add<Figure>();
        figure.Drawing = host.Assets.Get<FigureDrawing>("mascot/gnome");
        var scheduler = (SpineAnimationScheduler)man.Add(typeof(SpineAnimationScheduler));
        (scheduler.Figure, scheduler.AnimationNames) = (figure, "guffaw");
        var played = new List<string>();
        figure.Entered += played.Add;
        man.AttachTo(host.Root);
        host.Run(4.9f);
        Assert.Equal((0, 0), (figure.Speed, played.Count));
        host.Run(5.2f);
        Assert.Equal((1, 1), (figure.Speed, played.Count));
        host.Run(9.8f); // then 10 to 15 seconds lie between
        Assert.InRange(played.Count, 1, 2);
    }

    [Fact]
    public void A_loop_that_runs_already_goes_on_and_only_calls_back()
    {
        var figure = new SceneObject(host, "man").Add<Figure>();
        figure.Drawing = host.Assets.Get<FigureDrawing>("mascot/gnome");
        int started = 0, called = 0;
        figure.Entered += _ => started++;
        for (int i = 1; i <= 2; i++)
        {
            SpineHelper.PlayAnimation(figure, "idle", () => called++, loop: true);
            Assert.Equal((1, i - 1), (started, called));
        }
        SpineHelper.PlayAnimation(null, "idle", () => called++);
        Assert.Equal(2, called);
    }

    /// <summary>How much of an object's rectangle is not empty.</summary>
    private double Seen(SceneObject item)
    {
        using var picture = host.Picture();
        using var pixels = SKBitmap.FromImage(picture);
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
        view.AttachTo(host.Root);
        host.Step();
        return pages;
    }

    [Theory]
    [InlineData("", "green")]
    [InlineData("Light Yellow", "yellow")]
    public void An_experiment_chooses_the_colour_of_buttons_within_forms(string wish, string colour)
    {
        if (wish != "")
            host.Single<RemoteConfiguration>().Set(NavrelTopic.HOMEPAGE_EXPERIENCE, "homepage_button", $"{{\"inside_button_color\": \"{wish}\"}}");
        var button = host.Assets.Get<Template>("forms/SecondChance").Place(host.Root).Find("play")!;
        host.Step();
        Assert.Equal((host.Assets.Get<Sprite>($"buttons/pill:{colour}"), host.Assets.Get<TextStyle>($"{colour}Button")), (button.Get<Image>().Sprite, button.AllBelow<Label>().Single().Style));
    }
}
