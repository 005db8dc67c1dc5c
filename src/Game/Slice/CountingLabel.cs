using System.Globalization;
using Lumaret.Engine.Drawing;
using Lumaret.Engine.Motion;

namespace Lumaret.Slice;

/// <summary>A number that runs up to its new value.</summary>
public sealed class CountingLabel : Component
{
    public required Label Label { get; set; }

    /// <summary>The number that will be shown in the end.</summary>
    public int Value { get; private set; }

    public void CountTo(int value)
    {
        int from = Value;
        Value = value;
        Object.StopTweens();
        Host.Tweens.Start(Object, 0.6f, () => part => Show((int)float.Lerp(from, value, part)));
    }

    protected override void OnCreate() => Value = int.Parse(Label.Text, CultureInfo.InvariantCulture);

    private void Show(int number) => Label.Text = number.ToString(CultureInfo.InvariantCulture);
}
