/*
 * Checks the looks of the game: first that they can be started and have their effects and block
 * colours, then what is special to Color, Color2, Flare and the old look. Tests of a whole game
 * run a HeadlessHost or a ClassicScreen. Tests of one part choose the look through StyleManager,
 * place its scene template under the host's root and call a single component. Look.Current and the
 * managers are reached through static members, so the look is chosen before anything is read that
 * depends on it. Host.Step and Host.Run then move the animations on to the moment that is checked.
 */
using System.Numerics;
using Lumaret.Core;
using Lumaret.Engine.Drawing;
using Lumaret.Engine.Templates;
using Lumaret.Platform;
using Lumaret.Presentation.Color;
using Lumaret.Presentation.Flare;
using Lumaret.Presentation.Old;
using Lumaret.Presentation.Shared;
using Lumaret.Studio;
using SkiaSharp;

namespace Lumaret.Tests.Presentation;

public sealed class LookTests
{
    /// <summary>
    /// The looks go to the theories by name, because xUnit can print a string as the name of a
    /// case. The tests find the look again with First, which throws if the name is unknown.
    /// </summary>
    public static TheoryData<string> Names => [.. Look.All.Select(static look => look.Name)];

    [Theory]
    [MemberData(nameof(Names))]
    public void Each_look_has_all_effects_and_can_be_chosen_for_the_start(string name)
    {
        var look = Look.All.First(look => look.Name == name);
        using var folder = new TemporaryFolder();
        // The look is chosen through the settings file in the data folder, so the file has to be
        // written before the host is made. Doubled braces give single ones in the JSON; the inner
        // pair holds the look's id.
        folder.Write("remote.json", $"{{\"experiments\": {{\"ColorUIStyle\": {{\"colorui_style_id\": {{\"colorui_style_id\": {look.Id}}}}}}}}}");
        using var host = new HeadlessHost(LumaretGame.Setup with { DataFolder = folder.Path, Seed = 3 });
        var hand = ClassicHand.Start(host);
        hand.SkipTutorial();
        Assert.Contains(look.Scene.ToString(), host.Scenes.Loaded);
        Assert.Same(look, Look.Current);
        // Loading the levels of these rows one by one makes a missing effect fail here and not at
        // some rare moment of a round.
        foreach (var row in Enum.GetValues<EffectRow>().Where(static row => row <= EffectRow.ClearLine))
            Assert.All(EffectResourceManager.Instance.GetLevels(row), info => Assert.NotNull(EffectManager.LoadEffect<EffectBase>(info, host.Root)));
        while (MainGameManager.Instance.MainGameDataGetter!.GetStreakNum() <= 0) // with one, more moves
            hand.Solve(1);

        using var surface = SKSurface.CreateNull(540, 960);
        // The first 240 frames let effects run out and one-time allocations happen. The 40 frames
        // after that are measured singly, so that the test can count how many of them allocate
        // instead of how much they do together.
        Show(host, surface, 240);
        int allocating = 0;
        for (int frame = 0; frame < 40; frame++)
        {
            long before = GC.GetAllocatedBytesForCurrentThread();
            Show(host, surface, 1);
            if (GC.GetAllocatedBytesForCurrentThread() > before)
                allocating++;
        }
        Assert.InRange(allocating, 0, 1); // the gnome may begin to move

        hand.PlayRound(); // what goes wrong is thrown
        Assert.Contains(look.Scene.ToString(), host.Scenes.Loaded); // the next round wears it, too
    }

    [Theory]
    [MemberData(nameof(Names))]
    public void Trays_have_three_colours_out_of_all_that_the_look_has(string name)
    {
        using var host = new HeadlessHost(LumaretGame.Setup with { Seed = 3 });
        var game = HeadlessClassic.StartOn(host).Game;
        _ = new ViewResponder();
        host.Step();
        // The look is changed between the end of one round and GameStart, so the new round is
        // dealt in its colours from the first tray on.
        game.Release();
        StyleManager.Instance.Use(Look.All.First(look => look.Name == name));
        game.GameStart();
        var colours = new HashSet<int>();
        for (int trays = 0; trays < 60; trays++)
        {
            host.Run(0.2f);
            // The 0.2 seconds before this let the new tray arrive, so no slot is null here. A tray
            // must have three different ids, and after 60 trays their union must be 0 to
            // BlockColorCount - 1, with none missing and none beyond. The seed keeps the draw the
            // same from run to run.
            int[] tray = [.. game.GameData.GetBottomBlocks().Select(static group => group!.TextureId)];
            Assert.Equal(3, tray.Distinct().Count());
            colours.UnionWith(tray);
            GameEntry.Event.Fire(this, GameReGenBlockEvent.Create());
        }
        Assert.Equal(Enumerable.Range(0, Look.Current.BlockColorCount), colours.Order());
    }

    [Theory]
    [MemberData(nameof(Names))]
    public void The_blocks_of_a_cleared_column_burst_upright_where_they_lay(string name)
    {
        using var host = TestHost.Create();
        StyleManager.Instance.Use(Look.All.First(look => look.Name == name));
        foreach (var info in EffectResourceManager.Instance.GetLevels(EffectRow.ClearLine))
        {
            var effect = EffectManager.LoadEffect<BaseClearLineEffect>(info, host.Root)!;
            effect.Show(LineId.Column(2), textureId: 3, (_, y) => y != 5); // something on that cell stays
            // Takes the world position of a cell and of the point one unit above it. If the two
            // differ by (0, 1), the cell is neither turned nor scaled, although it belongs to a
            // column.
            var cells = effect.Cells.Where(static cell => cell.Object.Active).Select(static cell => (At: cell.Object.ToWorld(default), Up: cell.Object.ToWorld(Vector2.UnitY)));
            Assert.All(cells, static cell => Assert.True(Vector2.Distance(cell.Up - cell.At, Vector2.UnitY) < 0.01f));
            // The board is centred on the origin, so row 0 lies at -3.5 blocks and gives 0, row 2
            // at -1.5 gives 2 and row 7 at 3.5 gives 7. Row 5 is missing because the callback
            // excluded it. Levels without cells of their own are passed over.
            if (effect.Cells.Length > 0)
                Assert.Equal([0, 1, 2, 3, 4, 6, 7], cells.Select(cell => (int)MathF.Round(cell.At.Y / Look.Current.BlockSize + 3.5f)));
        }
    }

    /// <summary>
    /// The level is the number of thresholds that the streak has reached: 4 has reached 0 and 2,
    /// which makes Level2, and 12 has reached five. Seven reached thresholds still give Level5, and
    /// an empty list leaves Level1.
    /// </summary>
    [Theory]
    [InlineData("0, 2, 5, 8, 12", 0, GameUILevel.Level1)]
    [InlineData("0, 2, 5, 8, 12", 4, GameUILevel.Level2)]
    [InlineData("0, 2, 5, 8, 12", 12, GameUILevel.Level5)]
    [InlineData("0, 1, 2, 3, 4, 5, 6", 6, GameUILevel.Level5)] // there are no more levels
    [InlineData("", 6, GameUILevel.Level1)]
    public void A_setting_says_when_the_sky_of_Color_warms_up(string streaks, int streak, GameUILevel expected)
    {
        using var host = TestHost.Create();
        host.Single<RemoteConfiguration>().Set(NavrelTopic.ColorUIStyle, "colorui_trigger_condition", $"{{\"streak_condition\": [{streaks}]}}");
        StyleManager.Instance.Use(Look.Color);
        GameUILevelManager.Instance.RefreshGameUILevel(streak);
        Assert.Equal(expected, GameUILevelManager.Instance.CurGameUILevel);
    }

    [Fact]
    public void A_fast_hand_leaves_the_streak_bar_of_Color_right()
    {
        using var host = TestHost.Create();
        var bar = host.Assets.Get<Template>("scenes/ColorScene").Place(host.Root).AllBelow<TopComboMono>().Single();
        host.Step();
        bar.SetComboState(3, 4);
        host.Run(0.1f);
        // The second state arrives 0.1 seconds after the first, when the bar may still be on its
        // way. What remains must belong to the second one: one step of three left gives a bar of
        // 1/3, one burning fire and the warning.
        bar.SetComboState(1, 4);
        host.Run(0.5f);
        Assert.Equal((1 / 3f, new SKColor(0xFFF2261F), "COMBO X4"), (bar.ComboSlider.FillAmount, bar.ComboSlider.Tint, bar.ComboText.Text));
        Assert.Equal([true, false, false], bar.Fires.Select(fire => fire.Object.Active));
        Assert.True(bar.WarningEffect.Active);
    }

    [Fact]
    public void Flare_lights_up_what_the_tutorial_asks_for_and_seven_colours_before_a_round()
    {
        using var host = new HeadlessHost(LumaretGame.Setup with { Seed = 3 });
        host.Single<RemoteConfiguration>().Set(NavrelTopic.ColorUIStyle, "colorui_style_id", $"{{\"colorui_style_id\": {Look.Flare.Id}}}");
        var hand = ClassicHand.Start(host);
        var halo = host.Root.Find("halo")!;
        // DragOver leaves the pointer down, so the halo is checked first with the group in the
        // hand, where it must be off, and again half a second after the release.
        hand.DragOver(1, new(0, 0));
        Assert.False(halo.Active);
        host.Pointers.Release(0, default);
        host.Run(0.5f);
        Assert.Equal((true, 1), (halo.Active, halo.Get<CanvasGroup>().Alpha));

        hand.SkipTutorial();
        var blocks = host.Root.AllBelow<BlockGhostMono>().Select(static ghost => ghost.BlockImage.Sprite).OfType<Sprite>();
        // Compared as sets, because several blocks may share a sprite: the sprites of ids 0 to 6
        // must occur and no others. OfType leaves out blocks that have no sprite.
        Assert.Equal(Enumerable.Range(0, 7).Select(BlockManager.Instance.GetBlockSpriteById).ToHashSet(), blocks.ToHashSet());

        host.Run(1);
        host.Click(host.Root.Find("settings")!.ToWorld(default));
        Assert.Contains("flare_setting_click", host.Sounds);
    }

    [Fact]
    public void The_heart_of_Flare_burns_as_long_as_the_streak_has_a_number()
    {
        using var host = TestHost.Create();
        StyleManager.Instance.Use(Look.Flare);
        var top = host.Assets.Get<Template>("scenes/FlareScene").Place(host.Root).AllBelow<FlareTopUIMono>().Single();
        host.Step();
        // A streak has a number from 2 on, so (3, 1) stays dark and (3, 2) burns. It burns on
        // while the steps left fall to 1, and goes out at a streak of -1 or 0.
        foreach (var (left, streak, burns) in new[] { (3, 1, false), (3, 2, true), (2, 2, true), (1, 2, true), (3, 3, true), (0, -1, false), (3, 0, false) })
        {
            top.SetTopStreakState(left, streak);
            host.Run(1);
            Assert.Equal(burns, top.Heart.Object.Active);
        }
        top.InitTopComboState(2, 7); // a round that goes on
        // The three calls follow each other without a frame in between. The last one has to win,
        // so nothing that the first one started may light the heart later.
        top.HideStreakEffect();
        top.InitTopComboState(0, 0);
        host.Run(1);
        Assert.False(top.Heart.Object.Active);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(9)]
    [InlineData(12)]
    [InlineData(112)]
    public void The_number_of_a_streak_stays_within_the_window_in_Flare(int streak)
    {
        using var host = TestHost.Create();
        StyleManager.Instance.Use(Look.Flare);
        var tips = host.Assets.Get<Template>("scenes/FlareScene").Place(host.Root).AllBelow<TipsUIController>().Single();
        host.Step();
        // The tip is asked for at x 420, close to the right edge at 540, where a long number has
        // the least room.
        tips.TryShowComboEffect(1, streak, new Vector2(420, 0));
        var number = tips.ComboParent.Find("streak")!;
        for (int frame = 0; frame < 60; frame++)
        {
            host.Step();
            // The text's right end is taken through the number's own transform, so its scale
            // counts too. It is checked in each of the 60 frames, because an animation could push
            // it out for just a moment.
            Assert.InRange(number.ToWorld(new(number.Get<Label>().TextWidth, 0)).X, -540, 540);
        }
    }

    [Fact]
    public void Each_clear_of_a_streak_has_meteors_of_its_own_in_Color_and_more_the_hotter_it_is()
    {
        using var host = TestHost.Create();
        StyleManager.Instance.Use(Look.Color);
        var sky = host.Assets.Get<Template>("scenes/ColorScene").Place(host.Root).AllBelow<ColorBgUIMono>().Single();
        host.Step();
        var flying = new List<int>();
        // The second clear comes after one second, when the first three meteors are still flying,
        // hence 3 + 3 = 6. After three seconds those are gone and the same streak shows 3 again.
        // Streak 2 then brings 4 and streak 12 brings 7.
        foreach (var (streak, seconds) in new[] { (1, 1f), (1, 3), (1, 3), (2, 3), (12, 3) })
        {
            GameUILevelManager.Instance.RefreshGameUILevel(streak);
            sky.OnGameUIEffectShow(clearLineCount: 1, streak, streakLeftStep: 3);
            flying.Add(sky.MeteorParent.AllBelow<BgEffectMono>().Where(static meteors => meteors.IsPlaying).Sum(static meteors => meteors.Object.AllBelow<Image>().Count()));
            host.Run(seconds);
        }
        Assert.Equal([3, 6, 3, 4, 7], flying);
    }

    [Theory]
    [InlineData(12, 1, true)]
    [InlineData(12, 0, false)]
    [InlineData(1, 1, false)] // not hot yet
    public void A_setting_lets_a_hot_streak_light_up_the_cells_of_Color(int streak, int setting, bool isLit)
    {
        using var host = TestHost.Create();
        host.Single<RemoteConfiguration>().Set(NavrelTopic.ColorUIStyle, "colorui_trigger_component", $"{{\"number\": 1, \"dissolve\": {setting}}}");
        StyleManager.Instance.Use(Look.Color);
        var scene = host.Assets.Get<Template>("scenes/ColorScene").Place(host.Root);
        host.Step();
        GameUILevelManager.Instance.RefreshGameUILevel(streak);
        host.Step();
        // The cells light up only if the setting is 1 and the level is hot, so two of the three
        // cases stay dark. In the lit case the rows are full after 0.5 seconds and dark again
        // after 1.5.
        TipsUIController.Required.TryShowComboEffect(1, streak, default);
        host.Run(0.5f);
        Assert.All(scene.Find("cell_frames")!.Children, row => Assert.Equal(isLit ? 1 : 0, row.Get<CanvasGroup>().Alpha));
        host.Run(1);
        Assert.All(scene.Find("cell_frames")!.Children, static row => Assert.Equal(0, row.Get<CanvasGroup>().Alpha));
    }

    [Theory]
    [InlineData("Color2")]
    [InlineData("color")]
    public void A_cleared_board_turns_to_gold_until_the_next_round_begins(string name)
    {
        using var host = TestHost.Create();
        var look = Look.All.First(look => look.Name == name);
        StyleManager.Instance.Use(look);
        var board = host.Assets.Get<Template>($"scenes/{look.Scene}").Place(host.Root).AllBelow<ChessBoardMono>().Single();
        host.Step();
        var rows = board.Object.Find("whole")!.Children.Select(static row => row.Get<CanvasGroup>());
        board.ShowUnbelievableDissolve();
        host.Run(0.5f);
        Assert.All(rows, static row => Assert.True(row.Alpha > 0.9f));
        // The empty board and the empty callback serve just to start the next round's animation,
        // which has to take the gold away within 0.2 seconds.
        board.PlayRestartAnimation(new int[8, 8], static () => { });
        host.Run(0.2f);
        Assert.All(rows, static row => Assert.Equal(0, row.Alpha));
    }

    [Fact]
    public void Light_runs_over_a_cleared_board_of_the_old_look_from_the_upper_right()
    {
        using var host = TestHost.Create();
        StyleManager.Instance.Use(Look.Old);
        var board = host.Assets.Get<Template>("scenes/GameScene").Place(host.Root).AllBelow<OldBoardEffectMono>().Single();
        host.Step();
        // The diagonals are found even while they are switched off. The last in the array lights
        // up first and the first one last, which gives the light its direction.
        var diagonals = board.GridParent.AllBelow<CanvasGroup>(includeInactive: true).ToArray();
        Assert.Equal(144, board.GridParent.AllBelow<Image>(includeInactive: true).Count());
        // The effect waits for the 0.5 seconds passed here: at 0.4 nothing glows, at 0.65 the last
        // diagonal does, at 1.15 the first one. At 2.15 the objects are switched off again.
        board.PlayClearScreenEffect(0.5f, null!);
        host.Run(0.4f);
        Assert.All(diagonals, static diagonal => Assert.Equal(0, diagonal.Alpha));
        host.Run(0.25f);
        Assert.True(diagonals[^1].Alpha > 0.5f && diagonals[0].Alpha == 0);
        host.Run(0.5f);
        Assert.True(diagonals[^1].Alpha == 0 && diagonals[0].Alpha > 0.5f);
        host.Run(1);
        Assert.All(diagonals, static diagonal => Assert.False(diagonal.Object.Active));
    }

    [Fact]
    public void The_ribbon_of_the_old_look_hangs_as_long_as_the_streak()
    {
        using var host = TestHost.Create();
        StyleManager.Instance.Use(Look.Old);
        var top = host.Assets.Get<Template>("scenes/GameScene").Place(host.Root).AllBelow<OldTopUIMono>().Single();
        host.Step();
        var states = new List<string?>();
        foreach (var (left, streak) in new[] { (3, 4), (2, 4), (1, 4), (3, 5), (0, 0), (0, 0) })
        {
            top.SetTopStreakState(left, streak);
            // Noted before time runs, so it names what the call itself starts. With one step left
            // the ribbon goes slow, a further clear brings it back to show, and a lost streak
            // hides it; a second loss changes nothing.
            states.Add($"{top.Banner.Animator.Playing} {top.Banner.Frame.Playing}");
            host.Run(1);
        }
        Assert.Equal(["show frame_game_frame", "show frame_game_frame", "slow frame_game_frame", "show frame_game_frame", "hide frame_game_hide", "hide frame_game_hide"], states);
        // Hiding leaves the last number in place, so the ribbon does not go away with "Combo x0"
        // on it.
        Assert.Equal("Combo x5", top.Banner.ComboText.Text);

        top.InitTopComboState(1, 7); // a round that goes on
        // No frame runs after InitTopComboState, so a resumed round must have its ribbon and
        // number right at once.
        Assert.Equal(("slow", "frame_game_frame", "Combo x7"), (top.Banner.Animator.Playing, top.Banner.Frame.Playing, top.Banner.ComboText.Text));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_old_look_tells_once_what_keeps_a_streak_alive_as_long_as_there_is_one(bool isClicked)
    {
        using var host = TestHost.Create();
        host.Single<RemoteConfiguration>().Set("NOVICE_GUIDANCE_TOPIC_ID", "streak_guidance", """{"nonForcedGuidanceSwitch": 1}""");
        StyleManager.Instance.Use(Look.Old);
        var top = host.Assets.Get<Template>("scenes/GameScene").Place(host.Root).AllBelow<OldTopUIMono>().Single();
        host.Step();
        var toast = top.Banner.Toast;
        top.SetTopStreakState(3, 1);
        host.Run(1.5f);
        // The streak ends after 1.5 seconds. The toast has to go with it, but this does not count
        // as told, so the next streak brings it back. That time it stands for 2.5 seconds before
        // it is closed.
        top.SetTopStreakState(0, -1); // too soon to have been read
        host.Run(1);
        Assert.False(toast.Object.Active);
        top.SetTopStreakState(3, 1);
        host.Run(1.5f);
        top.SetTopStreakState(3, 2);
        host.Run(1);
        Assert.True(toast.Object.Active);
        if (isClicked)
            toast.Button.Click();
        else
            top.SetTopStreakState(0, -1);
        host.Run(1);
        Assert.False(toast.Object.Active);
        // A click and a streak that ends after long enough both count as told, so a streak that
        // goes on must not bring the toast back, even after three seconds.
        top.SetTopStreakState(3, 3);
        host.Run(3);
        Assert.False(toast.Object.Active);
    }

    [Fact]
    public void Lines_that_fill_without_a_placement_are_cleared_and_paid_in_the_old_look()
    {
        using var screen = new ClassicScreen();
        // Set puts a full row on the board without a placement, so nothing clears it: its eight
        // blocks and the single one above are still there after the change of look.
        screen.Set("2......./11111111", [1, 1, 1]);
        StyleManager.Instance.ChangeStyle(Look.Old);
        screen.Host.Run(3);
        Assert.Equal((9, "100"), (screen.Blocks, screen.Score));
        // In spite of its name the event takes just the full row here. The single block stays, and
        // the line is paid on top of the 100 points.
        screen.Fire(ClearChessBoardEvent.Create());
        screen.Host.Run(2);
        Assert.Equal((1, $"{screen.Data.ScoreData.CurScore}"), (screen.Blocks, screen.Score));
        Assert.True(screen.Data.ScoreData.CurScore > 100);
    }

    [Fact]
    public void The_old_look_lets_the_blocks_turn_grey_before_it_says_that_nothing_fits()
    {
        using var screen = new ClassicScreen();
        StyleManager.Instance.ChangeStyle(Look.Old);
        screen.Host.Run(3);
        screen.UI.ChessBoardController.ChessBoardMono.PlayGameOverEffect(static () => { });
        // At 0.8 seconds the words must still be invisible, and at 1.3 seconds fully there, so the
        // grey has the board to itself first.
        screen.Host.Run(0.8f);
        var words = screen.Find("no_place_tip").Get<CanvasGroup>();
        Assert.Equal(0, words.Alpha);
        screen.Host.Run(0.5f);
        Assert.Equal(1, words.Alpha);
    }

    [Fact]
    public void Ten_changes_of_look_leave_no_object_behind()
    {
        const string board = "1111...1/2222...2/........";
        using var screen = new ClassicScreen(board, [1, 1, 1]);
        var counts = new List<int>();
        for (int change = 1; change <= 10; change++)
        {
            screen.Place(0, 5, 6);
            screen.Host.Run(0.5f); // its effects are still shown
            // Board and tray are put back before each change, so that what the looks show is the
            // same every time and a different count can come only from leftovers.
            screen.Set(board, [1, 1, 1]);
            var look = Look.All[change % Look.All.Count];
            StyleManager.Instance.ChangeStyle(look);
            screen.Host.Run(3);
            Assert.Equal(["LoadingScene", look.Scene.ToString()], screen.Host.Scenes.Loaded);
            // Looks differ in their number of components, so counts are compared only between
            // visits to Live. Inactive components are included, because a hidden leftover is one
            // too.
            if (look == Look.Live)
                counts.Add(screen.Host.Root.AllBelow<Component>(includeInactive: true).Count());
        }
        Assert.Equal(counts[0], counts[^1]);
    }

    /// <summary>
    /// A frame is one step of the game followed by its drawing, so the allocation counts of the
    /// caller cover both. With 0 frames nothing happens.
    /// </summary>
    private static void Show(HeadlessHost host, SKSurface surface, int frames)
    {
        for (; frames > 0; frames--)
        {
            host.Step();
            host.Painter.Draw(surface);
        }
    }
}
