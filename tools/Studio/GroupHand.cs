using Lumaret.Core;
using Lumaret.Engine.Motion;
using Lumaret.Platform;
using Lumaret.Presentation.Shared;

namespace Lumaret.Studio;

/// <summary>
/// Moves the groups of the tray for all to see, without a pointer. The game takes what it drops as dropped by a player, in
/// whatever mode.
/// </summary>
public sealed class GroupHand(Host host)
{
    private Tween? move;

    /// <summary>Whether a group is on its way.</summary>
    public bool IsBusy => move is { IsAlive: true };

    /// <summary>The view of a slot's group, or null while there is none.</summary>
    public BlockGroupEntity? GroupIn(int slot) =>
        host.Root.AllBelow<BottomUIController>().First().GetBlockGroups()[slot] is { BlockEntityIndex.Count: > 0 } group ? group : null; // a placed one is empty

    /// <summary>Brings a group over the board and lets it go there. Where it does not fit, it returns.</summary>
    /// <param name="cell">Where its origin is to lie.</param>
    /// <returns>False when the slot is empty.</returns>
    public bool Put(int slot, ChessPositionData cell, float seconds)
    {
        if (GroupIn(slot) is not { } group)
            return false;
        var item = group.Object;
        var origin = Shapes.Get(group.EntityData.GroupData.ShapeId).FromMiddle(default) * Look.Current.BlockSize;
        var place = item.Parent!.FromWorld(group.Screen.Board.ToWorld(ChessBoardBlocks.BlockPosition(cell.X, cell.Y))) - origin;
        group.Screen.IsDownTarget = true; // no pointer takes another meanwhile
        item.StopTweens();
        item.BringToFront();
        item.ScaleTo(1, seconds);
        move = item.MoveTo(place, seconds).Eased(Ease.Linear).OnComplete(group.OnEndDragFunc);
        return true;
    }

    /// <summary>Turns a group clockwise by a quarter.</summary>
    public bool Turn(int slot)
    {
        if (GroupIn(slot) is not { } group)
            return false;
        if (!group.Object.Get<BlockGroupMono>().RotateScript.IsRotateState)
            group.OnRotateClicked();
        group.RotateBlockGroup();
        return true;
    }
}
