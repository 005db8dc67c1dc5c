/*
 * Turns pointer events on one tray shape into a preview on the board and, at release, a request to
 * place it. Show must come before any of them, since it sets the shape and the board they use. The
 * preview, the fit test and Dropped all take their cell from CellBelow. The group never changes
 * the board's cells itself: that is left to whoever handles Dropped.
 */
using System.Numerics;
using Lumaret.Engine.Drawing;
using Lumaret.Engine.Input;
using Lumaret.Engine.Motion;
using Lumaret.Engine.Templates;

namespace Lumaret.Slice;

/// <summary>A shape in the tray. Pressed, it rises above the finger and follows it; released, it drops or goes back.</summary>
public sealed class TrayGroup : PointerTarget
{
    /// <summary>How far above the finger it hovers.</summary>
    public const float Lift = 190;

    private const float RestScale = 0.62f;

    private Shape shape = null!; // set by Show
    private Board board = null!;

    /// <summary>Asked to lay the shape down at a cell where it fits.</summary>
    public event Action<TrayGroup, Cell>? Dropped;

    public required SceneObject Blocks { get; set; }

    public required SceneObject Shadows { get; set; }

    public required Template Block { get; set; }

    public required Sprite Shadow { get; set; }

    public Shape Shape => shape;

    public void Show(Shape shape, Board board)
    {
        (this.shape, this.board) = (shape, board);
        foreach (var cell in shape.Cells)
        {
            // Centres the shape on the group: a 3 by 2 shape has its middle at (1, 0.5), so its
            // columns stand at -1, 0 and 1 cell sizes.
            var place = (new Vector2(cell.X, cell.Y) - Middle) * Board.CellSize;
            var block = Block.Place(Blocks);
            block.Position = place;
            block.Get<Block>().Paint(shape.Colour);
            var shadow = Shadows.AddChild("shadow");
            shadow.Position = place;
            shadow.Add<Image>().Sprite = Shadow;
        }
        Object.Scale = Vector2.Zero;
        Object.ScaleTo(RestScale, 0.25f).Eased(Ease.OutBack);
    }

    protected override void OnPress(PointerEvent pointer)
    {
        Host.Audio.Play("pick");
        Object.BringToFront();
        Object.StopTweens();
        Object.ScaleTo(1, 0.12f);
        Object.MoveTo(new Vector2(0, Lift), 0.12f);
    }

    protected override void OnDrag(PointerEvent pointer)
    {
        // A tween from OnPress may still be running and would pull against the values set here.
        // Full scale also matters to CellBelow, whose offset passes through the group's scale.
        Object.StopTweens();
        Object.Scale = Vector2.One;
        Object.Position = pointer.Position - pointer.Pressed + new Vector2(0, Lift);
        board.Preview(shape, CellBelow);
    }

    protected override void OnRelease(PointerEvent pointer)
    {
        board.EndPreview();
        // A lost pointer never drops the shape, even above a fitting cell.
        if (!pointer.IsLost && board.Fits(shape, CellBelow))
        {
            Dropped?.Invoke(this, CellBelow);
            // The handler may have destroyed the group, as Round.LayDown does, so nothing may move
            // it afterwards.
            return;
        }
        Object.StopTweens();
        Object.ScaleTo(RestScale, 0.15f);
        Object.MoveTo(default, 0.15f);
    }

    private Vector2 Middle => new Vector2(shape.Width - 1, shape.Height - 1) / 2;

    /// <summary>
    /// The board cell under the centre of the shape's own cell (0, 0), which is the origin that
    /// Fits and Dropped expect.
    /// </summary>
    private Cell CellBelow => board.CellAt(Object.ToWorld(-Middle * Board.CellSize));
}
