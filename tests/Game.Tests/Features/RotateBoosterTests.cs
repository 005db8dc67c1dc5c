/*
 * Plays the classic screen with a simulated pointer to check the rotate booster: what a turn
 * costs, what a restart keeps, when the turning ends and when the button calls for attention.
 * Begin lays out board, tray and boosters, and ClickBooster, Tap and Drop act as the player, each
 * letting the host run a little so that the game can react. Restart opens the same data folder
 * again and so depends on what the game has saved. One test needs no screen and compares a
 * forecast with positions played out on bare game data.
 */
using System.Numerics;
using Lumaret.Core;
using Lumaret.Engine.Drawing;
using Lumaret.Features;
using Lumaret.Journey;
using Lumaret.Platform;
using Lumaret.Presentation.Shared;
using Lumaret.Studio;
using Lumaret.Tests.Presentation;

namespace Lumaret.Tests.Features;

/// <summary>Turning groups with the pointer, as a player does.</summary>
public sealed class RotateBoosterTests : IDisposable
{
    private readonly TemporaryFolder folder = new();
    /// <summary>
    /// Begin and Restart replace the screen, so groups and buttons are looked up on each use and
    /// must not be kept across those calls.
    /// </summary>
    private ClassicScreen screen = new();

    private static RotateBoosterData Boosters => (RotateBoosterData)BoosterModuleManager.Instance.GetBoosterData(BoosterType.Rotate)!;

    private BlockGroupEntity Group => screen.Groups[0]!;

    /// <summary>Null while it is hidden.</summary>
    private SceneObject? Button => screen.Host.Shown("booster_rotate");

    private int Shape => Group.EntityData.GroupData.ShapeId;

    /// <summary>
    /// The screen goes first, since after Begin it works in the folder that is deleted next.
    /// </summary>
    public void Dispose()
    {
        screen.Dispose();
        folder.Dispose();
    }

    /// <summary>
    /// Shapes 4 and 5 are the same three cells in a line, upright and flat, and a tap turns one
    /// into the other.
    /// </summary>
    [Fact]
    public void A_turned_group_costs_a_booster_when_it_is_placed()
    {
        Begin("", [4, 4, 4], boosters: 2);
        ClickBooster();
        Tap(0);
        Assert.Equal(5, Shape);
        // The tap alone is free; the booster is taken when the turned group is placed.
        Assert.Equal(2, Boosters.count);
        Drop(0, 0, 0);
        // Bit x + 8 * y stands for a cell, so these are the cells 0 to 2 of row 0.
        Assert.Equal(0b111UL, screen.Data.BasicData.Mask.Bits);
        Assert.Equal((1, true), (Boosters.count, Boosters.IsClicked));

        // The last one ends the turning, and what lies turned in the tray turns back.
        Tap(1);
        Tap(2);
        Drop(1, 0, 1);
        Assert.Equal((0, false), (Boosters.count, Boosters.IsClicked));
        Assert.Equal(4, screen.Groups[2]!.EntityData.GroupData.ShapeId);
    }

    [Fact]
    public void What_is_not_turned_in_the_end_costs_nothing()
    {
        Begin("", [4, 8, 4], boosters: 1);
        ClickBooster();
        Tap(0);
        Tap(0); // half round, which looks as before
        Drop(0, 0, 7);
        // Four quarter turns bring the group back to the shape it was dealt with, so this drop is
        // free as well.
        for (int i = 0; i < 4; i++)
            Tap(1);
        Drop(1, 3, 3);
        Tap(2);
        // The second click ends the turning and undoes the tap on slot 2, so the drop after it
        // costs nothing.
        ClickBooster();
        Drop(2, 1, 7);
        // 3 + 4 + 3 blocks show that all three drops landed and that no line was cleared.
        Assert.Equal(10, screen.Data.GetBoardBlockNum());
        Assert.Equal(1, Boosters.count);
    }

    [Fact]
    public void Whenever_the_game_is_killed_the_turned_group_lies_and_is_paid_or_neither()
    {
        Begin("", [4, 4, 4], boosters: 3);
        ClickBooster();
        Tap(0);
        // The set keeps each different pair once. A half saved drop would add a pair such as (3,
        // 3), lying but not paid, or (0, 2), paid but not lying.
        var seen = new HashSet<(int Blocks, int Boosters)> { Saved() };
        screen.Press(ClassicScreen.Slot(0));
        // The last move is 19 * 20 = 380 above the slot, just where the pointer is let go.
        for (int frame = 0; frame < 20; frame++)
        {
            screen.Move(ClassicScreen.Slot(0) + new Vector2(0, frame * 20));
            seen.Add(Saved());
        }
        screen.Release(ClassicScreen.Slot(0) + new Vector2(0, 380));
        for (int frame = 0; frame < 10; frame++)
        {
            // Looking before the step also catches what is stored right after the release.
            seen.Add(Saved());
            screen.Host.Step();
        }
        Assert.Equal([(0, 3), (3, 2)], seen);

        static (int, int) Saved()
        {
            // New objects are filled from the store, so the pair is what a restarted game would
            // find and not what the running one has in memory.
            var data = new GameData();
            data.Init();
            return (data.GetBoardBlockNum(), new BoosterGroupData().RegisterBooster<RotateBoosterData>(new BoosterNvBase()).count);
        }
    }

    /// <summary>
    /// The two times lie on either side of the limit between a tap and a hold.
    /// </summary>
    [Theory]
    [InlineData(0.25f, false, 5)] // a tap
    [InlineData(0.35f, false, 4)] // held, and put back
    [InlineData(0, true, 4)]      // dragged at once, and let go outside the board
    public void Only_a_short_tap_turns(float seconds, bool isDragged, int shape)
    {
        Begin("", [4, 1, 1], boosters: 1);
        ClickBooster();
        var pointer = ClassicScreen.Slot(0);
        screen.Press(pointer);
        if (isDragged)
            screen.Move(pointer -= new Vector2(0, 400));
        screen.Host.Run(seconds);
        // This has to be read before the release, which ends the hold.
        bool isLifted = Group.MoveDragHandler.IsHeld;
        screen.Release(pointer);
        // The group needs this time to get back to its slot, which is checked last.
        screen.Host.Run(0.4f);
        Assert.Equal(shape, Shape);
        // A group that is lifted stays shape 4, and one that is turned was not lifted.
        Assert.Equal(shape == 4, isLifted);
        Assert.Equal(ClassicScreen.Slot(0), Group.Object.ToWorld(default));
    }

    [Fact]
    public void A_second_finger_does_not_turn_the_group_that_the_first_one_holds()
    {
        Begin("", [4, 5, 1], boosters: 1);
        ClickBooster();
        // The tap makes this group shape 5, like the one in slot 1, so the pointer position worked
        // out for slot 1 serves for it too.
        Tap(0);
        screen.Press(ClassicScreen.Slot(0));
        screen.Move(screen.PointerFor(slot: 1, 5, 0));
        var held = Group.Object.ToWorld(default);
        // Had this click turned the held group, it would be upright and could not cover three
        // cells of one row.
        screen.Press(held, pointer: 1);
        screen.Release(held, pointer: 1);
        screen.Release(screen.PointerFor(slot: 1, 5, 0));
        screen.Host.Run(0.3f);
        Assert.Equal(0b1110_0000UL, screen.Data.BasicData.Mask.Bits); // the last three cells of the lowest row
    }

    [Fact]
    public void A_tray_that_a_turn_can_save_is_not_the_end_while_groups_can_be_turned()
    {
        // Only columns 1 and 5 are free, each one cell wide. The flat shape 5 fits nowhere, but
        // turned into the upright shape 4 it does.
        Begin(string.Join('/', Enumerable.Repeat("1.111.11", 8)), [1, 5, 5], boosters: 3);
        int ends = 0;
        GameEntry.Event.Subscribe<GameOverTriggerEvent>((_, _) => ends++);
        ClickBooster();
        Drop(0, 1, 0);
        Assert.Equal((true, true), (IsGrey(1), IsGrey(2)));
        Tap(1);
        Tap(2);
        Assert.Equal((false, false), (IsGrey(1), IsGrey(2)));
        Drop(1, 1, 3);
        Assert.Equal((2, "2", 0, false), (Boosters.count, Button!.Get<JRotateBoosterMono>().CountText.Text, ends, IsGrey(2)));
        // With the turning off, slot 2 goes back to the flat shape. Nothing fits any more, and the
        // end that was held off comes now.
        ClickBooster();
        Assert.Equal(1, ends);

        bool IsGrey(int slot) => screen.Groups[slot]!.BlockEntityIndex[0].Object.Find("grey")!.Active;
    }

    [Fact]
    public void A_round_that_only_a_turn_can_save_goes_on_after_a_restart()
    {
        Begin(string.Join('/', Enumerable.Repeat("1.111.11", 8)), [1, 5, 5], boosters: 3);
        ClickBooster();
        Drop(0, 1, 0);
        int score = screen.Data.ScoreData.CurScore;
        for (int start = 0; start < 2; start++) // and after another one, with nothing done in between
        {
            Restart();
            // The unchanged score shows that the same round goes on. The turning must be on again
            // as well, since the groups in the tray fit nowhere as they lie.
            Assert.Equal((score, true), (screen.Data.ScoreData.CurScore, Boosters.IsClicked));
        }
        Tap(1);
        Drop(1, 1, 3);
        Assert.Equal(2, Boosters.count);
    }

    /// <summary>
    /// The button calls only if there is a booster to use and the turning is not already on. The
    /// test goes through both conditions, then a restart, the home page and a new round.
    /// </summary>
    [Fact]
    public void The_button_calls_while_the_next_drop_can_end_a_round_that_a_turn_would_save()
    {
        Begin("1.111111/1..11111/..111111/1.1111.1/1.11.111/1.11111./1.111.11/1.1.1111", [1, 5, 5], boosters: 0);
        Restart();
        Assert.False(IsCalling()); // nobody can turn anything
        // The one booster gained here is all that changes between the two checks.
        screen.Fire(BoosterGetEvent.Create(BoosterType.Rotate, BoosterGetFromType.RewardVideo, 1));
        screen.Host.Run(0.1f);
        Assert.True(IsCalling());
        ClickBooster();
        Assert.False(IsCalling());
        ClickBooster();
        Assert.True(IsCalling());

        Restart();
        Assert.True(IsCalling());

        // From the home page, too, but not before that has faded.
        screen.Fire(ShowHomePageEvent.Create());
        screen.Host.Run(1);
        screen.Host.Click(screen.Find("classic").ToWorld(default));
        screen.Host.Run(0.1f);
        Assert.False(IsCalling());
        // Stops at the first frame in which the button calls, so that the alpha below is the one
        // of that moment. The limit of 60 frames keeps a button that never calls from hanging the
        // test.
        for (int frame = 0; frame < 60 && !IsCalling(); frame++)
            screen.Host.Step();
        Assert.True(IsCalling());
        Assert.InRange(screen.Find("home_stage").Get<CanvasGroup>().Alpha, 0, 0.05f);

        screen.Fire(GameReplayEvent.Create());
        screen.Host.Step();
        Assert.False(IsCalling());

        bool IsCalling() => Button!.Find("effect")!.IsActiveInTree;
    }

    /// <summary>
    /// CanNextDropNeedTurn is held against brute force: each group of the tray is played at each of
    /// its places on 400 random boards. The fixed seed gives the same boards in each run.
    /// </summary>
    [Fact]
    public void What_a_drop_would_leave_is_foreseen_as_playing_it_shows()
    {
        int[] blocks = [1, 1, 1, 1, 112, 122, 124, 125, 152]; // stones, and boxes that take up to three hits
        var random = new Random(5);
        var (data, played) = (new JGameData(), new JGameData());
        int needs = 0;
        for (int round = 0; round < 400; round++)
        {
            // Between 50 and 90 percent of the cells are filled, so that boards are tight but
            // often still leave room.
            double fullness = 0.5 + 0.4 * random.NextDouble();
            for (int cell = 0; cell < 64; cell++)
                data.GetChessBoard()[cell % 8, cell / 8] = random.NextDouble() < fullness ? blocks[random.Next(blocks.Length)] : 0;
            // The tray holds three, two or one groups in turn, as round % 3 slots are left empty
            // from the front.
            for (int slot = 0; slot < 3; slot++)
                data.GetBottomBlocks()[slot] = slot < round % 3 ? null : BlockGroupData.Create(slot, random.Next(1, Shapes.Count + 1), -1, -1, 0);
            bool isNeeded = data.GetBottomBlocks().OfType<BlockGroupData>().Any(group => Shapes.Get(group.ShapeId).Placements.ToArray().Any(place => Ends(group, place)));
            Assert.Equal(isNeeded, data.CanNextDropNeedTurn());
            needs += isNeeded ? 1 : 0;
        }
        // Both answers must come up in at least a tenth of the boards, or the comparison would
        // prove little.
        Assert.InRange(needs, 40, 360);

        bool Ends(BlockGroupData group, Placement place)
        {
            if (!data.BasicData.Mask.Fits(place.Cells))
                return false;
            // Each trial starts from a copy, because placing and clearing change the board and
            // data must stay as it was for the next place.
            Array.Copy(data.GetChessBoard(), played.GetChessBoard(), 64);
            data.GetBottomBlocks().CopyTo(played.GetBottomBlocks(), 0);
            played.PutBlockGroup(group, place.Origin.X, place.Origin.Y);
            played.ClearLine([.. Enumerable.Range(0, 8).SelectMany(static i => new[] { LineId.Column(i), LineId.Row(i) }).Where(played.BasicData.Mask.IsFull)]);
            // The group just placed must leave the tray, or the check for the end would still
            // count it.
            played.BasicData.RemoveBottomData(group.Index);
            // The same position is judged twice. The drop counts if the round is over without
            // turning and not over with it.
            played.BasicData.IsTurning = false;
            bool isStuck = played.CheckGameOver(out _);
            played.BasicData.IsTurning = true;
            return isStuck && !played.CheckGameOver(out _);
        }
    }

    /// <summary>
    /// In the first row the drop empties the tray, and in the second it leaves two groups that fit
    /// nowhere. The dropped group is not turned, so the booster is not spent and cannot be what
    /// ends the turning.
    /// </summary>
    [Theory]
    [InlineData("", 0)]
    [InlineData("1.111.11", 33)] // which fits nowhere, however it is turned
    public void Turning_ends_with_the_tray_and_with_the_round(string row, int left)
    {
        Begin(string.Join('/', Enumerable.Repeat(row, 8)), [4, left, left], boosters: 1);
        ClickBooster();
        Assert.True(Boosters.IsClicked);
        Drop(0, 1, 4);
        screen.Host.Run(1);
        Assert.False(Boosters.IsClicked);
    }

    [Fact]
    public void The_first_gain_brings_the_button_and_shows_how_it_is_used()
    {
        Begin("", [4, 0, 0], boosters: 1, isExplained: false);
        Assert.Null(Button);
        // The Drop helper would let 0.3 seconds pass, and the gain has to come before the next
        // tray is there.
        new ClassicHand(screen.Host).Drop(0, new(0, 7));
        screen.Fire(BoosterGetEvent.Create(BoosterType.Rotate, BoosterGetFromType.CollectionSystem, 1)); // the next tray is on its way
        screen.Host.Run(1.5f);
        Assert.NotNull(Button);
        ClickHint();
        Assert.True(Boosters.IsClicked);
        // Taken between the two clicks: the first turns the booster on, and the second must change
        // just one of these shapes.
        int[] dealt = screen.Data.GetBottomIds();
        ClickHint();
        Assert.Single(screen.Groups, group => group!.EntityData.GroupData.ShapeId != dealt[group.Index]);
        Assert.Null(screen.Host.Root.Find("booster_rotate_guidance"));

        void ClickHint()
        {
            // The hint moves from the button to a group, so its place is read again for each
            // click.
            Vector2 meant = screen.Find("click").ToWorld(default), tail = screen.Find("tail").ToWorld(default);
            Assert.Equal(meant.X, tail.X, 0.1f);
            Assert.InRange(tail.Y - meant.Y, 90, 200); // the words stand right above what they are about
            screen.Host.Click(meant);
            screen.Host.Run(0.5f);
        }
    }

    [Fact]
    public void A_tray_in_which_nothing_turns_is_told_so()
    {
        // No turn changes any of these three shapes, so the click opens a message and leaves the
        // turning off.
        Begin("", [1, 9, 13], boosters: 1);
        ClickBooster();
        Assert.False(Boosters.IsClicked);
        Assert.True(GameEntry.UI.HasUIForm(UIFormId.MsgTip));
    }

    private void Begin(string board, int[] tray, int boosters, bool isExplained = true)
    {
        screen.Dispose();
        screen = new ClassicScreen(board, tray, dataFolder: folder.Path);
        (Boosters.count, Boosters.GuidanceComplete) = (boosters, isExplained);
        // Saved at once, so that a Restart finds these boosters; the event after it brings the
        // button up to date.
        Boosters.SaveData();
        screen.Fire(JBoosterShowEvent.Create(BoosterModuleManager.Instance.GetAllBoosterData()));
        screen.Host.Run(0.1f);
    }

    /// <summary>The game goes on with what it has saved.</summary>
    private void Restart()
    {
        // The old game must be closed before the new one opens the same folder.
        screen.Dispose();
        screen = new ClassicScreen(dataFolder: folder.Path, isFresh: false);
        screen.Host.Run(0.5f);
    }

    private void ClickBooster()
    {
        screen.Host.Click(screen.Find("booster_rotate").ToWorld(default));
        screen.Host.Run(0.1f);
    }

    private void Tap(int slot)
    {
        screen.Host.Click(ClassicScreen.Slot(slot));
        screen.Host.Run(0.05f);
    }

    private void Drop(int slot, int x, int y)
    {
        new ClassicHand(screen.Host).Drop(slot, new(x, y));
        screen.Host.Run(0.3f);
    }
}
