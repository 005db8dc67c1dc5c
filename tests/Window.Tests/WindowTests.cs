/*
 * Runs the game as a process of its own on a desktop of a given size, moves its mouse and window,
 * and judges it by screen pictures, window places, load and exit codes. Each test has its own
 * temporary folder, which carries the saved state from one start to the next. Where a test needs a
 * certain round, InRound opens the same folder in a headless host, before the game starts to
 * prepare it and after the game is gone to read what was saved. Positions cross from one to the
 * other in world coordinates, and the running game turns them into pixels.
 */
using System.Numerics;
using Lumaret.Core;
using Lumaret.Engine;
using Lumaret.Features;
using Lumaret.Presentation.Shared;
using Lumaret.Startup;
using Lumaret.Studio;

namespace Lumaret.Window.Tests;

/// <summary>Plays the real game in a real window with a real mouse.</summary>
[Collection(nameof(WindowTests))]
public class WindowTests
{
    /// <summary>
    /// Asked of the manager at each access and not kept, because InRound opens a new host each
    /// time.
    /// </summary>
    private static BoosterDataBase Boosters => BoosterModuleManager.Instance.GetBoosterData(BoosterType.Rotate)!;

    [Theory]
    [InlineData("software")]
    [InlineData("opengl")]
    public async Task A_group_dropped_with_the_mouse_is_seen_and_still_there_after_a_restart(string driver)
    {
        using var folder = new TemporaryFolder();
        using var desktop = new Desktop(720, 1080);
        // The same round is looked at without a window before and after.
        var (cell, target, from, to) = InRound(folder, hand =>
        {
            hand.SkipTutorial();
            hand.Play(); // before the first placement there is no round to go on with
            // Slot is the place in the tray of a group that can be moved now. Its shape decides
            // which cell is the target.
            var (slot, _) = hand.WaitForMove()!.Value;
            var group = GameUIController.Required.BottomUIController.GetBlockGroups()[slot]!.EntityData.GroupData;
            var cell = Shapes.Get(group.ShapeId).Placements[^1].Origin; // the upper right corner, where it completes no line
            var (from, to) = hand.FindWay(slot, cell);
            return (cell, GameUIController.Required.Board.ToWorld(ChessBoardBlocks.BlockPosition(cell.X, cell.Y)), from, to);
        });

        using (var game = new RunningGame(desktop, folder.Path, driver))
        {
            await game.UntilPlayable();
            // The picture must be taken before the drag, as it is what the later ones are compared
            // with.
            var (before, pixel) = (desktop.Picture(), game.ToScreen(target));
            await game.Drag(from, to);
            // Takes the pointer to the corner of the screen, so that it does not lie over the cell
            // that is compared.
            desktop.MouseTo(default);
            await game.Until(() => desktop.Picture().Difference(before, (int)pixel.X, (int)pixel.Y, size: 30) > 0.9);
            // Exit code 0 and nothing complained of. The game has to be gone before InRound opens
            // its folder again.
            Assert.Equal((0, ""), await game.Close());
        }
        Assert.True(InRound(folder, _ => GameUIController.Required.BoardMask[cell.X, cell.Y]));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public async Task The_button_calls_and_a_turn_with_the_mouse_saves_the_round_and_is_paid_also_when_the_game_is_killed(bool isLevel)
    {
        // A column is free from top to bottom. With the single block in any other gap, the bar has to be turned.
        string[] board = ["1.111111", "1..11111", "..111111", "1.1111.1", "1.11.111", "1.11111.", "1.111.11", "1.1.1111"];
        // The block fills (3, 0), the only gap in column 3, and so clears that column. Row 0
        // stays, since x = 1 is still free there. The upright bar then covers x = 1 from y = 4
        // down to 2, where each row has another gap (x = 6, 4 and 7), so it clears nothing and can
        // be found afterwards.
        var (gap, column) = (new ChessPositionData(3, 0), new ChessPositionData(1, 4));
        using var folder = new TemporaryFolder();
        using var desktop = new Desktop(720, 1080);
        desktop.AddTitleBars(); // only with them could a short click come twice
        var (mode, booster, block, bar) = InRound(folder, hand =>
        {
            hand.SkipTutorial();
            hand.Play(); // before the first placement there is no round to go on with
            hand.WaitForMove();
            if (isLevel)
                hand.EnterLevel(8);
            var host = (HeadlessHost)Host.Current;
            var data = DataOf(isLevel);
            // The strings are written from the top row down, while y counts from the bottom: y = 0
            // reads the last string, y = 7 the first.
            for (int x = 0; x < BoardMask.Size; x++)
                for (int y = 0; y < BoardMask.Size; y++)
                    data.GetChessBoard()[x, y] = board[^(y + 1)][x] == '1' ? 1 : 0;
            // Slot 0 gets the single block and slot 1 the bar.
            int[] tray = [1, 5];
            data.RemoveAllBottomBlockGroup();
            data.TakeTray([.. tray.Select(static (shape, slot) => BlockGroupData.Create(slot, shape, -1, -1, slot))]);
            data.SaveData();
            // The data was changed behind the back of the display. These events make it show the
            // new board and tray, which FindWay and the clicks below rely on.
            host.Events.Fire(null, ChessBlockInitEvent.Create(data.BasicData));
            host.Events.Fire(null, BlockGroupReGeneratorEvent.Create(data.GetBottomBlocks()));
            (Boosters.count, Boosters.GuidanceComplete) = (2, true);
            Boosters.SaveData();
            host.Events.Fire(null, JBoosterShowEvent.Create(BoosterModuleManager.Instance.GetAllBoosterData()));
            host.Run(1);

            // The bar is turned here only to learn where it is grabbed and dropped when upright.
            // The way of the block is taken before that, with the tray untouched.
            var booster = host.Root.Find("booster_rotate")!.ToWorld(default);
            var block = hand.FindWay(0, gap);
            host.Click(booster);
            host.Run(0.2f);
            host.Click(host.Root.AllBelow<BottomUIController>().First().GetBlockGroups()[1]!.Object.ToWorld(default));
            host.Run(0.5f);
            var bar = hand.FindWay(1, column);
            host.Click(booster); // off again, or the game would go on with groups that can be turned
            host.Run(0.5f);
            // The button for the mode is looked up on the home page, so that page has to be shown
            // first.
            host.Events.Fire(null, ShowHomePageEvent.Create());
            host.Run(1);
            return (host.Root.Find(isLevel ? "adventure" : "classic")!.ToWorld(default), booster, block, bar);
        });

        using (var game = new RunningGame(desktop, folder.Path))
        {
            await game.UntilPlayable(mode);
            // The button calls by moving: the patch around it must come to differ from this
            // picture without any input.
            var (quiet, button) = (desktop.Picture(), game.ToScreen(booster));
            await game.Until(() => desktop.Picture().Difference(quiet, (int)button.X, (int)button.Y, size: 40) > 0.2);
            desktop.MouseTo(button);
            desktop.Mouse("mousedown 1 sleep 0.1 mouseup 1 mousedown 1 sleep 0.1 mouseup 1"); // on and off again: so a touchpad tells of two taps
            await game.Rest(1);
            // The two taps before have cancelled each other, so this one leaves turning switched
            // on for the drag and the turn that follow.
            await Click(booster);
            desktop.Mouse("mousemove 5 5 click 1"); // the player has looked at something else, and comes back with a drag
            await game.Drag(block.From, block.To);
            await game.Rest(1);
            // With turning on, a click on the bar turns it. Only then does the drag fit the
            // column.
            await Click(bar.From);
            await game.Drag(bar.From, bar.To);
            await game.Rest(4); // the game writes every two seconds

            // Takes a place in world coordinates and gives the game a second to react before the
            // next step.
            async Task Click(Vector2 place)
            {
                desktop.MouseTo(game.ToScreen(place));
                desktop.Mouse("click 1");
                await game.Rest(1);
            }
        } // kills it
        // Cell (3, 1) was filled at the start, so it is empty only if column 3 was cleared. The
        // bar must lie on y = 2, 3 and 4. Of two boosters one is left: the turn was paid once, and
        // switching on and off cost nothing.
        Assert.Equal((true, true, 1), InRound(folder, _ => (
            DataOf(isLevel).ChessBoardIsEmpty(gap.X, 1), // the block has completed its column
            Enumerable.Range(2, 3).All(y => !DataOf(isLevel).ChessBoardIsEmpty(column.X, y)),
            Boosters.count)));

        // Reads from the current host, so it is called only within functions given to InRound.
        static BaseGameData DataOf(bool isLevel) => isLevel
            ? Host.Current.Procedures.GetProcedure<ProcedureRazazorArov>().GetGameData()
            : Host.Current.Procedures.GetProcedure<ProcedureGameMain>().GetGameData();
    }

    [Fact]
    public async Task The_window_stands_in_the_middle_and_comes_back_to_where_it_was()
    {
        using var folder = new TemporaryFolder();
        using var desktop = new Desktop(1600, 1000);
        using (var game = new RunningGame(desktop, folder.Path))
        {
            await game.UntilShown();
            // The height is nine tenths of the screen's 1000, the width 9/16 of that, cut to 506.
            // The middle follows: (1600 - 506) / 2 = 547 and (1000 - 900) / 2 = 50.
            Assert.Equal((new(547, 50), new(506, 900)), game.Place);
            game.OnWindow("windowsize --sync 1200 700 windowmove --sync 60 40");
            await game.Rest(1);
            Assert.Equal((0, ""), await game.Close());
        }
        using (var game = new RunningGame(desktop, folder.Path))
        {
            await game.UntilShown();
            Assert.Equal((new(60, 40), new(1200, 700)), game.Place);

            // A second game on the same folder, while the first still runs, has to give up with
            // code 1 and leave the first alone.
            using var second = new RunningGame(desktop, folder.Path);
            // Clicks again and again, since it is not known when the message has appeared.
            await game.Until(() =>
            {
                desktop.Mouse("mousemove 800 367 click 1"); // the button below the reason why it does not start
                return !second.IsRunning;
            });
            Assert.Equal(1, (await second.Ended()).Code);
            Assert.True(game.IsRunning);
        }
    }

    [Fact]
    public async Task A_maximised_window_is_so_again_and_still_knows_its_own_size()
    {
        using var folder = new TemporaryFolder();
        using var desktop = new Desktop(1600, 1000);
        desktop.AddTitleBars();
        using var game = new RunningGame(desktop, folder.Path);
        await game.UntilShown();
        var size = game.Place.Size;
        await ClickTitleTwice(game);
        // Closed while maximised, so the next start has both to remember: that state and the size
        // from before.
        Assert.Equal((0, ""), await game.Close());

        using var again = new RunningGame(desktop, folder.Path);
        await again.UntilShown();
        // 1600 is the full width of the desktop, so the window has been maximised without a click.
        await again.Until(() => again.Place.Size.X == 1600);
        await ClickTitleTwice(again);
        await again.Until(() => again.Place.Size == size);

        async Task ClickTitleTwice(RunningGame game)
        {
            var before = game.Place;
            // The corner is that of the window's content; the title bar lies above it, hence the
            // negative y.
            desktop.MouseTo(before.Corner + new Vector2(200, -30));
            desktop.Mouse("click --repeat 2 --delay 80 1");
            await game.Until(() => game.Place.Size != before.Size);
        }
    }

    [Fact]
    public async Task The_window_is_no_larger_than_a_small_screen_with_a_large_display_scale()
    {
        using var folder = new TemporaryFolder();
        folder.Write("Lumaret/values.json", """{ "window_place": "0 0 1200 2000" }"""); // from a larger one
        using var desktop = new Desktop(1366, 768);
        // 192 dpi is twice the usual 96. It has to be set before the game starts.
        desktop.Read("xprop", """-root -format RESOURCE_MANAGER 8s -set RESOURCE_MANAGER "Xft.dpi: 192" """);
        using var game = new RunningGame(desktop, folder.Path);
        await game.UntilShown();
        // The saved size does not fit, so the window gets its usual one: nine tenths of 768 is
        // 691, 9/16 of that 388, and it stands in the middle at (489, 38). The display scale must
        // not double this.
        Assert.Equal((new(489, 38), new(388, 691)), game.Place);
    }

    [Fact]
    public async Task A_window_that_was_left_low_on_a_larger_screen_opens_inside_this_one()
    {
        using var folder = new TemporaryFolder();
        folder.Write("Lumaret/values.json", """{ "window_place": "1100 500 400 640" }""");
        using var desktop = new Desktop(1366, 768);
        using var game = new RunningGame(desktop, folder.Path);
        await game.UntilShown();
        // The size fits and is kept; only the corner moves, just as far as needed: 1366 - 400 =
        // 966 and 768 - 640 = 128.
        Assert.Equal((new(966, 128), new(400, 640)), game.Place);
    }

    [Fact]
    public async Task A_minimised_game_stands_still_until_it_is_back()
    {
        using var folder = new TemporaryFolder();
        using var desktop = new Desktop(720, 1080);
        using var game = new RunningGame(desktop, folder.Path);
        await game.UntilPlayable();
        // Measured on the same machine just before, so that the limits below hold on fast and slow
        // ones alike.
        double playing = await game.Load(2);
        game.Minimise(true);
        // Keeps the change itself out of the measurement.
        await game.Rest(0.5);
        Assert.InRange(await game.Load(2), 0, playing / 4);
        game.Minimise(false);
        await game.Rest(0.5);
        Assert.InRange(await game.Load(2), playing / 4, double.MaxValue);
    }

    [Fact]
    public async Task Without_a_display_it_says_so()
    {
        using var folder = new TemporaryFolder();
        using var game = new RunningGame(null, folder.Path);
        var (code, complaints) = await game.Ended();
        Assert.Equal(1, code);
        Assert.StartsWith("Lumaret needs a display", complaints);
        Assert.DoesNotContain(" at ", complaints); // a sentence, not a stack of calls
    }

    /// <summary>Opens the player's round without a window, looks at it and saves it again.</summary>
    private static T InRound<T>(TemporaryFolder folder, Func<ClassicHand, T> look)
    {
        // This is the folder the real game uses as well. The host is disposed of once look has
        // returned, so look should hand back plain values and nothing that still needs the host.
        using var host = new HeadlessHost(LumaretGame.Setup with { DataFolder = Path.Combine(folder.Path, "Lumaret") });
        return look(ClassicHand.Start(host));
    }
}
