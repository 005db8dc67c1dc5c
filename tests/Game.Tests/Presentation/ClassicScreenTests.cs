/*
 * Drives the screen of the classic round with simulated input and time and compares what it shows
 * with fixed values or with the round's own data. A test builds its own ClassicScreen from a
 * board, a tray of three shape ids and sometimes a streak, sends pointer input or events, and lets
 * Host.Run or Host.Step move the time on before it looks again. Boards are written from the top
 * row down, so the last row is y 0, and a dot is a free cell. An assert directly behind an event
 * checks what has to happen at once; the waits are chosen to fall before or after a certain
 * animation.
 */
using System.Globalization;
using System.Numerics;
using Lumaret.Core;
using Lumaret.Engine.Drawing;
using Lumaret.Platform;
using Lumaret.Presentation.Shared;
using Lumaret.Startup;
using Lumaret.Tests.Generation.Weapons;

namespace Lumaret.Tests.Presentation;

public class ClassicScreenTests
{
    /// <summary>
    /// One free cell is left in the lowest row, at (7, 0), so a single cell dropped there completes
    /// the line. The tests count on its seven blocks: 7 + 1 until the line bursts, 0 afterwards.
    /// </summary>
    private const string GapOfOne = "......../......../......../......../......../......../......../1234512.";

    [Fact]
    public void A_saved_round_is_shown_with_its_board_tray_and_score()
    {
        using var screen = new ClassicScreen(GapOfOne, [5, 0, 2]);
        Assert.Equal((7, "100"), (screen.Blocks, screen.Score));
        // Id 0 stands for an empty slot, so the tray [5, 0, 2] has to show a group on either side
        // and null in the middle.
        Assert.Equal([true, false, true], screen.Groups.Select(group => group != null));
    }

    [Fact]
    public void A_held_group_shows_where_it_lands_and_a_drop_clears_the_line_and_counts()
    {
        using var screen = new ClassicScreen(GapOfOne, [1, 1, 1]);
        var place = screen.PointerFor(0, 7, 0);
        var rim = screen.Groups[0]!.Object.Find("lifted")!;
        screen.Press(ClassicScreen.Slot(0));
        screen.Move(place);
        Assert.Equal((1, true), (screen.Ghosts, rim.Active));
        Assert.True(screen.UI.Blocks.BlockAt(0, 0)!.Object.Find("light")!.Active);

        // Ghost and rim have to go with the release itself, before any wait. Blocks and points
        // take their time, so these are read 1.5 seconds later: 100 + 1 for the cell + 10 for the
        // line = 111.
        screen.Release(place);
        Assert.Equal((0, false), (screen.Ghosts, rim.Active));
        screen.Host.Run(1.5f);
        Assert.Equal((0, "111"), (screen.Blocks, screen.Score)); // a cell and a line
        Assert.Null(screen.Groups[0]);
    }

    [Fact]
    public void Blocks_shine_as_long_as_their_line_is_about_to_burst()
    {
        using var screen = new ClassicScreen(GapOfOne, [1, 1, 1], streak: 0); // the frame turns to gold before the line bursts
        var held = screen.Groups[0]!.BlockEntityIndex[0].Object.Find("light")!;
        screen.Press(ClassicScreen.Slot(0));
        // Row 3 is empty, so a cell over (7, 3) completes nothing and the light must go out. Back
        // over (7, 0) it has to come on again, which a light that is switched just once would
        // miss.
        foreach (var (y, shines) in new[] { (0, true), (3, false), (0, true) })
        {
            screen.Move(screen.PointerFor(0, 7, y));
            Assert.Equal(shines, held.Active);
        }
        screen.Release(screen.PointerFor(0, 7, 0));
        // After 0.05 seconds the burst is still to come, so the seven old blocks and the dropped
        // one are there together, and the 8 of them have to be lit.
        screen.Host.Run(0.05f);
        Assert.Equal(8, screen.Find("cells").Children.Count(block => block.Find("light")!.Active));
    }

    [Fact]
    public void A_held_group_follows_from_the_first_pixel_on_but_a_click_places_nothing()
    {
        using var screen = new ClassicScreen(tray: [1, 1, 1]);
        var slot = ClassicScreen.Slot(0);
        screen.Press(slot);
        // Read after the press, because the press already lifts the group out of its slot. Follows
        // adds the pointer's way to this position, so a dead zone of some pixels or a jump at the
        // start would fail. The second press is measured against the same value and must therefore
        // lift the group to the same place.
        var lifted = screen.Groups[0]!.Object.Position;
        Follows(new(3, -2));
        // Press and release follow each other without a wait, so this is a click although the
        // pointer has moved by (3, -2).
        screen.Release(slot + new Vector2(3, -2));
        screen.Host.Run(0.3f);
        Assert.Equal(0, screen.Blocks);

        screen.Press(slot);
        Follows(new(3, -2));
        Follows(new(80, 90));

        void Follows(Vector2 way)
        {
            screen.Move(slot + way);
            Assert.Equal(lifted + way, screen.Groups[0]!.Object.Position);
        }
    }

    [Theory]
    [InlineData(0.1f, 0, 0)]
    [InlineData(0.25f, 1, 1)]
    public void A_group_that_hovers_over_its_place_at_once_is_dropped_there_by_a_longer_press(float seconds, int ghosts, int blocks)
    {
        using var screen = new ClassicScreen(tray: [1, 1, 1]);
        // The press alone lifts the group over the board, and the pointer does not move
        // afterwards. At 0.1 seconds there is no ghost yet and the release is a mere click; at
        // 0.25 seconds the ghost is shown and the release drops the group beneath it.
        screen.Press(ClassicScreen.Slot(0));
        screen.Host.Run(seconds);
        Assert.Equal(ghosts, screen.Ghosts);
        screen.Release(ClassicScreen.Slot(0));
        screen.Host.Run(0.3f);
        Assert.Equal((0, blocks), (screen.Ghosts, screen.Blocks));

        screen.Place(1, 4, 4); // the hand is free again
        screen.Host.Run(0.3f);
        Assert.Equal(blocks + 1, screen.Blocks);
    }

    [Theory]
    [InlineData("dropped outside the window")]
    [InlineData("dropped on a taken cell")]
    [InlineData("lost with the focus")]
    public void A_group_that_lands_nowhere_goes_back_and_can_be_taken_again(string end)
    {
        using var screen = new ClassicScreen(GapOfOne, [1, 1, 1]);
        var place = screen.PointerFor(0, 3, 3);
        screen.Press(ClassicScreen.Slot(0));
        screen.Move(place);
        // With the lost focus, place keeps the free cell (3, 3), so the release that comes after
        // LoseAll would be a valid drop and must still do nothing. The other two cases move the
        // pointer to a bad spot first and release there.
        if (end == "lost with the focus")
            screen.Host.Pointers.LoseAll();
        else
            screen.Move(place = end == "dropped on a taken cell" ? screen.PointerFor(0, 0, 0) : new Vector2(900, 2000));
        screen.Release(place);
        screen.Host.Run(0.3f);
        Assert.Equal((0, 7), (screen.Ghosts, screen.Blocks));
        Assert.Equal(BottomBlockGroupMono.GetBlockGroupLocation(0), screen.Groups[0]!.Object.Position);

        screen.Place(0, 3, 3);
        screen.Host.Run(0.3f);
        Assert.Equal(8, screen.Blocks);
    }

    [Fact]
    public void A_second_pointer_takes_no_other_group_meanwhile()
    {
        using var screen = new ClassicScreen(tray: [1, 1, 1]);
        screen.Press(ClassicScreen.Slot(0));
        screen.Move(screen.PointerFor(0, 3, 3));
        // Pointer 0 still holds the first group, so the press, move and release of pointer 1 have
        // to be ignored, even over a free cell. The second group is checked before pointer 0 lets
        // go, and the final count is 1 and not 2.
        screen.Press(ClassicScreen.Slot(1), pointer: 1);
        screen.Move(screen.PointerFor(1, 5, 5), pointer: 1);
        screen.Release(screen.PointerFor(1, 5, 5), pointer: 1);
        Assert.Equal(BottomBlockGroupMono.GetBlockGroupLocation(1), screen.Groups[1]!.Object.Position);
        screen.Release(screen.PointerFor(0, 3, 3));
        screen.Host.Run(0.3f);
        Assert.Equal(1, screen.Blocks);
    }

    [Fact]
    public void A_group_that_fits_nowhere_is_grey_also_after_it_was_in_the_hand()
    {
        // On this chequered board a free cell has taken cells beside, above and below it. Shape 1
        // still fits, but shape 13 does not, so its group is grey from the start.
        using var screen = new ClassicScreen("1.1.1.1./.1.1.1.1/1.1.1.1./.1.1.1.1/1.1.1.1./.1.1.1.1/1.1.1.1./.1.1.1.1", [1, 13, 1]);
        var grey = screen.Groups[1]!.BlockEntityIndex[0].Object.Find("grey")!;
        Assert.True(grey.Active);
        screen.Press(ClassicScreen.Slot(1));
        Assert.False(grey.Active);
        screen.Release(ClassicScreen.Slot(1));
        screen.Host.Run(1);
        // No time runs between this event and the assert, so a fade that started over would be
        // caught with an alpha below 1.
        screen.Fire(GameOverEvent.Create());
        Assert.Equal((true, 1), (grey.Active, grey.Get<CanvasGroup>().Alpha)); // and does not turn grey once more
    }

    /// <summary>With the board at the latest, also where groups that fit nowhere keep their colours until then.</summary>
    [Theory]
    [InlineData(1, true)]
    [InlineData(0, false)]
    public void The_tray_turns_grey_when_the_round_ends(int greySwitch, bool isGreyAtOnce)
    {
        using var screen = new ClassicScreen(tray: [1, 13, 13]);
        // With two dollar signs before the raw string, single braces belong to the JSON and double
        // ones insert greySwitch. The value is read by ReadForNextRound before Set puts up the
        // board and tray that are tested.
        screen.Host.Single<RemoteConfiguration>().Set(NavrelTopic.ColorUIStyle, "colorui_trigger_condition", $$"""{"greyblock_switch": {{greySwitch}}}""");
        screen.Host.Single<SettingRefresh>().ReadForNextRound();
        screen.Set(Boards.NearlyFull, [1, 13, 13]);
        var grey = screen.Groups[1]!.BlockEntityIndex[0].Object.Find("grey")!;
        screen.Place(0, 7, 7);
        screen.Host.Run(0.1f);
        // With the switch at 1 the group is grey 0.1 seconds after the last fitting one was
        // dropped. With 0 it still has its colour then and must have lost it at 0.6 seconds.
        Assert.Equal(isGreyAtOnce, grey.Active);
        screen.Host.Run(0.5f);
        Assert.True(grey.Active);
    }

    [Fact]
    public void An_ended_round_is_gone_before_its_form_closes()
    {
        // A streak of 2 makes the plate visible to begin with, so its alpha of 0 at the end shows
        // that it was really taken away.
        using var screen = new ClassicScreen(GapOfOne, [1, 1, 1], streak: 2);
        screen.Fire(GameOverFormShowEvent.Create());
        screen.Host.Run(1.5f);
        Assert.Equal((0, "0", 0), (screen.Blocks, screen.Score, screen.Find("plate").Get<CanvasGroup>().Alpha));
    }

    [Fact]
    public void A_quick_player_keeps_the_tray_of_the_next_round()
    {
        using var screen = new ClassicScreen("1.1.1.1./.1.1.1.1/1.1.1.1./.1.1.1.1/1.1.1.1./.1.1.1.1/1.1.1.1./.1.1.1.1", [1, 13, 13]);
        screen.Place(0, 1, 7); // the squares fit nowhere
        screen.Host.Run(2);
        screen.Fire(GameOverFormShowEvent.Create());
        screen.Host.Run(0.7f);
        Assert.Equal(33, screen.Blocks); // still to be seen behind the form
        // The old round is still on the screen here, 32 blocks of the pattern and the dropped one,
        // so its clearing is yet to come and overlaps with the new round. That late clearing must
        // not take the new tray or its score with it.
        screen.Fire(StartNewGameEvent.Create());
        screen.Host.Run(2);
        Assert.DoesNotContain(null, screen.Groups);
        Assert.Equal("0", screen.Score);
    }

    [Fact]
    public void The_words_about_a_full_board_do_not_cover_the_next_rounds_tray()
    {
        using var screen = new ClassicScreen();
        screen.Fire(GameOverEvent.Create());
        // Single throws unless exactly one tip is active, so this line also checks that the event
        // shows one and no more.
        var words = screen.Find("full").Children.Single(tip => tip.Active);
        screen.Fire(GameReplayEvent.Create());
        screen.Host.Run(0.5f);
        Assert.False(words.Active);
    }

    [Theory]
    [InlineData(-1, 0.3f)] // the line's points come after the tip
    [InlineData(0, 0.05f)] // the frame turns to gold before anything else
    public void Points_under_way_do_not_reach_the_next_round(int streak, float secondsLater)
    {
        using var screen = new ClassicScreen(GapOfOne, [1, 1, 1], streak);
        screen.Place(0, 7, 0);
        screen.Host.Run(secondsLater);
        // The replay falls between the drop and the last of its points. With streak -1 the cell's
        // point has been counted by now and the line's ten are due. The two seconds that follow
        // are long enough for leftover points to arrive, if they were not called off.
        screen.Fire(GameReplayEvent.Create());
        screen.Host.Run(2);
        Assert.Equal("0", screen.Score);
    }

    [Fact]
    public void The_best_score_does_not_fall_while_the_points_that_beat_it_are_still_to_come()
    {
        using var screen = new ClassicScreen(GapOfOne, [1, 1, 1]);
        screen.Data.ScoreData.BestScore = 105;
        screen.Fire(TopScoreChangeEvent.CreateInitScore(100, 105));
        screen.Host.Run(1);
        var best = screen.Find("best_number").Get<Label>();
        screen.Place(0, 7, 0); // one point now, ten after the tip
        // The drop is worth 111 in the end, but 101 is shown at this moment, which is less than
        // the best score of 105. The best score has to stay at 105 and rises together with the
        // other once the line is paid.
        screen.Host.Run(0.3f);
        Assert.Equal(("101", "105"), (screen.Score, best.Text));
        screen.Host.Run(1.2f);
        Assert.Equal(("111", "111"), (screen.Score, best.Text));
    }

    [Fact]
    public void The_score_counts_on_from_what_is_shown_and_never_down()
    {
        using var screen = new ClassicScreen();
        var score = screen.Find("score_number").Get<ScoreTextAnimator>();
        score.SetScoreImmediately(1200);
        score.ChangeScore(1300);
        screen.Host.Run(0.3f);
        score.ChangeScore(1304); // the next drop comes before these points are counted
        screen.Host.Step();
        // Counting from 1200 to 1300 is about half done after 0.3 seconds, so the next count must
        // go on near 1250. A start from 1200 or a jump to 1300 would fall outside this range.
        // AllowThousands is needed because the text has a separator.
        Assert.InRange(int.Parse(screen.Score, NumberStyles.AllowThousands, CultureInfo.InvariantCulture), 1240, 1260);
        // The new score is lower than the shown one, as when a round begins, so it is set without
        // counting.
        score.ChangeScore(6);
        Assert.Equal("6", screen.Score);
        score.Object.Active = false; // as beneath the tutorial's last words
        // Counting up needs frames and none runs here. Although 8 is more than 6, a label that is
        // switched off has to show it at once.
        score.ChangeScore(8);
        Assert.Equal("8", screen.Score);
    }

    /// <summary>Drops, waits and new rounds in any rhythm, with fast hands, other fingers and a window that loses the focus.</summary>
    [Theory]
    [InlineData(7)]
    [InlineData(11)]
    public void The_screen_shows_the_round_whatever_the_player_does(int seed)
    {
        using var screen = new ClassicScreen(GapOfOne, [1, 1, 1]);
        var (pointers, random) = (screen.Host.Pointers, new Random(seed));
        for (int i = 0; i < 150; i++)
        {
            // One chance in twelve each goes to a replay, to a second pointer that presses and
            // stays down, and to a lost focus. Five (3 to 7) go to a wait of less than half a
            // second and four (8 to 11) to a drop. The fixed seed lets a failing sequence be
            // repeated.
            switch (random.Next(12))
            {
                case 0:
                    screen.Fire(GameReplayEvent.Create());
                    break;
                case 1:
                    screen.Press(ClassicScreen.Slot(random.Next(3)), pointer: 1);
                    screen.Move(new Vector2(random.Next(-400, 400), random.Next(-500, 100)), pointer: 1);
                    break;
                case 2:
                    pointers.LoseAll();
                    break;
                case < 8:
                    screen.Host.Run(random.NextSingle() / 2);
                    break;
                default:
                    // An empty slot is null and a group without room finds no placement, so in
                    // both cases the step does nothing. Otherwise the first placement that fits
                    // the data's mask is taken, even where the screen may still show blocks that
                    // are about to burst.
                    if (screen.Data.GetBottomBlocks()[random.Next(3)] is { } group)
                        foreach (var placement in Shapes.Get(group.ShapeId).Placements)
                            if (screen.Data.BasicData.Mask.Fits(placement.Cells))
                            {
                                screen.Flick(group.Index, placement.Origin.X, placement.Origin.Y);
                                break;
                            }
                    break;
            }
        }
        // Screen and data can be compared only at rest: what is still held goes back to its slot,
        // and three seconds let the animations end.
        pointers.LoseAll();
        screen.Host.Run(3);
        Assert.Equal((screen.Data.BasicData.Mask.Count, 0), (screen.Blocks, screen.Ghosts));
        Assert.Equal(screen.Data.GetBottomBlocks().Select(group => group != null), screen.Groups.Select(group => group != null));
        Assert.Equal(MathTools.ThousandSeparator(screen.Data.ScoreData.CurScore), screen.Score);
    }

    [Fact]
    public void The_streaks_counter_shows_its_steps_and_goes_with_it()
    {
        using var screen = new ClassicScreen(GapOfOne, [1, 1, 1], streak: 2);
        var plate = screen.Find("plate").Get<CanvasGroup>();
        Assert.Equal(("COMBO X2", 1), (screen.Find("text").Get<Label>().Text, plate.Alpha));
        screen.Place(0, 7, 0);
        screen.Host.Run(1);
        Assert.Equal(("COMBO X3", 1), (screen.Find("text").Get<Label>().Text, screen.Find("bar").Get<Image>().FillAmount));
        // This cell clears nothing and so uses up one of the three moves a streak lasts. The bar
        // was full after the clear and falls to 2/3.
        screen.Place(1, 0, 5);
        screen.Host.Run(1);
        Assert.Equal(2 / 3f, screen.Find("bar").Get<Image>().FillAmount, 0.001f);
        screen.Fire(Color2ComboEffectWarningEvent.Create(0));
        screen.Host.Run(1);
        Assert.Equal(0, plate.Alpha);
    }

    [Fact]
    public void A_streak_that_runs_on_keeps_the_screen_heated_after_a_visit_to_another_mode()
    {
        using var screen = new ClassicScreen(streak: 3);
        Assert.Equal(GameUILevel.Level2, screen.UI.CurUILevel);
        foreach (var mode in new[] { GameMode.Journey, GameMode.Common })
        {
            // The level belongs to the classic round's streak of 3, so it has to be back after
            // Journey. The second in each mode gives the change time to finish.
            ProcedureChangeGameMode.ChangeTo(mode);
            screen.Host.Run(1);
        }
        Assert.Equal(GameUILevel.Level2, screen.UI.CurUILevel);
    }

    [Fact]
    public void A_steady_frame_allocates_nothing()
    {
        // The group is held over (7, 1), where it would complete a row, so the ghost and the
        // shining blocks are part of the measured frames.
        using var screen = new ClassicScreen("11111111/22222222/33333333/44444444/55555555/11111111/2222222./3333333.", [1, 1, 1], streak: 2);
        // A null surface accepts the draw calls without making pixels, so the painter's work is
        // measured alone.
        using var surface = SkiaSharp.SKSurface.CreateNull(540, 960);
        screen.Press(ClassicScreen.Slot(0));
        screen.Move(screen.PointerFor(0, 7, 1));

        void Frame()
        {
            screen.Host.Step();
            screen.Host.Painter.Draw(surface);
        }
        // Sixty frames let the lifting end and one-time allocations happen before anything is
        // measured.
        for (int i = 0; i < 60; i++)
            Frame();
        var allocated = new List<long>(); // a timer may fall into one of the frames
        for (int i = 0; i < 5; i++)
        {
            long before = GC.GetAllocatedBytesForCurrentThread();
            Frame();
            allocated.Add(GC.GetAllocatedBytesForCurrentThread() - before);
        }
        // The third of five sorted values is the median, so up to two frames may allocate without
        // failing the test.
        Assert.Equal(0, allocated.Order().ElementAt(2));
    }

    [Fact]
    public void Of_two_groups_dropped_on_one_place_in_a_slow_frame_the_second_goes_back()
    {
        using var screen = new ClassicScreen("", [9, 9, 1]);
        // No wait lies between the two drops, so both groups ask for the same four cells. The
        // first gets them and its id becomes 0; the second keeps its 9, and four blocks are
        // counted instead of eight.
        screen.Flick(0, 3, 4);
        screen.Flick(1, 3, 4);
        screen.Host.Run(0.5f);
        Assert.Equal([0, 9, 1], screen.Data.GetBottomIds());
        Assert.Equal((4, 4), (screen.Data.GetBoardBlockNum(), screen.Blocks));
        screen.Place(1, 0, 4);
        screen.Host.Run(0.5f);
        Assert.Equal((8, 8), (screen.Data.GetBoardBlockNum(), screen.Blocks));
    }

    [Fact]
    public void A_new_game_asked_for_in_the_middle_of_a_round_shows_that_round_again()
    {
        using var screen = new ClassicScreen("12", [9, 0, 1]);
        screen.Fire(StartNewGameEvent.Create());
        screen.Host.Run(0.5f);
        Assert.Equal([true, false, true], screen.Groups.Select(group => group != null));
        Assert.Equal(2, screen.Blocks);
        screen.Place(0, 0, 4);
        screen.Host.Run(0.5f);
        // The saved 100 points plus the four cells of shape 9 give 104, so the event must have
        // kept the score as well as board and tray.
        Assert.Equal(104, screen.Data.ScoreData.CurScore);
    }

    /// <summary>The streak begins to show, so the line bursts a moment later. Then a fast hand has been there already.</summary>
    [Fact]
    public void A_block_placed_where_a_line_is_about_to_burst_stays()
    {
        using var screen = new ClassicScreen("......../......../......../......../......../......../......../1111111.", [1, 1, 1], streak: 0);
        screen.Flick(0, 7, 0);
        screen.Host.Step();
        // In the data the line is already gone, so (3, 0) is free, while the screen still shows
        // the old block there. The burst that follows must take the old block and spare the new
        // one.
        screen.Flick(1, 3, 0);
        screen.Host.Run(2);
        Assert.Equal(1, screen.Blocks);
        Assert.NotNull(screen.UI.Blocks.BlockAt(3, 0));
    }

    [Fact]
    public void A_tray_that_is_dealt_anew_goes_at_once()
    {
        using var screen = new ClassicScreen("", [13, 13, 13]);
        screen.Fire(GameReGenBlockEvent.Create());
        Assert.Equal([null, null, null], screen.Groups); // a quick hand finds nothing to drop in the place of a new group
        screen.Host.Run(0.5f);
        Assert.DoesNotContain(null, screen.Groups);
    }

    [Fact]
    public void Whatever_is_dropped_between_the_home_page_and_the_round_is_seen_or_goes_back()
    {
        // The drop comes 0 to 7 frames after the click, at sixty frames a second, and so meets the
        // change of pages at different points. Landing and going back are both allowed; what
        // counts is that the screen shows as many blocks as the data holds.
        for (int frames = 0; frames < 8; frames++)
        {
            using var screen = new ClassicScreen();
            var cell = screen.PointerFor(0, 3, 3);
            screen.Data.ScoreData.CurScore = 0; // so that a new round begins, with another tray
            screen.Fire(ShowHomePageEvent.Create());
            screen.Fire(ShowIslandEvent.Create());
            screen.Host.Run(1);
            screen.Host.Click(screen.Find("classic").ToWorld(default));
            screen.Host.Run(frames / 60f);
            screen.Host.Pointers.Press(0, ClassicScreen.Slot(0));
            screen.Host.Pointers.Move(0, cell);
            screen.Host.Pointers.Release(0, cell);
            screen.Host.Run(1);
            Assert.Equal(screen.Data.BasicData.Mask.Count, screen.Blocks);
        }
    }
}
