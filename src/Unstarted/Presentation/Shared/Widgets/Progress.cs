using System.Numerics;
using Lumaret.Engine.Drawing;

namespace Lumaret.Presentation.Shared;

/// <summary>A bar that is as wide as something has come far, and says so.</summary>
public sealed class MyProgress : Component
{
    public enum TextType
    {
        /// <summary>"75%"</summary>
        Progress,

        /// <summary>"3/4"</summary>
        Count,
    }

    /// <summary>The bar's whole width.</summary>
    public required int Length { get; set; }

    public required SceneObject ProgressImage { get; set; }

    public Label? ProgressLabel { get; set; }

    public TextType Text { get; set; }

    public void SetProgress(int value, int sum)
    {
        if (sum == 0)
            return;
        float part = Math.Min((float)value / sum, 1);
        ProgressImage.Size = ProgressImage.Size with { X = part * Length };
        if (ProgressLabel != null)
            ProgressLabel.Text = Text == TextType.Count
                ? $"{value}/{sum}"
                : $"{part * 100:0}%";
    }
}

/// <summary>A row of marks that light up one after another.</summary>
public sealed class SpriteProgress : Component
{
    private Image[] items = [];

    public required Sprite BgImage { get; set; }

    public required Sprite FrontImage { get; set; }

    public required int ItemCount { get; set; }

    /// <summary>From one mark's middle to the next.</summary>
    public required float ItemInterval { get; set; }

    public Vector2 Size { get; set; }

    /// <summary>Lights those whose share of the way has been passed. None goes out again.</summary>
    /// <param name="value">From 0 to 1.</param>
    public void SetProgress(float value)
    {
        for (int i = 0; i < items.Length && (float)i / items.Length < value; i++)
            items[i].Sprite = FrontImage;
    }

    protected override void OnCreate() => items = [.. Enumerable.Range(0, ItemCount).Select(i =>
    {
        var item = Object.AddChild("item");
        item.Position = new Vector2(ItemInterval * (i - (ItemCount - 1) / 2f), 0);
        item.Size = Size;
        var image = item.Add<Image>();
        image.Sprite = BgImage;
        return image;
    })];
}
