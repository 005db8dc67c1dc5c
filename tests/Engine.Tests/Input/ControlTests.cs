/*
 * Drives buttons, lists, sliders, toggles and blockers through a headless host, with pointers that
 * press, move and release at places measured from the middle of the screen. The helper Add puts
 * each control under a parent with a given size and leaves it in the middle, so a click at the
 * default place hits it. Presses given to host.Pointers directly take effect in the next Step or
 * Run. Hooks reads the log that the Witness components write, to tell which pointer events have
 * reached them.
 */
using System.Numerics;
using Lumaret.Engine.Drawing;
using Lumaret.Engine.Input;
using Lumaret.Engine.Scenes;

namespace Lumaret.Engine.Tests.Input;

public class ControlTests
{
    [Fact]
    public void A_button_calls_its_listeners_in_order_unless_it_is_switched_off()
    {
        using var host = TestHost.Create();
        var button = Add<Button>(host.Root, new(200));
        string log = "";
        void First() => log += "1";
        void Second() => log += "2";
        button.Clicked += First;
        button.Clicked += Second;
        host.Click(default);
        button.Clicked -= First;
        host.Click(default);
        button.Interactable = false;
        host.Click(default);
        button.Interactable = true;
        button.RemoveAllListeners();
        host.Click(default);
        // The first click gives "12" and the second, without First, gives "2". The clicks while
        // the button is off or has no listeners add nothing.
        Assert.Equal("122", log);
        button.Clicked += () => throw new InvalidOperationException("broken");
        button.Clicked += First;
        // The exception reaches the caller of Click, but only after First, which was added behind
        // the broken listener, has added its "1".
        Assert.Throws<InvalidOperationException>(() => host.Click(default));
        Assert.Equal("1221", log);
        host.Run(0.5f);
        Assert.Equal(Vector2.One, button.Object.Scale);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_button_that_was_held_is_as_large_as_before(bool goesWhileHeld)
    {
        using var host = TestHost.Create();
        var button = Add<Button>(host.Root, new(200));
        host.Pointers.Press(0, default);
        host.Run(0.5f);
        if (goesWhileHeld)
            button.Object.Active = false;
        else
            host.Pointers.Press(1, default);
        // By now the button has shrunk under the finger. Neither hiding it nor a second finger may
        // make it take the shrunken scale for its normal one, or it would stay small after the
        // release.
        host.Run(0.5f);
        button.Object.Active = true;
        host.Pointers.Release(0, default);
        host.Pointers.Release(1, default);
        host.Run(0.5f);
        Assert.Equal(Vector2.One, button.Object.Scale);
    }

    [Theory]
    [InlineData(Fill.None, true)]
    [InlineData(Fill.Screen, false)] // a dark sheet to be tapped away
    public void A_held_button_gives_way_unless_it_covers_the_screen(Fill fill, bool givesWay)
    {
        using var host = TestHost.Create();
        var button = Add<Button>(host.Root, new(200));
        button.Object.Fill = fill;
        bool isClicked = false;
        button.Clicked += () => isClicked = true;
        host.Pointers.Press(0, default);
        host.Run(0.5f);
        // The scale is read while the finger is still down. With Fill.Screen the button must keep
        // its size, or the edges of the screen would show.
        Assert.Equal(givesWay, button.Object.Scale.X < 1);
        host.Pointers.Release(0, default);
        host.Step();
        Assert.True(isClicked);
    }

    [Fact]
    public void A_list_takes_the_drag_from_the_button_in_it()
    {
        using var host = TestHost.Create();
        var view = Add<ScrollView>(host.Root, new(400, 200));
        // Without gliding, the position after a drag depends on the way of the finger alone.
        view.Glides = false;
        view.Content = view.Object.AddChild("content");
        view.Content.Size = new(1000, 200);
        view.Position = 0;
        // Position 0 shows the left end: the content is 1000 wide and the view 400, so the middle
        // of the content lies (1000 - 400) / 2 = 300 to the right.
        Assert.Equal(300, view.Content.Position.X);
        var button = Add<Button>(view.Content, new(1000, 200));
        int clicks = 0;
        button.Clicked += () => clicks++;
        var positions = new List<float>();
        view.Moved += positions.Add;

        host.Click(default);
        host.Drag(new(100, 0), new(-200, 0));
        // The finger moves 300 of the 600 units by which the content exceeds the view, which makes
        // 0.5. The clicks stay at 1, as the drag began on the button but did not click it.
        Assert.Equal((1, 0.5f), (clicks, view.Position));
        host.Drag(new(100, 0), new(-700, 0));
        Assert.Equal(1, view.Position); // it stops at its end
        // Positions that are already in order show that the list never ran back during the drags,
        // not even at its end.
        Assert.Equal(positions.Order(), positions);
        view.Position = 0.25f;
        // A position set by code is reported to Moved as well.
        Assert.Equal(0.25f, positions[^1]);
    }

    [Fact]
    public void A_slider_follows_the_finger_and_fills_its_bar()
    {
        using var host = TestHost.Create();
        var slider = Add<Slider>(host.Root, new(400, 60));
        slider.Bar = host.Root.AddChild("bar").Add<Image>();
        (slider.Least, slider.Most) = (0, 10);
        host.Drag(new(-100, 0), new(100, 0));
        // The slider is 400 wide and reaches from -200 to 200, so x = 100 is (100 + 200) / 400 =
        // 0.75 of the way, or 7.5 between 0 and 10.
        Assert.Equal((7.5f, 0.75f), (slider.Value, slider.Bar.FillAmount));
        // The finger ends far to the right of the slider, and the value stops at Most.
        host.Drag(default, new(900, 0));
        Assert.Equal(10, slider.Value);
        slider.Interactable = false;
        host.Drag(default, new(-100, 0));
        Assert.Equal(10, slider.Value);
    }

    [Fact]
    public void A_toggle_shows_its_state_and_can_be_set_in_silence()
    {
        using var host = TestHost.Create();
        var toggle = Add<Toggle>(host.Root, new(100));
        toggle.On = toggle.Object.AddChild("on");
        string log = "";
        toggle.Changed += on => log += on ? "+" : "-";
        toggle.Set(true);
        host.Click(default);
        host.Click(default);
        // Set turned it on without a sign in the log. The two clicks then turn it off and on
        // again, hence "-+".
        Assert.Equal(("-+", true), (log, toggle.On.Active));
    }

    [Fact]
    public void A_blocker_swallows_new_presses_and_leaves_a_drag_alone()
    {
        using var host = TestHost.Create();
        var target = Add<Witness>(host.Root, new(400));
        host.Pointers.Press(0, default);
        host.Step();
        // The blocker comes after the target has taken the press, so the drag that follows still
        // belongs to the target.
        var blocker = host.Root.AddChild("blocker").Add<Blocker>();
        Witness.LogOf(host).Clear();
        host.Pointers.Move(0, new(100, 0));
        host.Pointers.Release(0, new(100, 0));
        host.Pointers.Press(0, default);
        host.Step();
        // There is no "press" at the end: the second press fell on the blocker.
        Assert.Equal(["begin drag", "drag", "release", "end drag"], Hooks(host));
        blocker.Object.Active = false;
        host.Pointers.Press(0, default);
        host.Step();
        Assert.Equal("press", Hooks(host)[^1]);
        Assert.Equal([Vector2.Zero], host.Pointers.PressedNow);
    }

    /// <summary>
    /// Leaves out the lines about frames and starting, then cuts the object's name off the rest.
    /// This relies on Add, which names each object "control".
    /// </summary>
    private static string[] Hooks(Host host) =>
        [.. Witness.LogOf(host).Where(l => !l.EndsWith("update") && !l.EndsWith("started")).Select(l => l["control ".Length..])];

    private static T Add<T>(SceneObject parent, Vector2 size) where T : Component, new()
    {
        var item = parent.AddChild("control");
        item.Size = size;
        return item.Add<T>();
    }
}
