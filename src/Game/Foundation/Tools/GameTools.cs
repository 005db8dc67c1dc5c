using System.Numerics;

namespace Lumaret.Foundation;

public static class GameTools
{
    /// <summary>Where B is, in the coordinates of A.</summary>
    public static Vector2 TransformBToTransformALocalPosition(SceneObject A, SceneObject B) => A.FromWorld(B.ToWorld(default));
}
