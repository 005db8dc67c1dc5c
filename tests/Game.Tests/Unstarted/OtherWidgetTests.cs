/*
 * Checks widgets and helpers one by one, without a game screen: the fit of the design to a window,
 * a progress bar, copies that travel along a path, figure animations and curves. Most tests hang
 * objects into the root of one headless host and let its time run. The test of window sizes makes
 * hosts of its own, because the size is fixed by the setup.
 */
using System.Numerics;
using Lumaret.Engine.Drawing;
using Lumaret.Engine.Motion;
using Lumaret.Presentation.Shared;

namespace Lumaret.Tests.Presentation.Shared;

/// <summary>The widgets that no screen has.</summary>
public sealed class OtherWidgetTests : IDisposable
{
    private readonly HeadlessHost host = TestHost.Create();

    public void Dispose() => host.Dispose();

    /// <summary>
    /// In these cases a pixel is worth the larger of 1080 / width and 1920 / height. For 1536 x
    /// 2048 that is 1920 / 2048 = 0.9375, while the real height follows the width: 1080 * 2048 /
    /// 1536 = 1440.
    /// </summary>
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

    /// <summary>
    /// 3 of 4 fills 300 of the 400 units. More than the sum stops at the full length, and a sum of
    /// 0 gives an empty bar without a text instead of a division by zero.
    /// </summary>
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

    [Fact]
    public void Copies_travel_one_after_another_and_go()
    {
        var item = host.Root.AddChild("item");
        // The item is just the pattern for the copies and the start of the path, so it stays
        // hidden.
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
        // The copies leave at 0, 0.2 and 0.4 seconds and travel for 0.5, so they arrive at 0.5,
        // 0.7 and 0.9. At 0.75 two are there, at 1.0 all three.
        host.Run(0.75f);
        Assert.Equal([0, 1], arrived);
        Assert.False(isOver);
        host.Run(0.25f);
        Assert.True(isOver);
        // The copies have been removed from their holder, not merely hidden.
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
        // The first animation comes between 4.9 and 10.1 seconds; until then the figure stands
        // still at speed 0.
        host.Run(4.9f);
        Assert.Equal((0, 0), (figure.Speed, played.Count));
        host.Run(5.2f);
        Assert.Equal((1, 1), (figure.Speed, played.Count));
        host.Run(9.8f); // then 10 to 15 seconds lie between
        // At 19.9 seconds in all, a second animation may have started if the first came early, but
        // there was no time for a third.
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
            // The first round starts the loop without a call. The second finds it running, so it
            // calls back at once and does not start it again.
            Assert.Equal((1, i - 1), (started, called));
        }
        // Without a figure there is nothing to wait for, and the callback comes at once.
        SpineHelper.PlayAnimation(null, "idle", () => called++);
        Assert.Equal(2, called);
    }

    [Fact]
    public void Points_on_a_curve_lead_to_its_end()
    {
        Vector2 start = new(0, 0), bend = new(0, 8), end = new(8, 8);
        // Halfway, both bends weigh 3/8 and the end 1/8: x = 8/8 = 1 and y = 3 + 3 + 1 = 7.
        Assert.Equal([start, new(1, 7), end], GameTools.GetPointsFromBezier(start, new(0, 8), new(0, 8), end, 2));
        // With a single bend the curve is quadratic, whatever the name says: halfway, the bend
        // weighs 1/2 and the end 1/4, so x = 2 and y = 4 + 2 = 6.
        Assert.Equal([new(2, 6), end], BezierTool.GetCubicBezierList(start, bend, end, 2)); // it leaves the start out
    }
}
