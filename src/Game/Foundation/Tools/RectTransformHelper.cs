using System.Numerics;

namespace Lumaret.Foundation;

public static class RectTransformHelper
{
    /// <summary>Makes an object cover its parent exactly.</summary>
    public static void ResetZeroAnchor(SceneObject rectT) =>
        (rectT.Fill, rectT.Size, rectT.Anchor, rectT.Position) = (Fill.Parent, Vector2.Zero, rectT.Pivot, Vector2.Zero);
}
