using System.Numerics;

namespace Lumaret.Foundation;

public static class GameTools
{
    /// <summary>Where B is, in the coordinates of A.</summary>
    public static Vector2 TransformBToTransformALocalPosition(SceneObject A, SceneObject B) => A.FromWorld(B.ToWorld(default));

    /// <summary>Points on a curve with two control points, both ends included: one more than <paramref name="pointNum"/>.</summary>
    public static Vector2[] GetPointsFromBezier(Vector2 p0, Vector2 p1, Vector2 p2, Vector2 p3, int pointNum) =>
        [p0, .. BezierTool.GetThreePowerBezierList(p0, p1, p2, p3, pointNum)];
}
