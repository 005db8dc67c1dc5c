/*
 * Starts the whole game with a fixed seed and checks the tutorial that a new player meets: the
 * guiding hand, the closing words, skipping, and the hidden settings button. The constructor
 * brings the game to the first lesson, and each test goes on from there with touches or events.
 * Scene objects are found by name through Find.
 */
using System.Numerics;
using Lumaret.Core;
using Lumaret.Engine.Drawing;
using Lumaret.Platform;
using Lumaret.Presentation.Shared;
using Lumaret.Startup;

namespace Lumaret.Tests.Presentation;

public sealed class TutorialViewTests : IDisposable
{
    /// <summary>
    /// Where the group to be dragged lies in the tray: the hand starts here and the test presses
    /// here.
    /// </summary>
    private static readonly Vector2 Group = new(0, -598);

    /// <summary>
    /// ReadingClock advances by readings instead of real time, so together with the seed each run
    /// gets the same game.
    /// </summary>
    private readonly HeadlessHost host = new(LumaretGame.Setup with { Seed = 3, Clock = new ReadingClock() });

    public TutorialViewTests()
    {
        LumaretGame.Start(host);
        host.Run(1);
        Find("loading").Active = false; // it waits for pictures that nobody draws here
    }

    public void Dispose() => host.Dispose();

    [Fact]
    public void The_hand_leads_from_the_tray_to_the_gap_and_gives_way_to_the_players()
    {
        var finger = Find("finger");
        var way = new List<Vector2>();
        // Follows the hand for 180 frames. Y grows upwards, so the lowest point of its way is the
        // tray and the highest the gap.
        for (int frame = 0; frame < 180; frame++)
        {
            host.Step();
            way.Add(finger.ToWorld(default));
        }
        Assert.Equal(Group, way.MinBy(place => place.Y));
        Assert.Equal(new Vector2(61, 35), way.MaxBy(place => place.Y)); // the middle of the gap
        Assert.Equal([-122, 0, 122], Find("dragged").Children.Select(block => block.Position.X)); // it takes the blocks along
        Assert.Equal("Drag the blocks into the gap", Find("hint").Get<Label>().Text);

        host.Pointers.Press(0, Group);
        host.Step();
        Assert.False(finger.Active);
        // This ends at a height of 102, while the gap is at 35, so the group is not placed and the
        // hand comes back.
        host.Pointers.Move(0, Group + new Vector2(0, 700)); // not where it belongs
        host.Pointers.Release(0, Group + new Vector2(0, 700));
        host.Run(0.1f);
        Assert.True(finger.Active);
    }

    [Theory]
    [InlineData(0.3f, true)]
    [InlineData(5, false)]
    public void The_last_words_stay_over_the_first_round_until_they_are_read_or_the_player_begins(float seconds, bool areShown)
    {
        GameEntry.Event.Fire(this, TutorialStepEvent.Create(TutorialStep.Over, level: 3, hasCleared: false, "Good luck!"));
        host.Run(seconds);
        Assert.Equal(areShown, Find("bubble").Active);
        // In the first case this closes the words early; in the second they have already gone, and
        // the event must not bring them back.
        GameEntry.Event.Fire(this, BlockGroupPointerDownEvent.Create());
        host.Run(0.3f);
        Assert.False(Find("bubble").Active);
    }

    [Fact]
    public void Who_skips_the_tutorial_plays_and_his_settings_are_read_all_the_same()
    {
        int refreshes = 0;
        host.Events.Subscribe<NavrelRefreshEvent>((_, _) => refreshes++);
        host.Click(Find("skip").ToWorld(default));
        host.Step();
        Assert.All(GameUIController.Required.BottomUIController.GetBlockGroups(), Assert.Null); // it would lead nowhere
        host.Run(1);
        Assert.False(Find("guide").Active || Find("bubble").Active);
        Assert.IsType<ProcedureGameMain>(host.Procedures.Current);
        host.Run(3);
        // Counted over about four seconds after the skip, so a second refresh that came late would
        // be noticed too.
        Assert.Equal(1, refreshes);
    }

    [Fact]
    public void Settings_that_cannot_be_opened_yet_are_not_seen()
    {
        var picture = Find("settings").Get<Image>();
        host.Run(0.3f);
        Assert.Equal(0, picture.Tint.Alpha);
        host.Click(Find("skip").ToWorld(default));
        host.Run(1);
        Assert.Equal(255, picture.Tint.Alpha);
        host.Click(Find("settings").ToWorld(default));
        host.Run(0.3f);
        Assert.NotNull(host.Root.Find("music_switch"));
    }

    /// <summary>
    /// Throws with the name instead of returning null, so a missing object is told at once.
    /// </summary>
    private SceneObject Find(string name) => host.Root.Find(name) ?? throw new ArgumentException($"There is no {name}.");
}
