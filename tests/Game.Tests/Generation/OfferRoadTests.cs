/*
 * Plays rounds through the whole chain, from the choice of script to the shapes dealt. Some tests
 * let a BotPlayer play complete rounds and compare the shapes; the others drive GameData and
 * ClassicTrays by hand, to look at the round's state between two trays. In the manual tests Begin
 * opens the round, and Deal followed by TakeTray makes one step. Results are compared between runs
 * of equal seed, so whatever draws random numbers in one run must do so in the other.
 */
using Lumaret.Core;
using Lumaret.Generation;
using Lumaret.Platform;
using Lumaret.Studio;

namespace Lumaret.Tests.Generation;

/// <summary>Whole rounds, from script and chapter over the weapon to the three groups in the tray.</summary>
public sealed class OfferRoadTests
{
    private static readonly Bot Player = Bot.All[0];

    [Fact]
    public void Every_tray_of_many_rounds_has_three_known_shapes()
    {
        using var player = new BotPlayer(Player, seed: 1);
        for (int i = 0; i < 40; i++)
        {
            // The limit on trays keeps a round that the bot could go on playing from holding up
            // the test.
            var round = player.Play(maxTrays: 60);
            Assert.NotEmpty(round.Offers);
            // Shape numbers start at 1, so Shapes.Count is itself a valid number.
            Assert.All(round.Shapes, shape => Assert.InRange(shape, 1, Shapes.Count));
        }
    }

    [Fact]
    public void The_same_seed_gives_the_same_rounds_whatever_runs_beside()
    {
        int[][] played = new int[4][];
        // Runs 0 and 2 use seed 0, runs 1 and 3 seed 1, all possibly at the same time. State
        // shared between their hosts could make equal seeds drift apart.
        Parallel.For(0, played.Length, i => played[i] = PlayShapes(seed: i % 2, rounds: 5));
        Assert.Equal(played[0], played[2]);
        Assert.Equal(played[1], played[3]);
        Assert.NotEqual(played[0], played[1]);
    }

    /// <summary>
    /// The texts fail at different depths: broken JSON, a valid value of the wrong kind, and
    /// well-named tables whose members have wrong types or lack entries. The same text goes to all
    /// tables, so each also meets names meant for another.
    /// </summary>
    [Theory]
    [InlineData("{")]
    [InlineData("7")]
    [InlineData("[[]]")]
    [InlineData("""{"difficulty_script": [{}], "difficulty_strategy": [{"StrategyId": 1001}], "user_layering": [5], "when_drama": [{"WhenDramaID": 1, "When": {"ScoreRate": null}, "Frequency": 0, "Drama": 7, "Limitation": -1}]}""")]
    [InlineData("""{"when_drama": {}, "BoardData": [{"When": 3}], "block_weight": [{"weight_cfg": [[1]]}]}""")]
    [InlineData("""{"block_weight": [{"weight_cfg": [[5, 1]]}, {"score_range": [0, -1], "weight_cfg": []}]}""")] // single cells for ever
    [InlineData("""[{"module_name": "m", "module_cfg": [1, 2], "script_name": "s", "script_cfg": [{}], "ts": []}]""")]
    public void Tables_that_cannot_be_read_leave_the_old_ones(string text)
    {
        int[] expected = PlayShapes(seed: 3, rounds: 2);
        Assert.Equal(expected, PlayShapes(seed: 3, rounds: 2, text));
    }

    [Fact]
    public void A_round_keeps_its_script_and_its_endless_score()
    {
        using var host = Start(seed: 1);
        var game = NewGame();
        game.ScoreData.BestScore = 2000;
        var trays = Begin(game);
        var drama = game.DramaData;
        // The target and the endless chapter are settled when the round begins, but the script is
        // not: its id stays -1 until the first tray is dealt.
        Assert.Equal((-1, 2000, 9999), (drama.DramaId, drama.DramaScore, drama.CurRoundEndlessChapterId));
        game.TakeTray(trays.Deal());
        Assert.Equal(12300, drama.DramaId);

        UserLayeringManager.Instance.RoundOver(); // would bring the next script, were it asked
        drama.CurRoundEndlessScore = 500;
        // One point short of the endless score the script still names the chapter; at exactly 500
        // the endless chapter takes over.
        game.ScoreData.CurScore = 499;
        game.TakeTray(trays.Deal());
        Assert.Equal(12300, drama.DramaId);
        Assert.NotEqual(9999, drama.ChapterId);
        game.ScoreData.CurScore = 500;
        game.TakeTray(trays.Deal());
        Assert.Equal(9999, drama.ChapterId);
    }

    [Fact]
    public void After_two_weak_rounds_the_next_one_is_kinder()
    {
        using var host = Start(seed: 1);
        var game = NewGame();
        game.ScoreData.BestScore = game.ScoreData.HistoryBestScore = 4000;
        var trays = Begin(game);
        var scripts = new List<int>();
        for (int round = 0; round < 4; round++)
        {
            // The script is chosen with the first tray, so its id can be read only after this
            // step.
            game.TakeTray(trays.Deal());
            scripts.Add(game.DramaData.DramaId);
            // 400 is a tenth of the best score, which makes the round a weak one. It has to be set
            // before RoundOver, where the round is closed.
            game.ScoreData.CurScore = 400;
            trays.RoundOver();
            game.StartNewGame();
            trays.RoundBegins();
        }
        // Two weak rounds bring the kinder script in the third. The fourth does not get it again,
        // although the third was just as weak.
        Assert.Equal([false, false, true, false], scripts.Select(static script => script == 11800));
    }

    /// <summary>
    /// The configured activeDay is 7: the seventh day is still outside the experiment and the
    /// eighth is inside. A probability of 1 takes chance out of the result.
    /// </summary>
    [Theory]
    [InlineData(7, false)]
    [InlineData(8, true)]
    public void After_some_days_an_experiment_deals_by_random_weapons(int days, bool isRandom)
    {
        var clock = new ManualClock(new DateTimeOffset(2030, 5, 1, 12, 0, 0, TimeSpan.Zero));
        using var host = new HeadlessHost(new HostSetup { Seed = 1, Clock = clock });
        host.Single<RemoteConfiguration>().Set(NavrelTopic.WeaponExperiment, "weapon_experiment", """{"activeDay": 7, "probability": 1}""");
        // The first start is stamped before the clock moves on, so that the player is exactly the
        // given number of days old.
        GlobalGameData.Instance.FirstOpenAppTimeTick = TimeTools.GetCurrentMSTime();
        clock.Advance(TimeSpan.FromDays(days));
        var game = NewGame();
        game.TakeTray(Begin(game).Deal());
        Assert.Equal(isRandom ? 1 : 0, game.DramaData.IsUseSpecialWeapon);
    }

    /// <summary>All shapes of some rounds.</summary>
    /// <param name="text">Comes from outside for every table but the endless one, which has an answer of its own to bad texts.</param>
    private static int[] PlayShapes(int seed, int rounds, string? text = null)
    {
        using var player = new BotPlayer(Player, seed, prepare: settings =>
        {
            DramaScoreManager.Instance.Init(new DramaScoreData(1));
            // This table is replaced before the first round, unlike the others, which are replaced
            // after they have been read once.
            if (text != null)
                settings.Set(NavrelTopic.PROTECTION_STRATEGY_TOPIC_ID, "drama_score", text);
        });
        // Without this round the bad texts would meet tables never read before, and there would be
        // no old ones to keep. It is played without a text too, so that both runs have used up the
        // same random numbers.
        player.Play(); // reads all tables
        var outside = Host.Current.Single<RemoteConfiguration>();
        if (text != null)
        {
            foreach (string name in new[] { "difficulty_drama", "difficulty_drama_segment", "difficulty_user_layering" })
                outside.Set(NavrelTopic.DIFFICULTY_DRAMA_TOPIC_ID, name, text);
            foreach (string name in new[] { "when_drama", "initial_board_layout" })
                outside.Set(NavrelTopic.PROTECTION_STRATEGY_TOPIC_ID, name, text);
            foreach (string name in new[] { "script_list", "module_list" })
                outside.Set(NavrelTopic.RoundPlanTopic, name, text);
            outside.Set(NavrelTopic.BlockWeightTopic, "lv_difficulty_base", text);
            outside.Set(NavrelTopic.DifficultyStrategyTopic, "inter_lv_macro_strategy", text);
        }
        // Reading again happens in both runs, with or without a text, so the text is the only
        // difference between them.
        Host.Current.Single<SettingRefresh>().ReadAll();
        GameStrategyManager.Instance.RefreshNv();
        // The spread plays the rounds here and now, while the player still exists; a lazy sequence
        // would run after its disposal.
        return [.. Enumerable.Range(0, rounds).SelectMany(_ => player.Play().Shapes)];
    }

    private static ClassicTrays Begin(GameData game)
    {
        // The trays are made before the game starts, and RoundBegins follows StartNewGame so that
        // it finds the new round's data.
        var trays = new ClassicTrays(game);
        game.StartNewGame();
        trays.RoundBegins();
        return trays;
    }

    private static HeadlessHost Start(int seed)
    {
        var host = new HeadlessHost(new HostSetup { Seed = seed, Clock = new ReadingClock() });
        GameEntry.GameMode = GameMode.Editor; // nobody is told of these rounds
        DramaScoreManager.Instance.Init(new DramaScoreData(1));
        return host;
    }

    private static GameData NewGame()
    {
        var game = new GameData();
        game.Init();
        return game;
    }
}
