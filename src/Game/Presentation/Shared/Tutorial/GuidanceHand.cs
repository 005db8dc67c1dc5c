using System.Numerics;
using Lumaret.Core;
using Lumaret.Engine.Drawing;
using Lumaret.Platform;

namespace Lumaret.Presentation.Shared;

/// <summary>The tutorial's hand. It drags a copy of the group that the player shall drag.</summary>
public sealed class GuidanceHand : Component
{
    public required SceneObject Blocks { get; set; }

    /// <param name="middle">Of the group, in cells from its origin.</param>
    /// <returns>The copy, as large as on the board.</returns>
    public SceneObject Take(BlockGroupData group, Vector2 middle)
    {
        foreach (var block in Blocks.Children.ToArray())
            block.Destroy();
        foreach (var cell in group.BlocksPosition)
        {
            var block = Blocks.AddChild("block");
            block.Position = (new Vector2(cell.X, cell.Y) - middle) * Look.Current.BlockSize;
            block.Add<Image>().Sprite = BlockManager.Instance.GetBlockSpriteById(group.TextureId);
        }
        return Blocks;
    }
}
