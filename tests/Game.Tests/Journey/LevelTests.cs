/*
 * Plays levels through JourneyGame, without a screen, and checks what a turn, an end, a rescue, a
 * replay or a restart leaves behind. Tests set board, tray and progress directly, then drop a
 * group or fire an event, and read the stage of the round and the game data. A JourneyGame built
 * on a folder takes up what was saved there, which is how restarts are played. Two tests bring in
 * the classic mode, to show that neither mode disturbs the other.
 */
using Lumaret.Core;
using Lumaret.Features;
using Lumaret.Journey;
using Lumaret.Platform;
using Lumaret.Tests.Core;
using Lumaret.Tests.Generation.Weapons;
using Lumaret.Tests.Presentation;

namespace Lumaret.Tests.Journey;

public sealed class LevelTests : IDisposable
{
    /// <summary>
    /// Rows are written from y = 7 down to y = 0, so the gap is the cell (7, 0).
    /// </summary>
    private const string AlmostARow = "......../......../......../......../......../......../......../#######.";

    private readonly TemporaryFolder folder = new();

    public void Dispose() => folder.Dispose();

    [Fact]
    public void A_turn_tells_what_has_come_of_it_in_order()
    {
        using var game = new JourneyGame("score", "0,500");
        // Zeros leave two slots empty, so the one drop uses the tray up and a new one is dealt;
        // hence BlockGroupReGenerator among the events.
        game.Set(AlmostARow, 0, 0, 1);
        game.Events.Clear();
        game.Drop(2, 7, 0);
        Assert.Equal(
            "BlockGroupPutEnd " + string.Concat(Enumerable.Repeat("JChessBlockDestroy ", 8))
            + "JShowScoreTip ShowClearLinesEffect BlockGroupRemove BlockGroupReGenerator BlockGroupStateChange", string.Join(' ', game.Events));
        // One cell and one cleared row bring 11 points; with two lines, as in MakeStuck, it is 21.
        Assert.Equal(11, game.Data.JLevelData.Score);
        Assert.All(game.Data.GetBottomBlocks(), Assert.NotNull);
    }

    [Theory]
    [InlineData("score", "0,200", true)]
    [InlineData("score", "0,200", false)]
    [InlineData("tovrin", "114,9;110,9", true)]
    [InlineData("tovrin", "114,9;110,9", false)]
    [InlineData("apple", "121,9", true)]
    [InlineData("apple", "121,9", false)]
    [InlineData("mailbox", "120,9", true)]
    [InlineData("mailbox", "120,9", false)]
    public void A_level_goes_on_wherever_it_was_cut_off_and_ends_once(string type, string goal, bool isWon)
    {
        // Nine blocks on nine different cells, written as id, x and y; 13 and 24 have no id. The
        // count of nine is how the next attempt is recognised at the end.
        int[] board = [11400, 12110, 12020, 13, 24, 11041, 15451, 12562, 12473];
        var level = new DRLevelData { LevelType = type, LevelGoal = goal, LevelInit = board, TovrinFrequency = [0, 0, 1] };
        using var game = new JourneyGame(level, folder.Path);
        game.Data.JLevelData.CurLevel = 4; // brings 20 hammers
        game.Data.SaveData();
        int cuts = 0;
        for (int drop = 0; drop < 5; drop++)
        {
            game.StartFirstFit();
            // Copies are taken at growing distances from the start of the drop. Even the first
            // must hold the whole result, so a turn has to be saved before its frames have run.
            for (int frame = 0; frame < 4; frame++, cuts++)
            {
                game.Step(frame);
                using var resumed = Cut();
                Assert.Equal(game.Data.GetChessBoard(), resumed.Data.GetChessBoard());
                Assert.Equal(Describe(game), Describe(resumed));
                Assert.Equal(RoundStage.Playing, resumed.Round.Stage);
            }
        }

        foreach (var item in game.Data.JLevelData.CurCollectSetting)
            item.ItemCollectedCount = isWon ? item.ItemNeedCount : 0;
        // The drop brings 21 points, which takes 199 past the goal of 200. A lost score level ends
        // at 21, less than half, so no rescue is offered.
        game.Data.JLevelData.Score = isWon ? 199 : 0;
        game.Set(Boards.NearlyFull, 1, 13, 13);
        game.Drop(0, 7, 7); // clears two lines, and no square fits
        for (int frame = 0; frame < 3; frame++, cuts++)
        {
            // The end must be in the save at once: each copy has counted the round once, paid the
            // hammers of a win once and begun the next attempt, however long after the end it was
            // cut.
            using var resumed = Cut();
            Assert.Equal((isWon ? 1 : 0, 1), (resumed.Data.JPlayerData.JourneyLevelTotalPass, resumed.Data.JPlayerData.LTJourneyRoundCount));
            Assert.Equal(isWon ? 20 : 0, HammerCoinManager.Instance.GetWaitBuildCollectionCount());
            Assert.Equal((RoundStage.Playing, 0, 0), (resumed.Round.Stage, resumed.Data.JLevelData.GetCurLevelProcessCount(), resumed.Data.JPlayerData.BlockPutCount));
            game.Run(0.6f);
        }
        game.Run(1);
        Assert.Single(game.Events, "JGameOver");
        Assert.Equal((RoundStage.Playing, 9), (game.Round.Stage, game.Data.BasicData.Mask.Count)); // the next attempt

        JourneyGame Cut()
        {
            // The running number gives each copy its own folder, so no resumed game reads what
            // another has written.
            string copy = Path.Combine(folder.Path, $"cut{cuts}");
            game.SaveTo(copy);
            return new JourneyGame(level, copy);
        }

        static string Describe(JourneyGame game) => RecordJson.Write(new object[]
        {
            game.Data.JLevelData, game.Data.JScoreBuffData, game.Data.GetBottomBlocks().Select(static group => new { group?.ShapeId, group?.Blocks }),
        });
    }

    /// <summary>On a score level of 100 points.</summary>
    [Theory]
    [InlineData(50, 3, 0, true)]
    [InlineData(49, 3, 0, false)]
    [InlineData(50, 2, 0, false)]
    [InlineData(50, 3, 1, false)]
    public void A_stuck_level_that_has_come_some_way_can_be_saved(int score, int placements, int revives, bool isOffered)
    {
        using var game = new JourneyGame("score", "0,100");
        // Half of the goal, three placements and no earlier rescue are all needed; 49 of 100
        // points are too few.
        MakeStuck(game, score, placements, revives);
        Assert.Equal(isOffered ? RoundStage.AwaitingRevive : RoundStage.Over, game.Round.Stage);
        game.Run(0.5f);
        Assert.Equal(RoundStage.Over, game.Round.Stage); // there is no form here that could be answered
    }

    [Fact]
    public void A_saved_level_gets_groups_that_fit_and_can_be_lost_later()
    {
        using var game = new JourneyGame("score", "0,100", folder.Path);
        MakeStuck(game, score: 60, placements: 3, revives: 0);
        string copy = Path.Combine(folder.Path, "copy");
        game.SaveTo(copy);
        using (var resumed = new JourneyGame("score", "0,100", copy))
            Assert.Equal(RoundStage.AwaitingRevive, resumed.Round.Stage); // offered again
        // Neither event may end or restart a level that waits for the answer: the first would find
        // no group that fits, the second would throw the score away.
        game.Fire(RotateBoosterUnSelectedEvent.Create()); // judges a level that is under way
        game.Fire(GameReplayEvent.Create());
        Assert.Equal(RoundStage.AwaitingRevive, game.Round.Stage);
        game.Fire(SecondChanceRewardedEvent.Create());
        // A refusal that comes after the reward must change nothing.
        game.Fire(SecondChanceFailedEvent.Create());
        Assert.Equal((RoundStage.Playing, 60), (game.Round.Stage, game.Data.JLevelData.Score));
        Assert.All(game.Data.GetBottomIds(), shape => Assert.True(game.Data.BlockGroupCanPlace(shape)));
        // The one rescue is spent now, so the same state is lost at once.
        MakeStuck(game, score: 60, placements: 3, revives: 1);
        Assert.Equal(LevelState.LevelLose, game.Data.JLevelData.CurLevelState);
    }

    [Fact]
    public void Turning_keeps_a_level_alive_until_it_ends()
    {
        using (var game = new JourneyGame("score", "0,100", folder.Path))
        {
            // Turning helps a group to fit only while the booster is on. The first click switches
            // it on, and this must be saved: the resumed game is still Playing, and the same click
            // there switches it off and ends the level.
            BoosterModuleManager.Instance.Rotate.count = 2;
            BoosterModuleManager.Instance.Rotate.SaveData();
            game.Set("#####.#./########/#######./########/########/########/########/...#####", 1, 4, 13); // the long one fits when it lies
            game.Fire(JBoosterClickedEvent.Create(BoosterType.Rotate));
            game.Drop(0, 7, 7);
            Assert.Equal(RoundStage.Playing, game.Round.Stage);
        }
        using var resumed = new JourneyGame("score", "0,100", folder.Path);
        Assert.Equal(RoundStage.Playing, resumed.Round.Stage);
        resumed.Fire(JBoosterClickedEvent.Create(BoosterType.Rotate));
        resumed.Step(2);
        Assert.Equal(RoundStage.Over, resumed.Round.Stage);
    }

    [Fact]
    public void A_replay_begins_at_nothing_and_is_told_only_when_there_was_something()
    {
        using var game = new JourneyGame("tovrin", "114,9", board: [11400]);
        game.DropFirstFit();
        Assert.True(game.Data.JLevelData.Score > 0);
        game.Fire(GameReplayEvent.Create());
        game.Run(0.1f);
        // Score and board are back at the start, with the one block of LevelInit, while the
        // placement of the abandoned attempt stays counted.
        Assert.Equal((RoundStage.Playing, 0, 1), (game.Round.Stage, game.Data.JLevelData.Score, game.Data.BasicData.Mask.Count));
        Assert.Equal((1, true), (game.Data.JPlayerData.BlockPutCount, game.Data.JPlayerData.CurRoundUsedReplay));
    }

    /// <summary>It is the wish of forms that close, and perhaps of two at once.</summary>
    [Fact]
    public void The_wish_for_the_next_level_costs_nobody_the_present_one()
    {
        using var game = new JourneyGame("score", "0,500");
        game.DropFirstFit();
        var (score, shapes) = (game.Data.JLevelData.Score, game.Data.GetBottomIds());
        // Cleared so that the BlockGroupReGenerator found below can only come from the wish.
        game.Events.Clear();
        game.Fire(StartNewGameEvent.Create());
        game.Run(0.1f);
        Assert.Equal((RoundStage.Playing, score), (game.Round.Stage, game.Data.JLevelData.Score));
        Assert.Equal(shapes, game.Data.GetBottomIds());
        Assert.Contains("BlockGroupReGenerator", game.Events); // the views have forgotten it
    }

    [Fact]
    public void A_level_begins_when_the_player_cannot_be_asked_for_a_rating()
    {
        using var game = new JourneyGame("score", "0,500");
        Host.Current.Single<RemoteConfiguration>().Set("Application.Rate.count", "3");
        RateManager.Instance.Init();
        // Fifty counts are far above the configured three, so a rating is due when the next level
        // is asked for. It is counted as shown once, and play must go on although nobody can
        // answer it.
        for (int i = 0; i < 50; i++)
            RateManager.Instance.AddRateCount();
        game.Fire(StartNewGameEvent.Create());
        Assert.Equal(RoundStage.Playing, game.Round.Stage);
        Assert.Equal(1, RateManager.Instance.GetData("RateData", new RateData()).RateAppearedCount);
    }

    [Fact]
    public void A_visit_to_the_journey_leaves_the_classic_round_as_it_was()
    {
        using var screen = new ClassicScreen("......../......../......../......../......../......../......../###.###.", [4, 0, 9], streak: 3);
        var (events, placements) = (screen.Host.Events, 0);
        BlockGroupData? group = null;
        events.Subscribe<BlockGroupReGeneratorEvent>((_, happened) => group = happened.BlockGroupData[0]);
        // Both modes live on the same events. One drop must give one effect; a second would mean
        // that the classic round had handled it, too.
        events.Subscribe<ShowClearLinesEffectEvent>((_, _) => placements++);
        var before = Describe();

        events.Fire(this, GameModeChangeEvent.Create(GameMode.Journey));
        screen.Host.Run(4); // the banner goes first
        screen.Host.Click(default); // the player has seen what is explained
        screen.Host.Run(1);
        var (x, y) = Shapes.Get(group!.ShapeId).Placements[^1].Origin;
        events.Fire(this, BlockGroupPutEvent.CreateEvent(BaseBlockGroupEntityData.Create(group, null, default), x, y, default));
        screen.Host.Run(0.5f);
        screen.Host.Pause(true);
        Assert.Equal((1, before), (placements, Describe()));

        events.Fire(this, GameModeChangeEvent.Create(GameMode.Common));
        screen.Host.Run(1);
        Assert.Equal((1, before), (placements, Describe()));
        // The six blocks of the row ###.###. are on the screen again.
        Assert.Equal(6, screen.Blocks);

        (ulong, string, int, int) Describe() =>
            (screen.Data.BasicData.Mask.Bits, string.Join(' ', screen.Data.GetBottomIds()), screen.Data.GetStreakNum(), screen.Data.ScoreData.CurScore);
    }

    [Fact]
    public void Games_of_both_modes_side_by_side_go_as_each_does_alone()
    {
        string[] beside = new string[8];
        Parallel.For(0, beside.Length, seed => beside[seed] = Play(seed));
        // The same seeds are played again one after the other; state or random numbers shared
        // between parallel games would make the boards differ. The distinct count makes sure that
        // the seeds give different games, or the comparison would prove little.
        Assert.Equal(Enumerable.Range(0, beside.Length).Select(Play), beside);
        Assert.Equal(beside.Length, beside.Distinct().Count());

        static string Play(int seed)
        {
            var level = new DRLevelData { LevelType = "tovrin", LevelGoal = "114,99", LevelInit = [11400, 15411, 22], TovrinFrequency = [0, 1, 1] };
            using HeadlessGame game = seed % 2 == 0 ? new ClassicGame(seed: seed) : new JourneyGame(level, seed: seed);
            var boards = new List<ulong>();
            while (boards.Count < 25 && game.DropFirstFit())
                boards.Add(game.Board.Bits);
            return string.Join(' ', boards);
        }
    }

    /// <summary>
    /// The last drop is part of the state asked for, so its 21 points and its placement are taken
    /// off beforehand: for 50 points and 3 placements the level starts at 29 and 2. The single
    /// block clears two lines, after which the squares left in the tray fit nowhere.
    /// </summary>
    private static void MakeStuck(JourneyGame game, int score, int placements, int revives)
    {
        game.Set(Boards.NearlyFull, 1, 13, 13);
        game.Data.JLevelData.Score = score - 21; // what the drop brings
        game.Data.JStrategyData.ReviveCountRound = revives;
        JourneyReportDataManager.Instance.JReportData.Attempt.Placements = [.. Enumerable.Repeat(new JPlacement(1, 0, 0, 0, false), placements - 1)];
        game.Drop(0, 7, 7);
    }
}
