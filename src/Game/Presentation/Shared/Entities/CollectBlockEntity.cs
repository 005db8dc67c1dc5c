using System.Numerics;

namespace Lumaret.Presentation.Shared;

/// <summary>A block with a star: in the tray, on the board, and on the star's way to the gift box.</summary>
public sealed class CollectBlockEntity : BaseBlockEntity
{
    /// <param name="endPosition">Counted from the block.</param>
    public void CollectItemMoveToDisappear(Vector2 endPosition, float delay, Action action) =>
        ((CollectBlockMono)BlockMono).ItemMoveToDisappear(endPosition, delay, action);
}
