using System.Numerics;
using Lumaret.Engine.Drawing;
using Lumaret.Engine.Scenes;

namespace Lumaret.Engine.Input;

/// <summary>A bar that shows a value, which the player can drag.</summary>
public sealed class Slider : Control
{
    private float value;

    /// <summary>Called after each change, whoever made it.</summary>
    public event Action<float>? Changed;

    /// <summary>The picture that is filled up to the value.</summary>
    public Image? Bar { get; set; }

    /// <summary>What stands at the value.</summary>
    public SceneObject? Handle { get; set; }

    public float Least { get; set; }

    public float Most { get; set; } = 1;

    public float Value
    {
        get => value;
        set
        {
            float within = Math.Clamp(value, Least, Math.Max(Least, Most));
            if (within == this.value)
                return;
            this.value = within;
            Show();
            Changed?.Invoke(within);
        }
    }

    /// <summary>The value between <see cref="Least"/> and <see cref="Most"/>, from 0 to 1.</summary>
    public float Share => Most > Least ? (value - Least) / (Most - Least) : 0;

    protected internal override void OnEnable() => Show();

    protected internal override void OnPress(PointerEvent pointer) => Follow(pointer);

    protected internal override void OnDrag(PointerEvent pointer) => Follow(pointer);

    private void Follow(PointerEvent pointer)
    {
        var rect = Object.Rect;
        if (Interactable && rect.Width > 0)
            Value = float.Lerp(Least, Most, Math.Clamp((Object.FromWorld(pointer.Position).X - rect.Left) / rect.Width, 0, 1));
    }

    private void Show()
    {
        if (Bar != null)
            Bar.FillAmount = Share;
        if (Handle != null)
            Handle.Position = new Vector2((Share - Handle.Anchor.X) * Object.Size.X, Handle.Position.Y);
    }
}
