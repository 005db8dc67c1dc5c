using System.Numerics;

namespace Lumaret.Core;

/// <summary>What the view of a tray's group shows.</summary>
public class BaseBlockGroupEntityData : EntityData
{
    /// <summary>A copy: turning the group on the screen leaves the saved tray alone.</summary>
    public BlockGroupData GroupData { get; init; } = new();

    /// <summary>Whether the group is shown as one that fits nowhere.</summary>
    public bool IsGrey { get; set; }

    /// <summary>The tray.</summary>
    public SceneObject? Parent { get; init; }

    /// <summary>The slot's place in the tray.</summary>
    public Vector2 LocalPosition { get; init; }

    /// <summary>Whether the player has turned the group into another shape.</summary>
    public bool IsUsedRotateBooster { get; set; }

    public int TextureId => GroupData.TextureId;

    public IReadOnlyList<ChessPositionData> BlocksPosition => GroupData.BlocksPosition;

    public IReadOnlyList<int> CheckDestroyPosition => GroupData.CheckDestroyPosition;

    public static BaseBlockGroupEntityData Create(BlockGroupData data, SceneObject? parent, Vector2 localPosition) =>
        new() { GroupData = data.DeepCopy(), Parent = parent, LocalPosition = localPosition };
}

/// <summary>A group of the tutorial.</summary>
public sealed class GuidanceBlockGroupEntityData : BaseBlockGroupEntityData
{
    /// <summary>The only cell for the group's origin.</summary>
    public ChessPositionData FixedPos { get; private init; }

    public static GuidanceBlockGroupEntityData CreateGuidance(MainGuidanceBlockGroupData data, SceneObject? parent, Vector2 localPosition) => new()
    {
        GroupData = data.DeepCopy(),
        Parent = parent,
        LocalPosition = localPosition,
        FixedPos = new ChessPositionData(data.FixPosX, data.FixPosY),
    };
}
