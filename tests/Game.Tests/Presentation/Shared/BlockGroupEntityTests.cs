/*
 * Drags block groups from the tray to the board with simulated pointers and checks where they
 * land, whether they return, and what the player feels on the way. Each test opens a ClassicScreen
 * with an empty board and three shape numbers for the tray, then presses a slot, moves to the
 * point that PointerFor gives for a cell, and releases. The result is read from the board data
 * after a short run.
 */
using System.Numerics;
using Lumaret.Core;
using Lumaret.Platform;

namespace Lumaret.Tests.Presentation.Shared;

public class BlockGroupEntityTests
{
    [Fact]
    public void A_turned_group_is_shown_and_dropped_as_its_new_shape()
    {
        using var screen = new ClassicScreen("", [4, 5, 1]);
        var group = screen.Groups[0]!;
        // Shape 5 is three cells in a row. Slot 1 holds that shape from the start, so its pointer
        // positions below fit what the group in slot 0 has become.
        group.OnBlockChanged(5, [new(2, 0), new(1, 0), new(0, 0)]);
        screen.Press(ClassicScreen.Slot(0));
        screen.Move(screen.PointerFor(slot: 1, 5, 0));
        Assert.Equal(3, screen.Ghosts);
        screen.Release(screen.PointerFor(slot: 1, 5, 0));
        screen.Host.Run(0.1f);
        Assert.Equal(0b1110_0000UL, screen.Data.BasicData.Mask.Bits); // the last three cells of the lowest row
    }

    [Fact]
    public void A_drop_is_judged_by_the_shape_that_is_dropped()
    {
        using var screen = new ClassicScreen("", [5, 5, 1]);
        screen.Press(ClassicScreen.Slot(0));
        screen.Move(screen.PointerFor(slot: 0, 5, 0));
        // The group hangs over a cell that suited the old shape, and no move follows. The release
        // itself has to test the new cells, which reach rows -1 and -2, and send the group back to
        // its slot.
        screen.Groups[0]!.OnBlockChanged(4, [new(0, 0), new(0, -1), new(0, -2)]); // would reach below the board
        screen.Release(screen.PointerFor(slot: 0, 5, 0));
        screen.Host.Run(0.3f);
        Assert.Equal((0, ClassicScreen.Slot(0)), (screen.Data.GetBoardBlockNum(), screen.Groups[0]!.Object.ToWorld(default)));
    }

    [Fact]
    public void The_player_feels_a_line_that_a_drop_would_clear_once()
    {
        using var screen = new ClassicScreen("", [5, 1, 1]);
        int[,] board = screen.Data.GetChessBoard();
        // Five cells in each of the two lowest rows leave room for exactly the three cells of
        // shape 5.
        for (int x = 0; x < 5; x++)
            (board[x, 0], board[x, 1]) = (1, 1);
        int felt = 0;
        GameEntry.Event.Subscribe<VibrationEvent>((_, e) => felt += e.TriggerType == VibrationTypeEnum.PrePareEliminate ? 1 : 0);
        screen.Press(ClassicScreen.Slot(0));
        // At (5, 0) and (5, 1) the group would complete a row, so each arrival is felt. At (4, 2)
        // it completes none, and coming back to (5, 1) counts anew: 1, 2, 2, 3.
        foreach (var (x, y, expected) in new[] { (5, 0, 1), (5, 1, 2), (4, 2, 2), (5, 1, 3) })
        {
            // Moves of one or two units stay over the same cell and must not be felt again.
            for (int tremble = 0; tremble < 3; tremble++)
                screen.Move(screen.PointerFor(0, x, y) + new Vector2(tremble, 0));
            Assert.Equal(expected, felt);
        }
        // Ends the drag without a drop; the short run brings the group back to its slot, where it
        // can be pressed again.
        screen.Host.Pointers.LoseAll();
        screen.Host.Run(0.2f);
        screen.Press(ClassicScreen.Slot(0));
        screen.Move(screen.PointerFor(0, 5, 1));
        Assert.Equal(4, felt); // taken again, it is felt again
    }

    /// <summary>
    /// Neither zero, a negative nor a huge factor may keep the single cell from reaching (6, 6).
    /// </summary>
    [Theory]
    [InlineData("0")]
    [InlineData("-1")]
    [InlineData("1000")]
    public void A_group_can_be_dropped_whatever_the_settings_say(string multiplier)
    {
        using var screen = new ClassicScreen("", [1, 1, 1]);
        screen.Host.Single<RemoteConfiguration>().Set(NavrelTopic.ColorUIStyle, "colorui_basic_handling", $$"""{"drag_distance_multiplier": {{multiplier}}}""");
        screen.Host.Single<SettingRefresh>().ReadForNextRound();
        screen.Place(0, 6, 6);
        screen.Host.Run(0.1f);
        Assert.Equal(BoardMask.Cell(6, 6), screen.Data.BasicData.Mask.Bits);
    }

    [Fact]
    public void A_group_that_follows_late_lands_where_it_is_seen()
    {
        using var screen = new ClassicScreen("", [1, 1, 1]);
        screen.Host.Single<RemoteConfiguration>().Set(NavrelTopic.ColorUIStyle, "colorui_basic_handling", """{"drag_lerp_factor": 0.3}""");
        screen.Host.Single<SettingRefresh>().ReadForNextRound();
        screen.Press(ClassicScreen.Slot(0));
        screen.Move(screen.PointerFor(0, 6, 6));
        // Gives the group time to catch up with the pointer, so that the cell it is seen over and
        // the cell under the aim are the same when it is released.
        screen.Host.Run(0.5f);
        screen.Release(screen.PointerFor(0, 6, 6));
        screen.Host.Run(0.1f);
        Assert.Equal(BoardMask.Cell(6, 6), screen.Data.BasicData.Mask.Bits);
    }
}
