using Lumaret.Engine.Drawing;
using Lumaret.Engine.Motion;
using Lumaret.Presentation.Shared;
using SkiaSharp;

namespace Lumaret.Presentation.Color;

/// <summary>The frames of the cells light up when the streak is hot.</summary>
public sealed class ColorChessBoardMono : ChessBoardMono
{
    // By the level of the screen.
    private static readonly SKColor[] FrameColours = [new(0xBFBFF0F2), new(0xBFBFF0F2), new(0xBFE6BFF2), new(0xBFEDBFC7), new(0xBFFFFFCF)];

    public required Animator CellFrames { get; set; }

    public override void ShowBoardDissolveHalfAlpha()
    {
        foreach (var row in CellFrames.Object.AllBelow<Image>())
            row.Tint = FrameColours[(int)GameUIController.Required.CurUILevel];
        CellFrames.Play("color_board_dissolve");
    }
}
