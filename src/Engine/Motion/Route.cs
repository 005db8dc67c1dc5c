using System.Numerics;

namespace Lumaret.Engine.Motion;

/// <summary>A way through points, travelled at an even speed.</summary>
public sealed class Route
{
    private const int StepsASegment = 10;

    private readonly Func<int, float, Vector2> at;
    private readonly float[] lengths; // from the start to the end of each step

    /// <param name="at">The place at a part (from 0 to 1) of a segment.</param>
    private Route(int segments, Func<int, float, Vector2> at)
    {
        this.at = at;
        lengths = new float[segments * StepsASegment + 1];
        var before = at(0, 0);
        for (int i = 1; i < lengths.Length; i++)
        {
            var here = at((i - 1) / StepsASegment, ((i - 1) % StepsASegment + 1f) / StepsASegment);
            lengths[i] = lengths[i - 1] + Vector2.Distance(before, here);
            before = here;
        }
    }

    public float Length => lengths[^1];

    /// <summary>Straight from point to point.</summary>
    public static Route Straight(params Vector2[] points) =>
        new(SegmentsOf(points, 1), (i, t) => Vector2.Lerp(points[i], points[i + 1], t));

    /// <summary>Smoothly through all points (Catmull and Rom's curve).</summary>
    public static Route Smooth(params Vector2[] points) => new(SegmentsOf(points, 1), (i, t) =>
    {
        Vector2 b = points[i], c = points[i + 1];
        // Beyond the ends the way goes on as it came.
        var a = i > 0 ? points[i - 1] : 2 * b - c;
        var d = i + 2 < points.Length ? points[i + 2] : 2 * c - b;
        return 0.5f * (2 * b + (c - a) * t + (2 * a - 5 * b + 4 * c - d) * t * t + (3 * b - a - 3 * c + d) * t * t * t);
    });

    /// <summary>Bézier's cubic curves: the start, then for each curve two points that it bends towards and its end.</summary>
    public static Route Bent(params Vector2[] points) => new(SegmentsOf(points, 3), (i, t) =>
    {
        float u = 1 - t;
        return u * u * u * points[3 * i] + 3 * u * u * t * points[3 * i + 1] + 3 * u * t * t * points[3 * i + 2] + t * t * t * points[3 * i + 3];
    });

    /// <summary>The place after a part of the way; outside 0 to 1 it is the start or the end.</summary>
    public Vector2 At(float part)
    {
        float way = Math.Clamp(part, 0, 1) * Length;
        int step = Array.BinarySearch(lengths, way);
        if (step < 0)
            step = ~step;
        step = Math.Clamp(step, 1, lengths.Length - 1);
        float stepLength = lengths[step] - lengths[step - 1];
        float inStep = stepLength > 0 ? (way - lengths[step - 1]) / stepLength : 0;
        return at((step - 1) / StepsASegment, ((step - 1) % StepsASegment + inStep) / StepsASegment);
    }

    private static int SegmentsOf(Vector2[] points, int pointsEach) => points.Length > 1 && (points.Length - 1) % pointsEach == 0
        ? (points.Length - 1) / pointsEach
        : throw new ArgumentException($"{points.Length} points make no route of this kind.", nameof(points));
}
