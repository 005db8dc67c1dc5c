using System.Numerics;
using Lumaret.Core;
using Lumaret.Engine.Drawing;
using Lumaret.Platform;
using SkiaSharp;

namespace Lumaret.Journey.Presentation;

/// <summary>Darkens the screen but for some cells of the board. Its strips lie edge to edge, so that it is dark evenly, and take one call.</summary>
public sealed class BoardDarkness : Graphic
{
    private readonly List<Rect> strips = [];
    private BoardMask cells;
    private SceneObject? board;

    /// <summary>A white picture, of which the middle is drawn.</summary>
    public required Sprite Sprite { get; set; }

    /// <param name="shownCells">Stay bright.</param>
    public void Show(SceneObject shownBoard, BoardMask shownCells) => (board, cells) = (shownBoard, shownCells);

    public override void Draw(SpriteBatch batch)
    {
        if (board == null)
            return;
        Cut(Object.FromWorld(board.ToWorld(default)));
        var middle = new SKRect(Sprite.Size.X / 2 - 1, Sprite.Size.Y / 2 - 1, Sprite.Size.X / 2 + 1, Sprite.Size.Y / 2 + 1);
        foreach (var strip in strips)
            batch.DrawPart(Sprite, middle, strip, Tint);
    }

    /// <summary>A strip above the board and one below it; between them, in each row, one from bright cell to bright cell.</summary>
    private void Cut(Vector2 origin)
    {
        float cell = Look.Current.BlockSize, half = cell * BoardMask.Size / 2;
        var all = Object.Rect;
        strips.Clear();
        Add(all.Left, origin.Y + half, all.Right, all.Top);
        Add(all.Left, all.Bottom, all.Right, origin.Y - half);
        for (int y = 0; y < BoardMask.Size; y++)
        {
            float bottom = origin.Y - half + y * cell, left = all.Left;
            for (int x = 0; x < BoardMask.Size; x++)
                if (cells[x, y])
                {
                    Add(left, bottom, origin.X - half + x * cell, bottom + cell);
                    left = origin.X - half + (x + 1) * cell;
                }
            Add(left, bottom, all.Right, bottom + cell);
        }
    }

    private void Add(float left, float bottom, float right, float top)
    {
        if (right > left && top > bottom)
            strips.Add(new Rect(left, bottom, right - left, top - bottom));
    }
}
