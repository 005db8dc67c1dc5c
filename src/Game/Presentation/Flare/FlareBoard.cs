using System.Numerics;
using Lumaret.Engine.Drawing;
using Lumaret.Engine.Motion;
using Lumaret.Presentation.Classic;
using Lumaret.Presentation.Shared;
using SkiaSharp;

namespace Lumaret.Presentation.Flare;

/// <summary>A flame that runs along a cleared line, in the colour of the group that has filled it.</summary>
public sealed class FlareClearLineEffect : SweepClearLineEffect
{
    // By colour.
    private static readonly SKColor[] Colors = [new(0xFF4A80ED), new(0xFFA357F0), new(0xFFF259BA), new(0xFFF09C40), new(0xFF5ECC2E), new(0xFFF4702A), new(0xFF22BEE2)];
    private static readonly SKColor[] SparkColors = [new(0xFF4AA6FF), new(0xFFB869FF), new(0xFFFF66E0), new(0xFFFFA642), new(0xFF73FF38), new(0xFFFF8038), new(0xFF42E2FF)];

    public required Image[] Images { get; set; }

    protected override void Play(int textureId)
    {
        foreach (var image in Images)
            image.Tint = ArrayTools.GetValueSafe(Colors, textureId);
        foreach (var sparks in Sparks)
            sparks.Tint = ArrayTools.GetValueSafe(SparkColors, textureId);
        base.Play(textureId);
    }
}

/// <summary>A new group comes in a halo. In the tutorial it keeps that, and beckons.</summary>
public sealed class FlareBlockGroupEffect : Color2BlockGroupEffect
{
    private const float ShownAfter = 0.1f, HiddenAfter = 1;

    private bool isInGuidance;

    public required CanvasGroup Halo { get; set; }

    public required SceneObject Panel { get; set; }

    public override void PlayBlockGroupAnimation(int slot)
    {
        base.PlayBlockGroupAnimation(slot);
        Halo.Alpha = 0;
        Halo.Object.Active = true;
        Host.Tweens.Sequence(Halo.Object)
            .Wait(ShownAfter)
            .Then(Halo.FadeTo(1, 0.2f))
            .Wait(HiddenAfter - ShownAfter - 0.6f)
            .Then(Halo.FadeTo(0, 0.4f))
            .Call(() => Halo.Object.Active = false);
    }

    public override void PlayGuidanceBlockGroupAnimation()
    {
        base.PlayGuidanceBlockGroupAnimation();
        isInGuidance = true;
        ShowHalo(true);
        Panel.ScaleTo(1.2f, 0.5f).Repeated(backAndForth: true);
    }

    public override void OnBlockPickUp(Vector2 from, float scale)
    {
        base.OnBlockPickUp(from, scale);
        ShowHalo(false);
    }

    public override void OnBlockBackBottom()
    {
        ShowHalo(isInGuidance);
        Halo.Alpha = 0;
        Halo.FadeTo(1, 0.3f); // it is still on its way
    }

    public override void Reset()
    {
        base.Reset();
        isInGuidance = false;
        ShowHalo(false);
    }

    private void ShowHalo(bool isShown)
    {
        Halo.Object.StopTweens();
        (Halo.Alpha, Halo.Object.Active) = (1, isShown);
        Panel.StopTweens();
        Panel.Scale = Vector2.One;
    }
}

/// <summary>Turns and mirrors its object by chance, so that no two of a kind look the same.</summary>
public sealed class RandomRotateMono : Component
{
    protected override void OnEnable()
    {
        Object.Rotation = 90 * Host.EffectRandom.Next(4);
        Object.Scale = new(Host.EffectRandom.Next(2) == 0 ? -1 : 1, 1);
    }
}
