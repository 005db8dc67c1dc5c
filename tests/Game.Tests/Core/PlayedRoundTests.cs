using Lumaret.Core;
using Lumaret.Presentation.Classic;
using Lumaret.Presentation.Shared;
using Lumaret.Startup;
using Lumaret.Tools;

namespace Lumaret.Tests.Core;

/// <summary>Plays as a player does: with the pointer, on the classic screen.</summary>
public sealed class PlayedRoundTests : IDisposable
{
    private readonly HeadlessHost host = new(new HostSetup { Components = [typeof(Program).Assembly], Seed = 7 });
    private readonly GameData data;

    public PlayedRoundTests()
    {
        foreach (string table in new[] { "Color2EffectResource", "UIForm" })
            GameEntry.DataTable.LoadDataTable(table, AssetUtility.GetDataTableAsset(table, true));
        host.Run(0.1f);
        EffectResourceManager.Instance.Init();
        data = HeadlessClassic.StartOn(host).Game.GameData;
        host.Scenes.Load(nameof(Scenes.Color2Scene));
        host.Run(2);
    }

    private static IEnumerable<BlockGroupEntity> Tray => GameUIController.Instance!.BottomUIController.GetBlockGroups().OfType<BlockGroupEntity>();

    public void Dispose() => host.Dispose();

    [Fact]
    public void A_round_is_played_with_the_pointer_alone()
    {
        int drops = 0;
        for (; FindPlace() is var (group, cell); drops++)
        {
            int score = data.ScoreData.CurScore;
            DragTo(group, cell);
            Assert.True(data.ScoreData.CurScore > score, $"Drop {drops} was refused.");
            host.Run(0.5f);
        }
        Assert.True(drops > 3);
    }

    private (BlockGroupEntity Group, ChessPositionData Cell)? FindPlace()
    {
        foreach (var group in Tray)
            foreach (var placement in Shapes.Get(group.EntityData.GroupData.ShapeId).Placements)
                if (data.BasicData.Mask.Fits(placement.Cells))
                    return (group, placement.Origin);
        return null;
    }

    private void DragTo(BlockGroupEntity group, ChessPositionData cell)
    {
        var pressed = group.Object.ToWorld(default);
        host.Pointers.Press(0, pressed);
        host.Step();
        var wanted = GameUIController.Instance!.Board.ToWorld(ChessBoardBlocks.BlockPosition(cell.X, cell.Y));
        var way = wanted - group.BlockEntityIndex[0].Object.ToWorld(default);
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
