using System.Numerics;
using Lumaret.Engine.Input;
using Lumaret.Engine.Motion;
using Lumaret.Platform;
using Newtonsoft.Json;

namespace Lumaret.Presentation.Shared;

/// <summary>What becomes of a group while a pointer holds it.</summary>
public interface IMoveDragFunc
{
    void OnPointerDownFunc();

    void OnDragFunc();

    /// <summary>Let go after a drag.</summary>
    void OnEndDragFunc();

    void OnPointerUpFunc();

    /// <summary>The group returns to its slot.</summary>
    void BackToPositionFunc();
}

/// <summary>How a held group follows the pointer.</summary>
public sealed record DragFeel
{
    /// <summary>The share of the way to the pointer that it goes in each frame; 0 is all of it at once.</summary>
    [JsonProperty("drag_lerp_factor")]
    public float LerpFactor { get; init => field = Math.Clamp(value, 0, 1); }

    /// <summary>How far it goes for each step of the pointer. With much less or more no group could be brought to its place.</summary>
    [JsonProperty("drag_distance_multiplier")]
    public float DistanceMultiplier { get; init => field = value is >= 0.5f and <= 5 ? value : 1; } = 1;

    public bool IsLate => LerpFactor > 0;
}

/// <summary>
/// Moves a group of the tray with the pointer that has pressed it. The group rises far enough that no finger covers it,
/// and follows the pointer's movement from there.
/// </summary>
public class MoveDragHandler : PointerTarget
{
    private static readonly Setting<DragFeel> Feel = new(new(NavrelTopic.ColorUIStyle, "colorui_basic_handling", "{}"), RecordJson.ReadSome<DragFeel>);

    private const int NoPointer = -100;

    /// <summary>A press that is let go before is a tap, where taps mean something.</summary>
    private const float TapSeconds = 0.3f;

    /// <summary>A group that is held so long is being aimed, even when the pointer rests: it may hover over its place already.</summary>
    private const float AimSeconds = 0.2f;

    private IMoveDragFunc? receiver;
    private IBlockGroupScreen? screen;
    private int pointerId = NoPointer;
    private bool isBeginDrag, isAimed;
    private Vector2 target;
    private PointerEvent? undecided;
    private float tapSecondsLeft, heldSeconds;

    /// <summary>Whether the group has been dropped for good, or the round is over: nothing moves it any more.</summary>
    public bool IsPlaced { get; private set; }

    public bool IsHeld => pointerId != NoPointer;

    /// <summary>What a short tap does. While there is such a thing, only a longer press or a drag takes the group.</summary>
    public Action? Tapped { get; set; }

    protected override bool Invites => !IsPlaced && receiver != null;

    /// <summary>Where a group is when it has just been pressed, from the tray's middle.</summary>
    protected virtual float LiftedY => 380;

    public void Init(IMoveDragFunc receiver, IBlockGroupScreen screen)
    {
        (this.receiver, this.screen) = (receiver, screen);
        (IsPlaced, pointerId) = (false, NoPointer);
        _ = Feel.Value; // or the first press would wait until it has been read
    }

    /// <summary>The group is hidden. A pointer that still holds it holds nothing.</summary>
    public void Release()
    {
        if (IsHeld)
            LetGo();
        (receiver, Tapped, undecided) = (null, null, null);
    }

    public void BackToPosition()
    {
        LetGo();
        receiver?.BackToPositionFunc();
    }

    /// <summary>The group lies where it stays.</summary>
    public void MoveHandleEnd()
    {
        LetGo();
        IsPlaced = true;
    }

    protected override void OnPress(PointerEvent pointer)
    {
        if (Tapped == null)
            Take(pointer);
        else if (!IsPlaced && !IsHeld && undecided == null)
            (undecided, tapSecondsLeft) = (pointer, TapSeconds);
    }

    /// <summary>The group follows from the first pixel on. Only a drag or a longer press can drop it, or a click would place it.</summary>
    protected override void OnTremble(PointerEvent pointer)
    {
        if (!IsOwner(pointer) || Feel.Value.IsLate)
            return;
        Object.Position = target + WayOf(pointer);
        if (isAimed)
            receiver?.OnDragFunc();
    }

    protected override void OnBeginDrag(PointerEvent pointer)
    {
        if (undecided?.Pointer == pointer.Pointer)
            Take(pointer);
        isBeginDrag |= IsOwner(pointer);
    }

    protected override void OnDrag(PointerEvent pointer)
    {
        if (!IsOwner(pointer))
            return;
        target += WayOf(pointer);
        if (!Feel.Value.IsLate)
            Object.Position = target;
        receiver?.OnDragFunc();
    }

    protected override void OnRelease(PointerEvent pointer)
    {
        if (undecided?.Pointer == pointer.Pointer)
        {
            undecided = null;
            if (!pointer.IsLost)
                Tapped?.Invoke();
        }
        if (!IsOwner(pointer))
            return;
        bool hasRested = isAimed && !isBeginDrag; // then there is no end of a drag to come
        if (!hasRested && !isBeginDrag)
            BackToPosition();
        receiver?.OnPointerUpFunc();
        if (hasRested)
            OnEndDrag(pointer);
    }

    protected override void OnEndDrag(PointerEvent pointer)
    {
        if (!IsOwner(pointer))
            return;
        if (pointer.IsLost)
            BackToPosition(); // nobody has let it go there
        else
            receiver?.OnEndDragFunc();
    }

    protected override void OnUpdate()
    {
        if (undecided is { } pressed && (tapSecondsLeft -= Time.Delta) <= 0)
            Take(pressed);
        if (!IsHeld)
            return;
        if (!isAimed && (heldSeconds += Time.Delta) >= AimSeconds)
        {
            isAimed = true;
            receiver?.OnDragFunc();
        }
        if (!Feel.Value.IsLate)
            return;
        Object.Position += (target - Object.Position) * Feel.Value.LerpFactor;
        receiver?.OnDragFunc(); // it still moves when the pointer rests
    }

    private static Vector2 WayOf(PointerEvent pointer) => pointer.Delta * Feel.Value.DistanceMultiplier;

    private void Take(PointerEvent pointer)
    {
        undecided = null;
        if (IsPlaced || receiver == null || screen is not { IsDownTarget: false })
            return;
        screen.IsDownTarget = true;
        (pointerId, isBeginDrag, isAimed, heldSeconds) = (pointer.Pointer, false, false, 0);
        Object.StopTweens();
        Object.BringToFront();
        Object.Position = target = new Vector2(Object.Position.X - 5, LiftedY);
        Object.Scale = Vector2.One;
        receiver.OnPointerDownFunc();
    }

    private bool IsOwner(PointerEvent pointer) => !IsPlaced && pointerId == pointer.Pointer;

    private void LetGo()
    {
        (pointerId, isBeginDrag) = (NoPointer, false);
        if (screen != null)
            screen.IsDownTarget = false;
    }
}
