/*
 * Turns clicks on the board into calls of the game's Flip, which fills or empties the cell. Bind
 * has to come before the first update or click, as both use the game without a check.
 */
using Lumaret.Engine.Input;
using Lumaret.Platform;

namespace Lumaret.Studio;

/// <summary>Lies over the board while it is edited. Each click flips a cell.</summary>
public sealed class BoardPen : PointerTarget
{
    private PanelGame? game;

    public void Bind(PanelGame beside) => game = beside;

    protected override void OnUpdate()
    {
        if (game!.Board is not { } board)
            return;
        // Follows the board in each frame, whose place is converted through world space because
        // the two have different parents.
        Object.Position = Object.Parent!.FromWorld(board.ToWorld(default));
        Object.Size = new(Look.Current.BlockSize * GameConfig.chessRank);
    }

    protected override void OnClick(PointerEvent pointer)
    {
        // Half the size moves the origin from the middle to a corner. A click right on the far
        // edge would give chessRank, one too many, hence the clamp.
        var cell = (Object.FromWorld(pointer.Position) + Object.Size / 2) / Look.Current.BlockSize;
        game!.Flip(Math.Clamp((int)cell.X, 0, GameConfig.chessRank - 1), Math.Clamp((int)cell.Y, 0, GameConfig.chessRank - 1));
    }
}
