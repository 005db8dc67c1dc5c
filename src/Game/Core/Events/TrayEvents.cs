using System.Numerics;

namespace Lumaret.Core;

/// <summary>The player has dropped a group where it fits: the input of one turn.</summary>
public sealed class BlockGroupPutEvent : GameEvent
{
    /// <summary>The column in which the group's origin lies.</summary>
    public int PutPosX { get; private set; }

    public int PutPosY { get; private set; }

    public BaseBlockGroupEntityData BlockGroupEntityData { get; private set; } = new();

    /// <summary>Where the group was in the tray's space when it was let go.</summary>
    public Vector2 GroupLocalPosition { get; private set; }

    public static BlockGroupPutEvent CreateEvent(BaseBlockGroupEntityData group, int x, int y, Vector2 localPosition)
    {
        var happened = Host.Current.Pool.Acquire<BlockGroupPutEvent>();
        (happened.PutPosX, happened.PutPosY) = (x, y);
        (happened.BlockGroupEntityData, happened.GroupLocalPosition) = (group, localPosition);
        return happened;
    }

    /// <summary>The middle of the lines that the group touches, in cells of the board.</summary>
    public Vector2 GetPutCenterOffset() =>
        LineId.MiddleOf([.. BlockGroupEntityData.CheckDestroyPosition.Select(line => LineId.OnBoard(line, PutPosX, PutPosY))], default);
}

/// <summary>A cell of the board and the block of the group that lies on it now.</summary>
public readonly record struct PutBlock(ChessPositionData Cell, int BlockIndex);

/// <summary>The group stands on the board. Its views follow.</summary>
public sealed class BlockGroupPutEndEvent : GameEvent
{
    public IReadOnlyList<PutBlock> XyIndex { get; private set; } = [];

    public BaseBlockGroupEntityData BaseBlockGroupEntityData { get; private set; } = new();

    public static BlockGroupPutEndEvent Create(BaseBlockGroupEntityData group, IReadOnlyList<PutBlock> putBlocks)
    {
        var happened = Host.Current.Pool.Acquire<BlockGroupPutEndEvent>();
        (happened.BaseBlockGroupEntityData, happened.XyIndex) = (group, putBlocks);
        return happened;
    }

    public override void Clear() => XyIndex = [];
}

/// <summary>A placed group has left the tray.</summary>
public sealed class BlockGroupRemoveEvent : GameEvent
{
    public BaseBlockGroupEntityData BaseBlockGroupEntityData { get; private set; } = new();

    public static BlockGroupRemoveEvent Create(BaseBlockGroupEntityData group)
    {
        var happened = Host.Current.Pool.Acquire<BlockGroupRemoveEvent>();
        happened.BaseBlockGroupEntityData = group;
        return happened;
    }
}

/// <summary>The player has skipped the tutorial: nothing of its tray can be played any more.</summary>
public sealed class BlockGroupRemoveAllEvent : SignalEvent<BlockGroupRemoveAllEvent>;

/// <summary>An event about the three slots of the tray; a used slot is null.</summary>
public abstract class TrayEvent<T> : GameEvent where T : TrayEvent<T>, new()
{
    public IReadOnlyList<BlockGroupData?> BlockGroupData { get; private set; } = [];

    public static T Create(IReadOnlyList<BlockGroupData?> tray)
    {
        var happened = Host.Current.Pool.Acquire<T>();
        happened.BlockGroupData = tray;
        return happened;
    }

    public override void Clear() => BlockGroupData = [];
}

/// <summary>The tray is to be shown anew. The tray view answers with <see cref="BlockGroupGeneratorEndEvent"/>.</summary>
public sealed class BlockGroupReGeneratorEvent : TrayEvent<BlockGroupReGeneratorEvent>;

/// <summary>All groups of a full tray are shown.</summary>
public sealed class BlockGroupGeneratorEndEvent : SignalEvent<BlockGroupGeneratorEndEvent>;

/// <summary>The groups know anew whether they fit anywhere.</summary>
public sealed class BlockGroupStateChangeEvent : TrayEvent<BlockGroupStateChangeEvent>;

/// <summary>A tray of the tutorial, whose groups each fit one cell only.</summary>
public sealed class GuidanceBlockGroupGenEvent : GameEvent
{
    public IReadOnlyList<MainGuidanceBlockGroupData?> BlockGroupData { get; private set; } = [];

    public static GuidanceBlockGroupGenEvent Create(IReadOnlyList<MainGuidanceBlockGroupData?> tray)
    {
        var happened = Host.Current.Pool.Acquire<GuidanceBlockGroupGenEvent>();
        happened.BlockGroupData = tray;
        return happened;
    }

    public override void Clear() => BlockGroupData = [];
}

public sealed class BlockGroupPointerDownEvent : SignalEvent<BlockGroupPointerDownEvent>;

public sealed class BlockGroupPointerUpEvent : SignalEvent<BlockGroupPointerUpEvent>;

/// <summary>A group of the tutorial went back to its slot.</summary>
public sealed class BlockGroupPickBackEvent : SignalEvent<BlockGroupPickBackEvent>;

/// <summary>The player has turned a group of the tray by a quarter.</summary>
public sealed class BlockGroupTurnedEvent : GameEvent
{
    /// <summary>The slot of the tray.</summary>
    public int Index { get; private set; }

    public static BlockGroupTurnedEvent Create(int index)
    {
        var happened = Host.Current.Pool.Acquire<BlockGroupTurnedEvent>();
        happened.Index = index;
        return happened;
    }
}
