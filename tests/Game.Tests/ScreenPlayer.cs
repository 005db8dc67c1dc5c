using System.Numerics;
using Lumaret.Core;
using Lumaret.Presentation.Classic;

namespace Lumaret.Tests;

/// <summary>Plays the classic screen with the pointer, as a player does.</summary>
internal sealed class ScreenPlayer(HeadlessHost host, GameData data)
{
    private static GameUIController Screen => GameUIController.Instance ?? throw new InvalidOperationException("The classic screen is not there.");

    /// <summary>Drags the first group that fits somewhere to the first place it fits.</summary>
    /// <returns>False when none fits.</returns>
    public bool DropFirstFit()
    {
        foreach (var group in Screen.BottomUIController.GetBlockGroups().OfType<BlockGroupEntity>())
            foreach (var placement in Shapes.Get(group.EntityData.GroupData.ShapeId).Placements)
                if (data.BasicData.Mask.Fits(placement.Cells))
                {
                    DragTo(group, placement.Origin);
                    return true;
                }
        return false;
    }

    private void DragTo(BlockGroupEntity group, ChessPositionData cell)
    {
        var pressed = group.Object.ToWorld(default);
        host.Pointers.Press(0, pressed);
        host.Run(0.1f); // its blocks have risen
        var wanted = Screen.Board.ToWorld(ChessBoardBlocks.BlockPosition(cell.X, cell.Y));
        var way = wanted - group.BlockEntityIndex[0].Object.ToWorld(default);
        host.Pointers.Move(0, pressed + new Vector2(0, 100)); // a press that hardly moves is a tap, and takes nothing along
        host.Step();
        for (int step = 1; step <= 4; step++)
        {
            host.Pointers.Move(0, pressed + way * step / 4);
            host.Step();
        }
        host.Pointers.Release(0, pressed + way);
        host.Step();
        host.Step();
    }
}
