/*
 * Checks that a part between 0 and 1 of a route means a part of its length, for straight and for
 * curved routes.
 */
using System.Numerics;
using Lumaret.Engine.Motion;

namespace Lumaret.Engine.Tests.Motion;

public class RouteTests
{
    [Theory]
    [InlineData(0, 0, 0)]
    [InlineData(0.25f, 75, 0)] // a quarter of the way, not of the points
    [InlineData(0.5f, 100, 50)]
    [InlineData(1, 100, 200)]
    [InlineData(1.5f, 100, 200)]
    public void A_straight_route_is_travelled_at_an_even_speed(float part, float x, float y)
    {
        // The legs are 100 and 200 long, so half of the way is 150: the whole first leg and 50 of
        // the second.
        var place = Route.Straight(new(0, 0), new(100, 0), new(100, 200)).At(part);
        Assert.Equal(new Vector2(x, y), new Vector2(MathF.Round(place.X), MathF.Round(place.Y)));
    }

    [Fact]
    public void Curved_routes_pass_through_their_points_in_even_steps()
    {
        Vector2[] points = [new(0, 0), new(100, 200), new(400, 100), new(500, 0)];
        foreach (var route in new[] { Route.Smooth(points), Route.Bent(points) })
        {
            Assert.Equal((points[0], points[^1]), (route.At(0), route.At(1)));
            float[] steps = [.. Enumerable.Range(0, 50).Select(i => Vector2.Distance(route.At(i / 50f), route.At((i + 1) / 50f)))];
            // The longest of the fifty steps may exceed the shortest by a fifth at most.
            Assert.InRange(steps.Max() / steps.Min(), 1, 1.2);
        }
        var smooth = Route.Smooth(points);
        Assert.True(Enumerable.Range(0, 500).Min(i => Vector2.Distance(points[1], smooth.At(i / 500f))) < 2);
        // Two points are too few for a bent route.
        Assert.Throws<ArgumentException>(() => Route.Bent(new(0, 0), new(1, 1)));
    }
}
