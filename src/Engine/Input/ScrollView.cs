using System.Numerics;
using Lumaret.Engine.Scenes;

namespace Lumaret.Engine.Input;

/// <summary>
/// Lets the player push a wide object to and fro behind its own rectangle. Put a mask beside it to hide what reaches
/// beyond. The object's left edge is at the view's left edge for position 0, the right ones meet for position 1.
/// </summary>
public sealed class ScrollView : PointerTarget
{
    private const float SlowingPerSecond = 4;

    private SceneObject? content;
    private float speed; // in units a second, after a flick
    private bool isHeld;

    /// <summary>Called whenever the position has changed, with the new one.</summary>
    public event Action<float>? Moved;

    /// <summary>What is pushed; the first object below this one unless it is another.</summary>
    public SceneObject Content
    {
        get => content ??= Object.Children[0];
        set => content = value;
    }

    /// <summary>Whether it glides on after a flick.</summary>
    public bool Glides { get; set; } = true;

    public float Position
    {
        get => Room > 0 ? Math.Clamp(-Offset / Room, 0, 1) : 0;
        set => MoveTo(-Math.Clamp(value, 0, 1) * Math.Max(Room, 0));
    }

    /// <summary>How far the content can move.</summary>
    public float Room => Content.Size.X * Content.Scale.X - Object.Size.X;

    protected internal override void OnPress(PointerEvent pointer)
    {
        speed = 0;
        isHeld = true;
    }

    protected internal override void OnDrag(PointerEvent pointer)
    {
        // A parent may be scaled; the content still has to stay under the finger.
        float way = Object.FromWorld(pointer.Position).X - Object.FromWorld(pointer.Position - pointer.Delta).X;
        if (Time.RealDelta > 0)
            speed = float.Lerp(speed, way / Time.RealDelta, 0.5f);
        MoveTo(Offset + way);
    }

    protected internal override void OnRelease(PointerEvent pointer) => isHeld = false;

    protected internal override void OnEndDrag(PointerEvent pointer) => isHeld = false;

    protected internal override void OnUpdate()
    {
        if (isHeld)
            speed *= MathF.Exp(-8 * Time.RealDelta); // a finger that rests before it lets go does not flick
        else if (Glides && Math.Abs(speed) > 20)
        {
            MoveTo(Offset + speed * Time.RealDelta);
            speed *= MathF.Exp(-SlowingPerSecond * Time.RealDelta);
        }
    }

    /// <summary>From the view's left edge to that of the content.</summary>
    private float Offset => Content.Position.X + Object.Size.X * Content.Anchor.X - Content.Size.X * Content.Scale.X * Content.Pivot.X;

    private void MoveTo(float offset)
    {
        float within = Math.Clamp(offset, -Math.Max(Room, 0), 0);
        if (Math.Abs(within - Offset) < 0.001f)
            return;
        Content.Position += new Vector2(within - Offset, 0);
        Moved?.Invoke(Position);
    }
}
