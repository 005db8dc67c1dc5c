using Lumaret.Engine.Drawing;
using Lumaret.Engine.Motion;
using SkiaSharp;

namespace Lumaret.Presentation.Shared;

/// <summary>Dissolves the image on its object into glowing squares that shrink away.</summary>
public sealed class BoardDissolve : Component
{
    private const float LeastSeconds = 0.1f;

    private Image? image;
    private Material? material;
    private Tween? player;
    private float effectFactor, width = 0.5f, softness = 0.5f, duration = 1, loopDelay;
    private SKColor color = new(0x00, 0x40, 0xFF);

    /// <summary>0 shows all of the image, 1 nothing.</summary>
    public float EffectFactor
    {
        get => effectFactor;
        set => Change(ref effectFactor, Math.Clamp(value, 0, 1));
    }

    /// <summary>How much of the image is on its way at a time, from 0 to 1.</summary>
    public float Width
    {
        get => width;
        set => Change(ref width, Math.Clamp(value, 0, 1));
    }

    /// <summary>Of the squares' edges, from 0 to 1.</summary>
    public float Softness
    {
        get => softness;
        set => Change(ref softness, Math.Clamp(value, 0, 1));
    }

    /// <summary>The light that is added to what shrinks.</summary>
    public SKColor Color
    {
        get => color;
        set => Change(ref color, value);
    }

    /// <summary>Whether it dissolves as soon as it is seen.</summary>
    public bool Autoplay { get; set; }

    public bool Loop { get; set; }

    /// <summary>Seconds.</summary>
    public float Duration
    {
        get => duration;
        set => duration = Math.Max(value, LeastSeconds);
    }

    /// <summary>Seconds between the end and the next beginning.</summary>
    public float LoopDelay
    {
        get => loopDelay;
        set => loopDelay = Math.Max(value, 0);
    }

    public void Play()
    {
        player?.Stop();
        var once = Host.Tweens.Count(Object, 0, 1, Duration, value => EffectFactor = value).Eased(Ease.Linear);
        player = Loop ? Host.Tweens.Sequence(Object).Then(once).Wait(LoopDelay).Repeated() : once;
    }

    protected override void OnCreate()
    {
        image = Object.Get<Image>();
        material = Host.Assets.Get<Material>("dissolve").Copy();
        Push();
    }

    protected override void OnEnable()
    {
        if (image != null)
            image.Material = material;
        if (Autoplay)
            Play();
    }

    protected override void OnDisable()
    {
        player?.Stop();
        if (image != null)
            image.Material = null;
    }

    private void Change<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        Push();
    }

    private void Push()
    {
        if (material == null)
            return;
        material.Set("factor", effectFactor);
        material.Set("width", width * 0.4f);
        material.Set("softness", softness);
        material.Set("light", color);
    }
}
