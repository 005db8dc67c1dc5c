using System.Numerics;
using Lumaret.Core;
using Lumaret.Platform;

namespace Lumaret.Presentation.Shared;

/// <summary>
/// The screen of one kind of game, as its board, its tray and the groups in it see it. They find it among the objects that
/// they hang from, and work on any.
/// </summary>
public interface IBlockGroupScreen
{
    /// <summary>Whether a group is being held. There is no second one at a time.</summary>
    bool IsDownTarget { get; set; }

    /// <summary>Whether groups that fit nowhere turn grey.</summary>
    bool IsGreyBlockOpen { get; }

    /// <summary>The object whose origin is the middle of the board.</summary>
    SceneObject Board { get; }

    /// <summary>The views on the board's cells.</summary>
    ChessBoardBlocks Blocks { get; }

    /// <summary>The cells that are taken.</summary>
    BoardMask BoardMask { get; }

    /// <summary>The screen that an object is part of.</summary>
    static IBlockGroupScreen Of(SceneObject part)
    {
        for (var above = part; above != null; above = above.Parent)
            if (above.TryGet<IBlockGroupScreen>() is { } screen)
                return screen;
        throw new InvalidOperationException($"\"{part.Name}\" is part of no screen that has a board.");
    }

    /// <summary>Shows a block of the tray or of the board.</summary>
    /// <returns>Null when it has no view.</returns>
    BaseBlockEntity? ShowBlock(BlockEntityData data) => GameEntry.Entity.ShowBlock(data);

    /// <summary>The player has let a group go where it fits.</summary>
    /// <param name="cell">Where the group's origin lies.</param>
    /// <param name="place">Where the group is in the tray's space.</param>
    void Drop(BaseBlockGroupEntityData group, ChessPositionData cell, Vector2 place) =>
        // At once: in a slow frame the player drops the next group before the queue is delivered.
        GameEntry.Event.FireNow(this, BlockGroupPutEvent.CreateEvent(group, cell.X, cell.Y, place));
}
