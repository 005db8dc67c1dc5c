using Lumaret.Engine.Drawing;
using SkiaSharp;

namespace Lumaret.Presentation.Shared;

/// <summary>Lets a light run over the image on its object. Clips move it by its percentage, or it runs by itself now and then.</summary>
public sealed class ImageShineCommon : Component
{
    private ShineMaterial? shine;
    private Image? image;
    private float waited;

    /// <summary>Where the light is: 0 before the image, 1 behind it.</summary>
    public float Percent { get; set; }

    /// <summary>Of the band, in degrees against the clock.</summary>
    public float Angle { get; set; } = -20;

    /// <summary>From the band's middle to its edge.</summary>
    public float Width { get; set; } = 60;

    public SKColor ShineColor { get; set; } = SKColors.White;

    public float Alpha { get; set; } = 0.28f;

    /// <summary>Seconds from one run to the next, or 0 when somebody else moves it.</summary>
    public float Interval { get; set; }

    /// <summary>Seconds that a run takes.</summary>
    public float RunSeconds { get; set; } = 0.7f;

    protected override void OnEnable()
    {
        image = Object.Get<Image>();
        waited = 0;
    }

    protected override void OnUpdate()
    {
        if (Interval > 0)
        {
            waited = (waited + Time.Delta) % Interval;
            Percent = Math.Min(waited / RunSeconds, 1);
        }
        if (image == null)
            return;
        if (Percent is <= 0 or >= 1)
        {
            Remove(); // drawing through a shader costs a call of its own
            return;
        }
        shine ??= new ShineMaterial(image);
        var (place, across) = (Object.Rect, ShineMaterial.AcrossOf(Angle));
        float reach = (MathF.Abs(across.X) * place.Width + MathF.Abs(across.Y) * place.Height) / 2 + Width;
        shine.Set(place.Middle + across * reach * (2 * Percent - 1), Angle, Width, softness: 0.9f, ShineColor.WithAlpha((byte)(Math.Clamp(Alpha, 0, 1) * 255)));
    }

    protected override void OnDisable() => Remove();

    private void Remove()
    {
        shine?.Remove();
        shine = null;
    }
}
