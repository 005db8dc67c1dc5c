/*
 * Plays the small game through a host without a window, by pointer positions in world units, and
 * checks sounds, labels and scene objects. Three tests place the play template directly through
 * Start, while the last goes from the home page through a whole round into the next. Positions are
 * written for the layout of the templates, so moving a button or a tray slot there means changing
 * them here.
 */
using System.Numerics;
using Lumaret.Engine.Drawing;
using Lumaret.Engine.Templates;
using Lumaret.Slice;

namespace Lumaret.Tests;

/// <summary>Plays the small game as a player does.</summary>
public class SliceTests
{
    /// <summary>
    /// A dragged shape floats above the pointer by Lift. To bring a shape over a place, the pointer
    /// has to go to that place minus Lift.
    /// </summary>
    private static readonly Vector2 MiddleShape = new(0, -690), Gap = new(57, -372), Lift = new(0, TrayGroup.Lift);

    [Fact]
    public void A_shape_dropped_into_the_gap_clears_two_lines()
    {
        using var host = Start(out var screen);
        // Counted before the drag, because only the difference matters below.
        int blocks = screen.Find("cells")!.Children.Count;
        host.Drag(MiddleShape, Gap - Lift);
        host.Run(1);
        Assert.Equal(["pick", "clear_2"], host.Sounds);
        Assert.Equal("3422", screen.Find("score")!.Get<Label>().Text);
        // The shape brings two blocks of its own, as the ghosts in the next test show, so 14 fewer
        // than before means that 16 were cleared.
        Assert.Equal(blocks - 14, screen.Find("cells")!.Children.Count);
    }

    [Fact]
    public void A_shape_goes_back_when_the_window_loses_the_pointer()
    {
        using var host = Start(out var screen);
        host.Pointers.Press(0, MiddleShape);
        host.Pointers.Move(0, Gap - Lift);
        // The pointer is still down. This frame lets the move take effect, so that the ghosts show
        // where the shape would land.
        host.Step();
        Assert.Equal(2, screen.Find("ghosts")!.Children.Count);
        host.Pointers.LoseAll();
        host.Run(0.5f);
        Assert.Empty(screen.Find("ghosts")!.Children);
        // Position is relative to the slot, so zero means that the shape lies at its resting place
        // again.
        Assert.Equal(Vector2.Zero, screen.Find("middle")!.Children[0].Position);
    }

    [Fact]
    public void The_settings_card_covers_the_game_until_it_is_closed()
    {
        using var host = Start(out _);
        host.Click(new Vector2(445, 863));
        host.Run(0.5f);
        Assert.NotNull(host.Root.Find("panel"));
        // Forgets the sounds of opening the card, so the single click expected at the end belongs
        // to closing it.
        host.Sounds.Clear();
        host.Click(MiddleShape); // beneath the card
        Assert.Empty(host.Sounds);
        host.Click(new Vector2(0, -240));
        host.Run(0.5f);
        Assert.Null(host.Root.Find("panel"));
        Assert.Equal(["click"], host.Sounds);
    }

    [Fact]
    public void A_round_is_played_until_nothing_fits_and_the_next_begins()
    {
        using var host = TestHost.Create();
        // A round starts at 3260, as the last line shows, so a few more than 40 points make a new
        // best. It has to be stored before the procedures start.
        host.Store.Set("best", 3300);
        host.Procedures.Start<HomeProcedure>(new HomeProcedure(), new RoundProcedure());
        host.Run(0.1f);
        host.Click(new Vector2(-252, -615)); // "Classic"
        host.Run(0.5f);
        var round = host.Root.Find("play")!.Get<Round>();

        // PlayFirstFit throws when nothing fits, so the card has to be there by the end of the
        // drag that leaves no move.
        while (host.Root.Find("game_over") == null)
            PlayFirstFit(host, round);
        Assert.Contains("new_best", host.Sounds);
        // The round beat the stored best, so its own score and the best are now the same number.
        Assert.Equal($"{Records.Instance.Best}", host.Root.Find("panel")!.Find("score")!.Get<Label>().Text);

        host.Run(0.5f);
        host.Click(new Vector2(0, -334)); // the card's button
        host.Run(0.5f);
        Assert.True(round.IsDestroyed);
        Assert.Equal("3260", host.Root.Find("play")!.Find("score")!.Get<Label>().Text);
    }

    /// <summary>Drags the first shape that fits somewhere to the first place it fits.</summary>
    private static void PlayFirstFit(HeadlessHost host, Round round)
    {
        var slot = round.Slots.First(s => s.Children.Count > 0 && round.Board.PlacesFor(s.Children[0].Get<TrayGroup>().Shape).Any());
        var shape = slot.Children[0].Get<TrayGroup>().Shape;
        // A slot is gripped at its middle, but PlaceOf gives the centre of the shape's first cell.
        // Half of width and height less one leads from there to the middle: a shape of 3 by 1 adds
        // (2, 0) / 2, one cell to the right.
        var middle = Board.PlaceOf(round.Board.PlacesFor(shape).First()) + new Vector2(shape.Width - 1, shape.Height - 1) / 2 * Board.CellSize;
        host.Drag(slot.ToWorld(default), round.Board.Object.ToWorld(middle) - Lift, frames: 2);
    }

    /// <summary>
    /// The caller disposes the host. The half second lets the placed screen come to rest before the
    /// first press.
    /// </summary>
    private static HeadlessHost Start(out SceneObject screen)
    {
        var host = TestHost.Create();
        screen = host.Assets.Get<Template>("play").Place(host.Root);
        host.Run(0.5f);
        return host;
    }
}
