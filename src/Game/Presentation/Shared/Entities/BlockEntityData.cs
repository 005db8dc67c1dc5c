using System.Numerics;
using Lumaret.Core;

namespace Lumaret.Presentation.Shared;

/// <summary>Where a block is.</summary>
public enum BlockLocationState
{
    Default = 0,

    /// <summary>In a group of the tray.</summary>
    OnGroup = 1,

    /// <summary>On the board.</summary>
    OnChess = 2,

    /// <summary>In a group that the player holds.</summary>
    PickUp = 3,
}

/// <summary>How a block looks.</summary>
public enum BlockVisualState
{
    Hide = 0,
    Normal = 1,

    /// <summary>Turning grey.</summary>
    ToGray = 2,
    Gray = 3,

    /// <summary>In the colour of a group that would clear it.</summary>
    Light = 4,
}

/// <summary>What the view of one block shows.</summary>
public sealed class BlockEntityData : EntityData
{
    /// <summary>What it puts on the board: a colour, or something to collect.</summary>
    public int BlockId { get; private init; }

    /// <summary>The colour, 0 to 8.</summary>
    public int TextureId => BlockId - 1;

    /// <summary>The object to hang it from, or null to leave it where it is.</summary>
    public SceneObject? Parent { get; private init; }

    public Vector2 LocalPosition { get; private init; }

    /// <summary>Where it is at first.</summary>
    public BlockLocationState BlockLocationState { get; private init; }

    /// <summary>The colour it is lit in, or -1.</summary>
    public int LightBlockId { get; set; } = -1;

    public static BlockEntityData Create(int blockId, SceneObject? parent, Vector2 localPosition, BlockLocationState location) =>
        new() { BlockId = blockId, Parent = parent, LocalPosition = localPosition, BlockLocationState = location };

    /// <summary>For a collectible that has left the board and is on its way.</summary>
    public static BlockEntityData CreateByCollect(SceneObject? parent, Vector2 localPosition, int blockId) =>
        Create(blockId, parent, localPosition, BlockLocationState.OnChess);
}
