/*
 * Checks what survives when a game is saved and started again. Most tests play a game, write its
 * store to a folder, start a second game there and compare the two through Describe. Others put
 * damaged or old records into the store and check what is read from them. SaveTo flushes and
 * copies the store of a running game, so it stands for a program that ends at that moment. A game
 * that is to be followed by another in the same folder is disposed of first.
 */
using Lumaret.Core;
using Lumaret.Journey;
using Lumaret.Platform;
using Lumaret.Tests.Generation.Weapons;
using Lumaret.Tests.Journey;

namespace Lumaret.Tests.Core;

public sealed class SavedGameTests : IDisposable
{
    /// <summary>
    /// xUnit makes a new instance for each test case, so no case finds the saves of another. The
    /// games in a test are disposed of before this folder is.
    /// </summary>
    private readonly TemporaryFolder folder = new();

    public void Dispose() => folder.Dispose();

    [Theory]
    [InlineData(GameMode.Common)]
    [InlineData(GameMode.Journey)]
    public void A_round_goes_on_wherever_it_was_cut_off(GameMode mode)
    {
        using var game = Start(mode, folder.Path);
        int cuts = 0;
        // Each drop is cut off four times, 0, 3, 9 and 18 frames after it, since the steps add up.
        // At least 12 cuts mean three drops, enough to use up a tray.
        while (cuts < 40 && game.StartFirstFit())
            for (int frame = 0; frame < 4; frame++, cuts++)
            {
                game.Step(frame * 3); // the drop, what follows it, and the time in which a new tray is on its way
                // The resumed game saves too, so it gets a folder of its own and cannot disturb
                // the game that goes on.
                string copy = Path.Combine(folder.Path, $"cut{cuts}");
                game.SaveTo(copy);
                using var resumed = Start(mode, copy);
                Assert.Equal(Describe(game), Describe(resumed));
                Assert.True(resumed.DropFirstFit());
            }
        Assert.True(cuts >= 12);
    }

    /// <summary>The player has watched a video for it.</summary>
    [Theory]
    [InlineData(GameMode.Common)]
    [InlineData(GameMode.Journey)]
    public void A_killed_game_comes_back_with_the_revived_round(GameMode mode)
    {
        using var game = Start(mode, folder.Path);
        game.Set(Boards.NearlyFull, 1, 13, 13);
        // A revive is not offered in just any round: in RoundTests the same board and drop, with
        // no earlier round and a score of 500, end it at once. The check for AwaitingRevive below
        // makes sure that these values still lead to the offer.
        if (game is ClassicGame { Data: var classic })
            (classic.PlayerData.RoundCount, classic.ScoreData.CurScore, classic.ScoreData.HistoryBestScore) = (5, 150, 200);
        if (game is JourneyGame { Data: var journey })
        {
            journey.JLevelData.Score = 60;
            JourneyReportDataManager.Instance.JReportData.Attempt.Placements = [.. Enumerable.Repeat(new JPlacement(1, 0, 0, 0, false), 3)];
        }
        game.Drop(0, 7, 7); // clears a row and a column, and still no square fits
        Assert.Equal(RoundStage.AwaitingRevive, game.Round.Stage);
        // Fired without the two steps that HeadlessGame.Fire adds, so that the first copy is made
        // only one frame after the reward.
        GameEntry.Event.Fire(this, SecondChanceRewardedEvent.Create());
        for (int frame = 0; frame < 4; frame++)
        {
            game.Step(1);
            string copy = Path.Combine(folder.Path, $"{frame}");
            game.SaveTo(copy);
            using var resumed = Start(mode, copy);
            Assert.Equal(Describe(game), Describe(resumed));
            Assert.Equal(RoundStage.Playing, resumed.Round.Stage);
        }
    }

    [Fact]
    public void A_round_saved_without_a_tray_gets_one()
    {
        using (var game = new ClassicGame(folder.Path))
        {
            // Zeros leave all three slots empty, a state that the resumed game has to mend by
            // dealing a tray while keeping score and board.
            game.Set("#.#", 0, 0, 0);
            game.Data.SetScore(50);
            game.Data.SaveData();
        }
        using var resumed = new ClassicGame(folder.Path);
        Assert.Equal(50, resumed.Data.ScoreData.CurScore);
        Assert.Equal(2, resumed.Data.GetBoardBlockNum());
        Assert.All(resumed.Data.GetBottomBlocks(), Assert.NotNull);
    }

    [Fact]
    public void A_round_goes_on_without_what_no_game_can_have_saved()
    {
        using (var game = new ClassicGame(folder.Path))
        {
            game.Set("#.#", 4, 0, 0);
            game.Data.SetScore(50);
        }
        // Opened directly, which is why the game above is disposed of first.
        using (var store = new KeyValueStore(Path.Combine(folder.Path, Host.StoreFile), Assert.Fail))
        {
            Change(store, "GameData_GameBaseData", "\"ShapeId\":4", "\"ShapeId\":0");
            Change(store, "GameData_PlayerData", "\"RefreshBlockPreference\":[0,0,0]", "\"RefreshBlockPreference\":[0,0]");
        }
        using var resumed = new ClassicGame(folder.Path);
        Assert.Equal((2, RoundStage.Playing), (resumed.Data.GetBoardBlockNum(), resumed.Round.Stage));
        // The saved group was unreadable and slot 2 was empty, so this drop works only if a whole
        // tray was dealt. The 0 below shows that the drop was accepted.
        resumed.Drop(2, 0, 3);
        Assert.Equal(0, resumed.Data.GetBottomIds()[2]);

        static void Change(KeyValueStore store, string key, string sound, string damaged)
        {
            string text = store.Get(key, "");
            // If the saved text changed its form, Replace would do nothing and the test would pass
            // without any damage, so the text must be found first.
            Assert.Contains(sound, text);
            store.Set(key, text.Replace(sound, damaged));
        }
    }

    [Fact]
    public void Weapons_that_find_no_shape_leave_a_tray_to_go_on_with()
    {
        using var game = new ClassicGame(folder.Path);
        // The only strategy offers a single weapon, so nothing else in this chapter could provide
        // a tray.
        const string chapter = """{"difficulty_strategy": [{"StrategyId": 1, "WhenAction": [{"When": {}, "Action": {"Weapon": [1211], "Probability": [1], "Limitation": [-1]}}]}]}""";
        Host.Current.Single<RemoteConfiguration>().Set(NavrelTopic.DIFFICULTY_DRAMA_TOPIC_ID, "difficulty_drama_segment", chapter);
        Host.Current.Single<SettingRefresh>().ReadAll();
        (game.Data.DramaData.CurRoundEndlessScore, game.Data.DramaData.CurRoundEndlessChapterId) = (1, 1);
        // Each row and column has two free cells, so the drop at 0, 7 clears no line and the board
        // stays closed to larger shapes.
        game.Set(".###.###/#.###.##/##.###.#/###.###./.###.###/#.###.##/##.###.#/###.###.", 1, 0, 0); // only single cells fit
        game.Drop(0, 0, 7);
        Assert.Equal([1, 1, 1], game.Data.GetBottomIds());
        Assert.Equal(RoundStage.Playing, game.Round.Stage);

        string copy = Path.Combine(folder.Path, "copy");
        game.SaveTo(copy);
        using var resumed = new ClassicGame(copy);
        Assert.Equal(game.Data.GetChessBoard(), resumed.Data.GetChessBoard());
    }

    /// <summary>Players have games like this on their disks: no name in them may change.</summary>
    [Fact]
    public void A_game_saved_by_the_first_version_is_read()
    {
        using var host = new HeadlessHost(new HostSetup());
        // Four pairs of an empty and a taken cell make a row of eight. Eight such rows hold the 32
        // blocks expected below.
        string row = $"[{string.Join(',', Enumerable.Repeat("0,3", 4))}]";
        host.Store.Set("GameData_GameBaseData", $$"""
            {"CurBottomBlocks":[null,{"Index":1,"ShapeId":3,"WeaponY":-1,"WeaponX":-1,"IsGrey":false,"TextureId":4,"BlocksPosition":[{"X":0,"Y":0},{"X":1,"Y":0}],
            "CheckDestroyPosition":[0,100,1],"Blocks":[{"PositionData":{"X":0,"Y":0},"BlockType":5},{"PositionData":{"X":1,"Y":0},"BlockType":101}]},null],
            "ChessBoardArr":[{{string.Join(',', Enumerable.Repeat(row, 8))}}]}
            """);
        host.Store.Set("GameData_PlayerData", """{"PutBlockCount":7,"MultLineClear":{"2":3},"RoundCount":12,"GuideLevel":200}""");
        host.Store.Set("GameData_ScoreData", """{"CurScore":345,"BestScore":2000,"HistoryBestScore":1900}""");
        host.Store.Set("GameData_DramaData", """{"DramaId":12301,"WeaponInScoreTotal":{"10040400":2}}""");
        host.Store.Set("GameScoreManagerCommon_StreakScoreRuleKey", """{"SequenceStep":2,"ComboLeftStep":1}""");

        // Init reads the store of the current host, so the records have to be in it before.
        var data = new GameData();
        data.Init();
        Assert.Equal(32, data.GetBoardBlockNum());
        Assert.Equal([0, 3, 0], data.GetBottomIds());
        Assert.Equal(BlockIds.Star, data.GetBottomBlocks()[1]!.Blocks[1].BlockId);
        Assert.Equal((345, 2000, 1900), (data.ScoreData.CurScore, data.ScoreData.BestScore, data.GetHisBestScore()));
        // The 6 comes from MultLineClear: two lines at once, three times.
        Assert.Equal((7, 12, 6, true), (data.GetCurPutCount(), data.GetRoundCount(), data.PlayerData.GetComboLineCount(), data.PlayerData.IsGuidanceComplete()));
        // KeyOf has to arrive at the saved key 10040400 from 400 and 1004. Another way of forming
        // keys would lose the counts of saved games.
        Assert.Equal((12301, 2), (data.GetDramaId(), data.DramaData.WeaponInScoreTotal[DramaData.KeyOf(400, 1004)]));
        Assert.Equal((2, 1), (data.GetStreakNum(), data.GetStreakLeft()));
    }

    [Theory]
    [InlineData("\"ShapeId\":4", "\"ShapeId\":7")]
    [InlineData("\"ShapeId\":4", "\"ShapeId\":99")]
    [InlineData("\"Blocks\":[", "\"Blocks\":[],\"Nothing\":[")]
    [InlineData("\"Blocks\":[", "\"Blocks\":null,\"Nothing\":[")]
    [InlineData("\"BlockType\":", "\"BlockType\":5")]
    [InlineData("\"CurBottomBlocks\":[", "\"CurBottomBlocks\":[null,")]
    [InlineData("\"ChessBoardArr\":[[1,", "\"ChessBoardArr\":[[55,")]
    [InlineData("\"ChessBoardArr\":[[1,", "\"ChessBoardArr\":[[1,1,", 4)] // only the board is no board, so the tray stays
    public void A_damaged_save_gives_an_empty_board(string sound, string damaged, int group = 0)
    {
        const string key = "GameData_GameBaseData";
        using var game = new ClassicGame();
        // The lone block lies at x 0, y 0, the first cell of ChessBoardArr. That is the 1 that the
        // cases above look for.
        game.Set("......../......../......../......../......../......../......../#", 4, 0, 0);
        game.Data.SaveData();
        var store = Host.Current.Store;
        Assert.Contains(sound, store.Get(key, ""));
        store.Set(key, store.Get(key, "").Replace(sound, damaged));

        // A second GameData reads the damaged record from the same store. The running game keeps
        // its own data in memory and is not asked.
        var data = new GameData();
        data.Init();
        Assert.True(data.BasicData.ChessIsEmpty());
        // Damage to a group or a cell value costs both board and tray. Only a row of the wrong
        // length leaves the tray, here shape 4, in place.
        Assert.Equal([group, 0, 0], data.GetBottomIds());
    }

    /// <summary>
    /// The folder is both where the game is read from and where it goes on saving. The seed is left
    /// at its default.
    /// </summary>
    private static HeadlessGame Start(GameMode mode, string saved) => mode == GameMode.Journey ? new JourneyGame("score", "0,100", saved) : new ClassicGame(saved);

    /// <summary>
    /// Writes the parts that must survive as JSON, so that two games are compared by value. A new
    /// field that has to outlast a restart is covered only if it is in one of these parts. The
    /// first arm names object[] because the bracketed lists in the others have no type of their
    /// own.
    /// </summary>
    private static string Describe(HeadlessGame game) => RecordJson.Write(game switch
    {
        ClassicGame { Data: var data } => new object[] { data.BasicData, data.ScoreData, data.GetStreakNum(), data.PlayerData.RoundReviveBlockPlacedList },
        JourneyGame { Data: var data } => [data.BasicData, data.JLevelData, data.JScoreBuffData, data.JStrategyData.ReviveCountRound],
        _ => [],
    });
}
