using System.Numerics;
using Lumaret.Engine.Drawing;
using SkiaSharp;

namespace Lumaret.Presentation.Shared;

/// <summary>One light over all images below its object, as if they were one. It is where another object is.</summary>
public sealed class UIMultiShiny : Component
{
    private readonly List<(Image Image, ShineMaterial Shine)> lit = [];
    private Vector2? lastPosition;
    private float width = 0.25f, rotation, softness = 1, brightness = 1;

    /// <summary>Moves the light.</summary>
    public required SceneObject Light { get; set; }

    /// <summary>From 0 to 1; 1 is half the design's width to either side.</summary>
    public float Width
    {
        get => width;
        set => Change(ref width, Math.Clamp(value, 0, 1));
    }

    /// <summary>In degrees against the clock.</summary>
    public float Rotation
    {
        get => rotation;
        set => Change(ref rotation, value);
    }

    public float Softness
    {
        get => softness;
        set => Change(ref softness, Math.Clamp(value, 0.01f, 1));
    }

    public float Brightness
    {
        get => brightness;
        set => Change(ref brightness, Math.Clamp(value, 0, 1));
    }

    protected override void OnEnable()
    {
        foreach (var image in Object.AllBelow<Image>())
            lit.Add((image, new ShineMaterial(image)));
        lastPosition = null;
    }

    protected override void OnLateUpdate()
    {
        var position = Light.ToWorld(default);
        if (position == lastPosition)
            return;
        lastPosition = position;
        foreach (var (image, shine) in lit)
            shine.Set(image.Object.FromWorld(position), rotation, width * Screen.Design.X / 2, softness, SKColors.White.WithAlpha((byte)(brightness * 255)));
    }

    protected override void OnDisable()
    {
        foreach (var (_, shine) in lit)
            shine.Remove();
        lit.Clear();
    }

    private void Change(ref float field, float value)
    {
        field = value;
        lastPosition = null;
    }
}
