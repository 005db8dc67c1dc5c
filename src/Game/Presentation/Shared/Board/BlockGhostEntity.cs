/*
 * Puts a picture of a block on a cell, from data that names its sprite, parent and place. OnShow
 * places the object, lets BlockGhostMono set sprite and tint, and for the Fade type starts a tween
 * that hides the entity at its end; the other types stay until they are hidden from outside. Two
 * alphas are at work: the type decides the tint's, the fade moves the canvas's.
 */
using System.Numerics;
using Lumaret.Core;
using Lumaret.Engine.Drawing;
using Lumaret.Engine.Motion;
using Lumaret.Platform;

namespace Lumaret.Presentation.Shared;

public enum BlockGhostType
{
    Normal,

    /// <summary>Half transparent, until the board hides it.</summary>
    Ghost,

    /// <summary>Fades in and out and hides itself.</summary>
    Fade,
}

/// <summary>How a ghost fades, in seconds.</summary>
public readonly record struct GhostFadeSetting(float PlayDelay, float PlayDuration, Ease PlayCurve, float FadeInterval, float FadeDuration, Ease FadeCurve);

public sealed class BlockGhostEntityData : EntityData
{
    public required int TextureId { get; init; }

    public required SceneObject Parent { get; init; }

    public Vector2 LocalPosition { get; init; }

    public BlockGhostType CurType { get; init; }

    /// <summary>For the type that fades.</summary>
    public GhostFadeSetting Fade { get; init; }
}

/// <summary>Shows on a cell where a block of the held group would land.</summary>
public sealed class BlockGhostEntity : EntityLogic
{
    private BlockGhostMono? view;
    private CanvasGroup? canvas;

    private BlockGhostMono View => view ??= Object.Get<BlockGhostMono>();

    /// <summary>
    /// Added if the object has none, as OnShow sets its alpha for every type.
    /// </summary>
    private CanvasGroup Canvas => canvas ??= Object.TryGet<CanvasGroup>() ?? Object.Add<CanvasGroup>();

    protected override void OnShow(object? userData)
    {
        var data = userData as BlockGhostEntityData ?? throw new ArgumentException("A ghost is shown with its data.", nameof(userData));
        Object.AttachTo(data.Parent);
        (Object.Position, Object.Scale, Object.Rotation) = (data.LocalPosition, Vector2.One, 0);
        View.SetTextureId(data.TextureId, data.CurType);
        // A finished fade leaves 0 behind, which would keep the object invisible if it were shown
        // again.
        Canvas.Alpha = 1;
        if (data.CurType == BlockGhostType.Fade)
            ShowFadeAni(data.Fade);
    }

    private void ShowFadeAni(GhostFadeSetting fade)
    {
        // Set ahead of the sequence, or the ghost would be in full view during the delay. With a
        // delay of 0.28, 0.15 to appear, 0.26 to stay and 0.2 to vanish, it is hidden after 0.89
        // seconds.
        Canvas.Alpha = 0;
        Host.Tweens.Sequence(Object)
            .Then(Canvas.FadeTo(1, fade.PlayDuration).Eased(fade.PlayCurve))
            .Wait(fade.FadeInterval)
            .Then(Canvas.FadeTo(0, fade.FadeDuration).Eased(fade.FadeCurve))
            .Delayed(fade.PlayDelay)
            .OnComplete(() => GameEntry.Entity.HideEntity(this));
    }
}

public sealed class BlockGhostMono : Component
{
    public required Image BlockImage { get; set; }

    public void SetTextureId(int textureId, BlockGhostType type)
    {
        BlockImage.Sprite = BlockManager.Instance.GetBlockSpriteById(textureId);
        // The alpha is written for every type, so a view once tinted as a Ghost turns opaque
        // again.
        BlockImage.Tint = BlockImage.Tint.WithAlpha(type == BlockGhostType.Ghost ? (byte)128 : (byte)255);
    }
}
