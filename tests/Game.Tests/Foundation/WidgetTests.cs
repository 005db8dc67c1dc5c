/*
 * Checks widgets that act over time or share objects: tween animations started by id, a slider
 * that moves a mark, and the object pool. The tests build small scenes under the host's root and
 * run the host for a given time before they look at positions, alpha or identity.
 */
using System.Numerics;
using Lumaret.Engine.Drawing;
using Lumaret.Platform;

namespace Lumaret.Tests.Foundation;

public class WidgetTests
{
    [Fact]
    public void Tween_animations_of_an_id_tell_when_the_last_has_ended()
    {
        using var host = TestHost.Create();
        var effect = host.Root.AddChild("effect");
        var shower = effect.Add<EffectShower>();
        (shower.EffectType, shower.TweenId, shower.DelayTime) = (EffectType.Tween, "show", 0.5f);
        var moving = Animation(effect.AddChild("moving"), "show", TweenKind.Move, new Vector2(10, 0), seconds: 0.2f);
        var fading = Animation(effect.AddChild("fading"), "show", TweenKind.Fade, new Vector2(0), seconds: 0.4f);
        var other = Animation(effect.AddChild("other"), "hide", TweenKind.Move, new Vector2(10, 0), seconds: 0.2f);

        int ended = 0;
        // Starts both "show" animations at once, without the shower's delay; the callback waits
        // for the longer one of 0.4 s.
        DoTweenTools.PlayTween(effect, "show", () => ended++);
        host.Run(0.3f);
        Assert.Equal((new Vector2(10, 0), 0), (moving.Position, ended));
        host.Run(0.2f);
        Assert.Equal((1, 0f, Vector2.Zero), (ended, fading.Get<CanvasGroup>().Alpha, other.Position));

        moving.Position = default;
        shower.ShowEffect();
        // ShowEffect waits DelayTime first, so nothing has moved at 0.4 s; the move ends at 0.5 +
        // 0.2 = 0.7 s, before the check at 0.8 s.
        host.Run(0.4f);
        Assert.Equal(Vector2.Zero, moving.Position);
        host.Run(0.4f);
        Assert.Equal((new Vector2(10, 0), 1), (moving.Position, ended));
    }

    [Fact]
    public void A_bar_carries_its_mark_along()
    {
        using var host = TestHost.Create();
        var bar = host.Root.AddChild("bar");
        bar.Size = new Vector2(400, 20);
        var slider = bar.Add<DoubleImageAddSlider>();
        slider.Header = bar.AddChild("mark");
        slider.SetValue(0.25f);
        // Positions count from the bar's centre: 0.25 * 400 - 200 = -100, and a full bar puts the
        // mark at 200.
        Assert.Equal(-100, slider.Header.Position.X);
        slider.DOValue(1, 0.2f);
        host.Run(0.3f);
        Assert.Equal(200, slider.Header.Position.X);
    }

    [Fact]
    public void A_pooled_object_goes_back_to_the_pool_it_was_made_for()
    {
        using var host = TestHost.Create();
        var spark = host.Root.AddChild("spark");
        var first = ObjectPool.getObj("effects", spark)!;
        var second = ObjectPool.getObj("effects", spark)!;
        Assert.NotSame(first, second);
        ObjectPool.recycleObj(first); // its name, "spark(Clone)", is that of no pool
        Assert.False(first.Active);
        Assert.Same(first, ObjectPool.getObj("effects", spark));
        Assert.True(first.Active);

        ObjectPool.recycleObj(spark);
        Assert.True(spark.Active); // never registered
        // A change of style destroys the copies even while they are in use, but not the object
        // they were copied from. Holders must not keep using a copy after it.
        StyleManager.Instance.Use(Look.Live with { Id = 0 });
        Assert.True(first.IsDestroyed && second.IsDestroyed && !spark.IsDestroyed);
        Assert.Null(ObjectPool.getObj("effects", null));
    }

    /// <summary>
    /// Returns the object and not the animation, since the tests watch its position and canvas
    /// group.
    /// </summary>
    private static SceneObject Animation(SceneObject item, string id, TweenKind kind, Vector2 to, float seconds)
    {
        var animation = item.Add<TweenAnimation>();
        (animation.Id, animation.Kind, animation.To, animation.Seconds) = (id, kind, to, seconds);
        return item;
    }
}
