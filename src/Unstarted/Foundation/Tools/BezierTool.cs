using System.Numerics;

namespace Lumaret.Foundation;

/// <summary>Points on curves, for things that fly.</summary>
public static class BezierTool
{
    /// <summary>A point on a curve with two ends and two control points.</summary>
    public static Vector2 CalculateThreePowerBezierPoint(float t, Vector2 p0, Vector2 p1, Vector2 p2, Vector2 p3)
    {
        float u = 1 - t;
        return u * u * u * p0 + 3 * u * u * t * p1 + 3 * u * t * t * p2 + t * t * t * p3;
    }

    /// <summary>Points on a curve with one control point, without its start.</summary>
    public static Vector2[] GetCubicBezierList(Vector2 start, Vector2 control, Vector2 end, int segmentNum) =>
        [.. Steps(segmentNum).Select(t => (1 - t) * (1 - t) * start + 2 * (1 - t) * t * control + t * t * end)];

    /// <summary>Points on a curve with two control points, without its start.</summary>
    public static Vector2[] GetThreePowerBezierList(Vector2 start, Vector2 control1, Vector2 control2, Vector2 end, int segmentNum) =>
        [.. Steps(segmentNum).Select(t => CalculateThreePowerBezierPoint(t, start, control1, control2, end))];

    extension(GameTools)
    {
        /// <summary>Points on a curve with two control points, both ends included: one more than <paramref name="pointNum"/>.</summary>
        public static Vector2[] GetPointsFromBezier(Vector2 p0, Vector2 p1, Vector2 p2, Vector2 p3, int pointNum) =>
            [p0, .. GetThreePowerBezierList(p0, p1, p2, p3, pointNum)];
    }

    private static IEnumerable<float> Steps(int count) => Enumerable.Range(1, count).Select(i => i / (float)count);
}
