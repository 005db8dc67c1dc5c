using System.Numerics;

namespace Lumaret.Core;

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
    /// <summary>The colour, 0 to 8.</summary>
    public int TextureId { get; set; }

    /// <summary>Its place in the order of the group's blocks.</summary>
    public int IndexInGroup { get; set; }

    /// <summary>The object to hang it from, or null to leave it where it is.</summary>
    public SceneObject? Parent { get; set; }

    public Vector2 LocalPosition { get; set; }

    public BlockLocationState BlockLocationState { get; set; }

    public BlockVisualState BlockVisualState { get; set; } = BlockVisualState.Normal;

    /// <summary>Set for collectibles only.</summary>
    public BlockType BlockType { get; set; }

    /// <summary>Its place in the group, counted from the origin.</summary>
    public ChessPositionData BlockGroupPosition { get; set; }

    /// <summary>Its cell of the board.</summary>
    public ChessPositionData BlockChessPosition { get; set; }

    /// <summary>The colour it is lit in, or -1.</summary>
    public int LightBlockId { get; set; } = -1;

    public static BlockEntityData Create(int textureId, SceneObject? parent, Vector2 localPosition, BlockLocationState location, BlockVisualState look) => new()
    {
        TextureId = textureId,
        Parent = parent,
        LocalPosition = localPosition,
        BlockLocationState = location,
        BlockVisualState = look,
    };

    /// <summary>For a collectible that lies on the board.</summary>
    public static BlockEntityData CreateByCollect(SceneObject? parent, Vector2 localPosition, BlockType blockType, int x, int y) => new()
    {
        BlockType = blockType,
        TextureId = (int)blockType - 1,
        Parent = parent,
        LocalPosition = localPosition,
        BlockLocationState = BlockLocationState.OnChess,
        BlockChessPosition = new ChessPositionData(x, y),
    };
}
