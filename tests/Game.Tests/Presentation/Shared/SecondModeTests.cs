/*
 * Plays one round of a game mode defined here, Quarry, then starts the program again on the same
 * folder and expects the same board, tray and booster. The shared groups and booster handle the
 * pointer and call Quarry.Drop when a group lands; QuarryData supplies the rules, namely which
 * numbers are blocks and what a hit leaves behind. The test turns a diagonal, drops it into the
 * two gaps of a stone row and column, and checks the cracks. The first host has to flush its store
 * and be disposed before the second one opens.
 */
using System.Numerics;
using Lumaret.Core;
using Lumaret.Features;
using Lumaret.Platform;
using Lumaret.Presentation.Shared;

namespace Lumaret.Tests.Presentation.Shared;

/// <summary>
/// A kind of game that the program does not know: it has stones that crack before they go, judges its drops itself, and
/// plays on the same board, tray, groups and booster as the others.
/// </summary>
public sealed class SecondModeTests : IDisposable
{
    /// <summary>
    /// A stone takes two hits, 301 to 300 to empty.
    /// </summary>
    private const int Stone = 301, Cracked = 300;

    /// <summary>
    /// Both the place of the tray and the base for the pointer positions in the test, so the two
    /// cannot drift apart.
    /// </summary>
    private static readonly Vector2 TrayMiddle = new(0, -598);

    /// <summary>
    /// Outlives both hosts of the test, which is what lets the second one find what the first has
    /// saved.
    /// </summary>
    private readonly TemporaryFolder folder = new();

    public void Dispose() => folder.Dispose();

    [Fact]
    public void Another_kind_of_game_plays_on_the_same_board_tray_and_groups_and_goes_on_after_a_restart()
    {
        int[,] left;
        using (var host = Start())
        {
            var quarry = host.Root.AddChild("quarry").Add<Quarry>();
            int[,] board = quarry.Data.GetChessBoard();
            // Fills the lowest row and the left column with stone, apart from the gaps at (1, 0)
            // and (0, 1). The corner (0, 0) belongs to both lines.
            for (int i = 0; i < BoardMask.Size; i++)
                board[i, 0] = board[0, i] = i == 1 ? BlockIds.Empty : Stone;
            quarry.Deal(38, 4, 1); // a diagonal that rises, where one that falls would fill both lines
            host.Run(0.5f);

            var rotate = new RotateBoosterLogic(quarry.Data, BoosterModuleManager.Instance.Rotate);
            rotate.OnEnterGame();
            host.Events.Fire(this, JBoosterClickedEvent.Create(BoosterType.Rotate));
            host.Run(0.1f);
            var from = TrayMiddle + BottomBlockGroupMono.GetBlockGroupLocation(0);
            host.Click(from); // turns it
            host.Run(0.5f);
            // A drop outside the board must send the group back still turned, or the next drag
            // would not fill the gaps.
            host.Drag(from, from - new Vector2(0, 300)); // lets it go outside
            host.Run(0.5f);

            // Aims at the middle between the two gaps, but 380 lower and 5 to the right: a held
            // group is shown well above the pointer, and a small miss must still find the cells.
            var to = (ChessBoardBlocks.BlockPosition(0, 1) + ChessBoardBlocks.BlockPosition(1, 0)) / 2 - new Vector2(-5, 380);
            host.Pointers.Press(0, from);
            host.Pointers.Move(0, to);
            host.Step();
            // While the group is held, the stones of a line that it would clear light up.
            Assert.True(quarry.Blocks.BlockAt(5, 0)!.Object.Find("light")!.Active);
            host.Pointers.Release(0, to);
            host.Run(0.5f);

            // A copy, as it has to be compared after this host is gone.
            left = (int[,])board.Clone();
            Assert.Equal([0, 0, .. Enumerable.Repeat(Cracked, 6)], Enumerable.Range(0, 8).Select(x => left[x, 0])); // the corner was hit twice
            Assert.Equal([0, 4, 1], quarry.Data.GetBottomIds());
            Assert.Equal((null, true), (quarry.Blocks.BlockAt(0, 0), quarry.Blocks.BlockAt(0, 7) != null));
            host.Store.Flush();
        }
        using var next = Start();
        // No step and no deal follow: adding the component has to load the board, the tray and the
        // running turn by itself.
        var resumed = next.Root.AddChild("quarry").Add<Quarry>();
        Assert.Equal(left, resumed.Data.GetChessBoard());
        Assert.Equal([0, 4, 1], resumed.Data.GetBottomIds());
        Assert.True(resumed.Data.BasicData.IsTurning);
    }

    /// <summary>
    /// Each start uses the same folder and the same seed, while the game data given to the boosters
    /// is new.
    /// </summary>
    private HeadlessHost Start()
    {
        var host = new HeadlessHost(new HostSetup { Components = [typeof(Program).Assembly], DataFolder = folder.Path, Seed = 1 });
        BoosterModuleManager.Instance.SetGameData(new GameData());
        return host;
    }

    private sealed class QuarryData : BaseGameData
    {
        protected override string BasicDataKey => "Board";

        public override string GetModuleKey() => "Quarry";

        protected override bool HasBlock(int id) => id is 1 or Cracked or Stone;

        /// <summary>
        /// Called for each line that crosses a cell, so the corner goes from 301 through 300 to
        /// empty in one drop, while a plain block with number 1 goes at the first hit.
        /// </summary>
        protected override int HitBlock(int id) => id == Stone ? Cracked : BlockIds.Empty;
    }

    private sealed class Quarry : Component, IBlockGroupScreen
    {
        public QuarryData Data { get; } = new();

        public bool IsDownTarget { get; set; }

        public bool IsGreyBlockOpen => true;

        public SceneObject Board => Object;

        public ChessBoardBlocks Blocks => Object.Get<ChessBoardBlocks>();

        public BoardMask BoardMask => Data.BasicData.Mask;

        public BaseBlockEntity? ShowBlock(BlockEntityData data) =>
            GameEntry.Entity.Show<BlockEntity>(data, data.BlockId == 1 ? "Color2/block" : "Color2/collectBlock", "Block");

        /// <summary>
        /// The order matters. The blocks go onto the board first, because the lines to clear are
        /// found with them in place; the group leaves the tray before saving, or a restart would
        /// offer it again. Listeners hear of the drop at once, and the picture is reloaded last,
        /// from the cleared board.
        /// </summary>
        public void Drop(BaseBlockGroupEntityData group, ChessPositionData cell, Vector2 place)
        {
            var put = Data.PutBlockGroup(group.GroupData, cell.X, cell.Y);
            Data.ClearLine(Data.GetCanClearLines(BlockGroupPutEvent.CreateEvent(group, cell.X, cell.Y, place)));
            Data.RemoveBottomBlockGroup(group);
            Data.SaveData();
            GameEntry.Event.FireNow(this, BlockGroupPutEndEvent.Create(group, put));
            GameEntry.Event.FireNow(this, BlockGroupRemoveEvent.Create(group));
            Blocks.ReloadChessData(Data.GetChessBoard());
        }

        /// <summary>
        /// The position in the argument list is the slot, so Deal(38, 4, 1) puts the diagonal into
        /// slot 0.
        /// </summary>
        public void Deal(params int[] shapes)
        {
            Data.TakeTray([.. shapes.Select(static (shape, slot) => BlockGroupData.Create(slot, shape, -1, -1, textureId: 0))]);
            Blocks.ReloadChessData(Data.GetChessBoard());
            GameEntry.Event.Fire(this, BlockGroupReGeneratorEvent.Create(Data.GetBottomBlocks()));
        }

        /// <summary>
        /// Data comes first, as it brings back a saved round. ChessBoardBlocks has to be added
        /// before the Blocks property can find it, and the tray controller gets its groups last,
        /// once both exist.
        /// </summary>
        protected override void OnCreate()
        {
            Data.Init();
            Object.Add(typeof(ChessBoardBlocks));
            Blocks.BlockParent = Blocks.BlockGhostParent = Object.AddChild("cells");
            var tray = Object.AddChild("tray");
            tray.Position = TrayMiddle;
            var groups = tray.Add<BottomBlockGroupMono>();
            ((BottomUIController)tray.Add(typeof(BottomUIController))).BottomBlockGroupMono = groups;
        }
    }
}
