using Lumaret.Core;

namespace Lumaret.Presentation.Shared;

/// <summary>
/// What a group of the tray asks of the screen around it. The group finds it among the objects that it hangs from.
/// </summary>
public interface IBlockGroupScreen
{
    /// <summary>Whether a group is being held. There is no second one at a time.</summary>
    bool IsDownTarget { get; set; }

    /// <summary>Whether groups that fit nowhere turn grey.</summary>
    bool IsGreyBlockOpen { get; }

    /// <summary>The object whose origin is the middle of the board.</summary>
    SceneObject Board { get; }

    /// <summary>The cells that are taken.</summary>
    BoardMask BoardMask { get; }

    /// <summary>Shows on a cell where a block of the held group would land.</summary>
    void ShowChessBlockShadow(int x, int y, int textureId);

    void HideChessBlockShadow(int x, int y);

    /// <summary>Shows the block on a cell, if there is one, in the colour of the group that would clear it.</summary>
    void LightBlockEntity(int textureId, ChessPositionData cell);

    void NormalBlockEntity(ChessPositionData cell);
}
