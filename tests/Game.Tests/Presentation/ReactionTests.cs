/*
 * Plays game events against the Color2 scene without a window and checks what the scene does in
 * reply: the level of the screen, the moods of the character and the blocker that swallows
 * presses. The constructor places the scene once for each test; a test then fires events or calls
 * a manager, lets simulated time pass with host.Run, and looks at the result. Durations are
 * therefore exact parts of the tests, chosen just before or just after a limit.
 */
using Lumaret.Core;
using Lumaret.Engine.Motion;
using Lumaret.Engine.Templates;
using Lumaret.Platform;
using Lumaret.Presentation.Shared;

namespace Lumaret.Tests.Presentation;

/// <summary>What answers the round beside the board.</summary>
public sealed class ReactionTests : IDisposable
{
    private readonly HeadlessHost host = TestHost.Create();
    private readonly SceneObject screen;

    /// <summary>
    /// The step gives the scene a frame before a test fires its first event.
    /// </summary>
    public ReactionTests()
    {
        screen = host.Assets.Get<Template>("scenes/Color2Scene").Place(host.Root);
        host.Step();
    }

    public void Dispose() => host.Dispose();

    [Theory]
    [InlineData(-1, GameUILevel.Level1)]
    [InlineData(0, GameUILevel.Level1)]
    [InlineData(1, GameUILevel.Level2)]
    [InlineData(25, GameUILevel.Level2)]
    public void A_streak_heats_the_screen_up(int streak, GameUILevel expected)
    {
        // No step runs before the list is compared, so the announcement has to arrive during the
        // call. The second call with the same streak must neither report a change nor announce
        // one.
        var announced = new List<GameUILevel>();
        GameEntry.Event.Subscribe<GameUILevelChangeEvent>((_, now) => announced.Add(now.Level));
        Assert.True(GameUILevelManager.Instance.TryRefreshGameUILevel(streak)); // there was none before
        Assert.False(GameUILevelManager.Instance.TryRefreshGameUILevel(streak));
        Assert.Equal([expected], announced);
    }

    /// <summary>
    /// The list is pasted as it stands into the JSON, which is how "7}" makes the whole text
    /// unreadable. Streak 8 is also built in: "7" with 8 shows that a readable list replaces the
    /// built-in one, and "7}" with 8 that an unreadable one does not.
    /// </summary>
    [Theory]
    [InlineData("8", 8, true)]
    [InlineData("8", 7, false)]
    [InlineData("\"x\", 1.5, null, 8", 8, true)] // what is no integer is left out
    [InlineData("7", 8, false)]
    [InlineData("7}", 8, true)] // cannot be read, the last settings hold
    public void The_character_laughs_at_listed_streaks(string list, int streak, bool laughs)
    {
        ManNvManager.OnStreakChance(GameMode.Common, 1); // reads what is built in: streak 8, among others
        host.Single<RemoteConfiguration>().Set(NavrelTopic.CHARACTER_STRATEGY_TOPIC, "laugh", $$"""{"laugh_in_classic": {"streak_times": [{{list}}] } }""");
        host.Single<SettingRefresh>().ReadForNextRound();
        bool laughed = false;
        GameEntry.Event.Subscribe<ManLaughEvent>((_, _) => laughed = true);
        ManNvManager.OnStreakChance(GameMode.Common, streak);
        // The list is for classic rounds only. Where no laugh is expected, this call must not
        // cause one either.
        ManNvManager.OnStreakChance(GameMode.Journey, streak);
        host.Run(0.6f);
        Assert.Equal(laughs, laughed);
    }

    [Fact]
    public void The_character_laughs_once_in_five_seconds_dozes_off_and_mourns_a_lost_round()
    {
        // Seeded by hand, because Entered reports only what begins after the subscription.
        var played = new List<string> { "idle" };
        screen.Find("man")!.Get<Figure>().Entered += played.Add;

        void Fire(GameEvent happened, float thenSeconds)
        {
            GameEntry.Event.Fire(this, happened);
            host.Run(thenSeconds);
        }
        Fire(ManLaughEvent.Create(), 4);
        // Comes 4 s after the first laugh, inside the five seconds, and is dropped: at 5.1 s the
        // list still holds one guffaw.
        Fire(ManLaughEvent.Create(), 1.1f);
        Assert.Equal(["idle", "guffaw", "idle"], played);

        host.Run(9); // the laugh has put the doze off by 3 s
        Assert.Equal("sleepy", played[^1]);
        Fire(GameOverTriggerEvent.Create(), 0.1f);
        Assert.Equal("dejected", played[^1]);
        host.Run(20);
        Assert.Equal("idle", played[^1]); // nobody plays, nobody dozes
    }

    /// <summary>
    /// A second show does not prolong the first: "show 0, show 4" is over at 10.1. One hide ends
    /// both earlier shows, and the show at 3 then lasts until 13, so neither the limit of 0 nor
    /// that of 1 may release it at 11.5.
    /// </summary>
    [Theory]
    [InlineData("show 0", 9.9f, true)]
    [InlineData("show 0", 10.1f, false)]
    [InlineData("show 0, hide 2", 2.1f, false)]
    [InlineData("show 0, show 4", 10.1f, false)]
    [InlineData("show 0, show 1, hide 2, show 3", 11.5f, true)] // what was hidden releases nothing
    public void Presses_are_swallowed_until_the_sequence_ends_or_ten_seconds_have_passed(string steps, float at, bool expected)
    {
        var blocker = screen.Find("blocker")!;
        float now = 0;
        foreach (string[] step in steps.Split(", ").Select(s => s.Split(' ')))
        {
            // Times in the steps count from the start of the test, so only the difference to the
            // last one is run.
            host.Run(int.Parse(step[1]) - now);
            now = int.Parse(step[1]);
            GameEntry.Event.Fire(this, step[0] == "show" ? PreventClickImageShowEvent.Create() : PreventClickImageHideEvent.Create());
        }
        host.Run(at - now);
        Assert.Equal(expected, blocker.Active);
    }
}
