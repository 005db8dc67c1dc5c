using System.Numerics;
using Lumaret.Engine.Drawing;
using SkiaSharp;

namespace Lumaret.Presentation.Shared;

/// <summary>Shows one cell of a sheet of pictures. Clips can turn the pages by <see cref="SelectedBlock"/>.</summary>
public sealed class FrameAnimatorImage : Graphic
{
    private int selectedBlock;

    public required Sprite Sheet { get; set; }

    /// <summary>Columns and rows.</summary>
    public Vector2 GridDimensions { get; set; } = new(4, 4);

    /// <summary>Counted row by row from the upper left; behind the last comes the first.</summary>
    public int SelectedBlock
    {
        get => selectedBlock;
        set => selectedBlock = Math.Abs(value % Math.Max((int)(GridDimensions.X * GridDimensions.Y), 1));
    }

    private Vector2 CellSize => Sheet.Size / GridDimensions;

    /// <summary>Gives the object the size of a cell.</summary>
    public void SetNativeSize() => Object.Size = CellSize;

    public override void Draw(SpriteBatch batch)
    {
        var (row, column) = Math.DivRem(selectedBlock, (int)GridDimensions.X);
        var cell = CellSize;
        batch.DrawPart(Sheet, SKRect.Create(column * cell.X, row * cell.Y, cell.X, cell.Y), Object.Rect, Tint, SKBlendMode.SrcOver);
    }
}

/// <summary>Turns the pages of the image on its object by itself.</summary>
public sealed class MyTweenerFrame : Component
{
    private FrameAnimatorImage? image;
    private float elapsed;

    /// <summary>Seconds for all pages.</summary>
    public float Duration { get; set; } = 1;

    public bool IsLoop { get; set; } = true;

    public int FirstIndex { get; set; }

    public int LastIndex { get; set; } = 15;

    protected override void OnEnable()
    {
        image = Object.Get<FrameAnimatorImage>();
        elapsed = 0;
    }

    protected override void OnUpdate()
    {
        if (image == null || (elapsed >= Duration && !IsLoop))
            return;
        if (elapsed >= Duration)
            elapsed = 0;
        elapsed += Time.Delta;
        image.SelectedBlock = FirstIndex + (int)(Math.Min(elapsed / Duration, 1) * (LastIndex - FirstIndex));
    }
}
