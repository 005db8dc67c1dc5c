using Lumaret.Engine.Drawing;
using Lumaret.Engine.Motion;

namespace Lumaret.Foundation;

/// <summary>A progress bar: one picture over another, as far as the value says.</summary>
public sealed class DoubleImageAddSlider : Component
{
    /// <summary>The upper picture; it is cut off at the value.</summary>
    public Image? AddImage { get; set; }

    /// <summary>A mark that stands where the bar ends.</summary>
    public SceneObject? Header { get; set; }

    /// <summary>From 0 to 1.</summary>
    public float Value { get; private set; } = 0.5f;

    public void SetValue(float value)
    {
        Value = value;
        Show();
    }

    public Tween DOValue(float value, float duration) => Host.Tweens.Start(Object, duration, () =>
    {
        float from = Value;
        return part => SetValue(float.Lerp(from, value, part));
    });

    protected override void OnStart() => Show(); // by now the bar has its width

    private void Show()
    {
        if (AddImage != null)
            AddImage.FillAmount = Value;
        if (Header != null)
            Header.Position = Header.Position with { X = Object.Size.X * (Value - 0.5f) };
    }
}
