/*
 * Drives LevelSystem and the managers around it over a temporary asset folder, a clock moved by
 * hand and settings written by the tests. The constructor writes two series, a with two levels and
 * b with three, before the host is made. A test then moves on, rewrites files and calls Refresh,
 * or lets days pass, and compares Place. The progress that Place reads lies in GlobalPlayerData
 * and JGameData, so a new LevelSystem on the same data takes it up again.
 */
using Lumaret.Core;
using Lumaret.Features;
using Lumaret.Journey;
using Lumaret.Network;
using Lumaret.Platform;

namespace Lumaret.Tests.Journey;

/// <summary>The way through the series, with files that come, change and break.</summary>
public sealed class LevelSystemTests : IDisposable
{
    private const string Config = "RazazorArov/Remote/Config/", Series = Config + "JourneyLevelData/LevelPara/JourneyPara.json";

    private readonly TemporaryFolder folder = new();
    private readonly ManualClock clock = new(new DateTimeOffset(2026, 1, 1, 12, 0, 0, TimeSpan.Zero));
    private readonly HeadlessHost host;
    private readonly JGameData data;
    private readonly LevelSystem levels;

    /// <summary>
    /// Block 110 is the only one in the table, so a goal such as 110,1 can be reached and 999,1
    /// cannot.
    /// </summary>
    public LevelSystemTests()
    {
        folder.Write("config/remote.json", "{}");
        folder.Write(Config + "Block/JourneyBlockResource.json", """{"Blocks": [{"Id": 110, "HP": 1, "TargetId": 110}]}""");
        WriteLevels("a", 2);
        WriteLevels("b", 3);
        WriteSeries("a", "b");
        host = new HeadlessHost(new HostSetup { AssetFolder = folder.Path, Clock = clock });
        JLevelManager.Instance.Init();
        levels = new LevelSystem(data = new JGameData());
    }

    private static GlobalPlayerDataClass Player => GlobalPlayerData.LTData;

    /// <summary>
    /// Reads as series, level id within it, and a count that starts at 0: 1.2 4 is the third level
    /// of the second series, with four levels behind it.
    /// </summary>
    private string Place => $"{Player.CurJourneyLevelParaId}.{data.JLevelData.ConfigLevelId} {data.JLevelData.CurLevel}{(Player.IsJourneyLevelAllPassed ? " over" : "")}";

    /// <summary>
    /// The folder goes last, because the host takes its assets from it.
    /// </summary>
    public void Dispose()
    {
        host.MakeCurrent();
        host.Dispose();
        folder.Dispose();
    }

    [Fact]
    public void Level_follows_level_through_all_series_and_on_when_there_is_another()
    {
        levels.FirstOpenJourney();
        var places = new List<string>();
        while (levels.GetLevel() != null)
        {
            places.Add(Place);
            levels.MoveOn();
        }
        Assert.Equal(["0.0 0", "0.1 1", "1.0 2", "1.1 3", "1.2 4"], places);
        Assert.Equal("2.0 5 over", Place);

        // The player already waits at series 2, the id that c gets as the third name. Once it has
        // come, the mark that all is over must go, while the count stays at 5.
        WriteLevels("c", 1);
        WriteSeries("a", "b", "c");
        Refresh();
        Assert.Equal(1, levels.GetLevel()?.LevelInit.Count);
        Assert.Equal("2.0 5", Place);
    }

    /// <summary>Else a broken download would end the journey of those who are in the middle of it.</summary>
    [Theory]
    [InlineData("", "a", false)]
    [InlineData("no JSON", "a", false)]
    [InlineData("{}", "a", false)]
    [InlineData("""{"Series": [null]}""", "a", true)]
    [InlineData("""{"Series": [{"JourneyId": 1, "LevelConfig": "a"}]}""", "a", true)]
    [InlineData("""{"Series": [{"JourneyId": 0, "LevelConfig": "a"}]}""", "z", true)]
    [InlineData("""{"Series": [{"JourneyId": 0, "LevelConfig": "a"}]}""", "a", false)]
    public void The_journey_is_over_only_when_there_are_no_more_levels(string series, string levelFile, bool isOver)
    {
        // The first three texts give no list at all, which does not end the journey. A list that
        // can be read but lacks series 0 ends it, and so does a missing level file; a level file
        // that is there but holds no usable level id does not.
        folder.Write(Series, series);
        File.Delete(Path.Combine(folder.Path, LevelFile("a")));
        folder.Write(LevelFile(levelFile), "{\"Levels\": [{\"LevelId\": \"x\"}]}");
        Refresh();
        Assert.Null(levels.GetLevel());
        Assert.Equal(isOver, Player.IsJourneyLevelAllPassed);
    }

    /// <summary>It costs itself, not its series. Where the table of blocks is missing, all levels only seem to be bad.</summary>
    [Theory]
    [InlineData("""{"LevelId": 0.5}""", true, "0.1 1")]
    [InlineData("""{"LevelId": 0, "LevelType": "tovrin", "LevelGoal": "999,1"}""", true, "0.1 1")]
    [InlineData("""{"LevelId": 0, "LevelType": "tovrin", "LevelGoal": "110,1"}""", false, "0.0 0")]
    public void The_journey_goes_on_behind_a_bad_level(string level, bool hasTable, string expected)
    {
        // Without the table even 110,1 seems out of reach. The place must then stay at 0.0, or one
        // broken file would carry the player past good levels.
        if (!hasTable)
            folder.Write(Config + "Block/JourneyBlockResource.json", "{ half a fi");
        folder.Write(LevelFile("a"), $$"""{"Levels": [{{level}}, {"LevelId": 1, "LevelType": "tovrin", "LevelGoal": "110,1"}]}""");
        levels.FirstOpenJourney();
        Assert.Equal(hasTable, levels.GetLevel() != null);
        Assert.Equal(expected, Place);
    }

    [Fact]
    public void An_event_lasts_some_days_and_its_end_begins_the_next_series_once()
    {
        // A series lasts three days: 2.9 days leave it running, 0.2 more end it. The end moves the
        // player to the next series and sets the count to 0.
        host.Single<RemoteConfiguration>().Set(NavrelTopic.BLOCK_JOURNEY_STRATEGY, "journey_mode", """{"mode": "event", "event_day_period": 3}""");
        levels.FirstOpenJourney();
        levels.MoveOn();
        Assert.Equal((false, "0.1 1"), Check(days: 2.9));
        Assert.Equal((true, "1.0 0"), Check(days: 0.2));
        Assert.Equal((false, "1.0 0"), Check(days: 0));
        Assert.Equal((true, "2.0 0 over"), Check(days: 9));
        Assert.Equal((false, "2.0 0 over"), Check(days: 9)); // waits for the series that is still to come

        // These nine days pass before series 2 exists and must not be taken off its three.
        clock.Advance(TimeSpan.FromDays(9));
        WriteLevels("c", 1);
        WriteSeries("a", "b", "c");
        Refresh();
        Assert.Equal((false, "2.0 0"), Check(days: 2.9)); // which has its whole time
        Assert.Equal((true, "3.0 0 over"), Check(days: 0.2));

        (bool, string) Check(double days)
        {
            clock.Advance(TimeSpan.FromDays(days));
            // The tuple is built from left to right, so Place is read after the check has moved
            // the player on.
            return (levels.CheckIsEventTimeOut(), Place);
        }
    }

    /// <summary>
    /// The five levels won before the event must not count in it: its first level has to be number
    /// 1 of 4, not 6.
    /// </summary>
    [Fact]
    public void The_levels_of_an_event_count_from_1_also_when_it_begins_after_the_last_level()
    {
        var journey = Begin();
        journey.Levels.FirstOpenJourney();
        while (journey.Levels.GetLevel() != null)
            journey.Levels.MoveOn();
        host.Single<RemoteConfiguration>().Set(NavrelTopic.BLOCK_JOURNEY_STRATEGY, "journey_mode", """{"mode": "event", "event_day_period": 3}""");
        // The mode was set after the journey had begun, so it is read anew here; the other event
        // tests set it before they open the journey.
        host.Single<SettingRefresh>().ReadForNextRound();
        clock.Advance(TimeSpan.FromDays(8));
        Assert.False(JourneyManager.Instance.CheckChangeJourneyLevelConfig()); // its series is still to come

        WriteLevels("c", 4);
        WriteSeries("a", "b", "c");
        Refresh();
        host.Step();
        Begin(); // in the next run, too
        JourneyManager.Instance.GetCurLevelProgress(out int level, out int count);
        Assert.Equal((1, 1, 4), (JourneyManager.Instance.GetCurLevelNameId(), level, count));

        static RazazorArov Begin()
        {
            var journey = new RazazorArov();
            journey.Init();
            JourneyManager.Instance.InitJourneyData(journey);
            return journey;
        }
    }

    /// <summary>Else a fast player would have less time for it than others.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)] // newer files have fewer levels than he has won
    public void The_series_after_one_that_was_won_early_has_its_whole_time(bool isCutShort)
    {
        // The player wins series 0 after two of its three days. If the time still ran from the
        // start, 2.9 more days would make 4.9 and end series 1 too early; counted from the win, it
        // ends only with the 0.2 after them.
        host.Single<RemoteConfiguration>().Set(NavrelTopic.BLOCK_JOURNEY_STRATEGY, "journey_mode", """{"mode": "event", "event_day_period": 3}""");
        levels.FirstOpenJourney();
        clock.Advance(TimeSpan.FromDays(2));
        levels.MoveOn();
        if (isCutShort)
        {
            WriteLevels("a", 1);
            Refresh();
            // Called for its effect: the player stands at level 1 of a series that now has only
            // level 0, and is moved to the next series.
            levels.GetLevel();
        }
        else
            levels.MoveOn();
        clock.Advance(TimeSpan.FromDays(2.9));
        Assert.Equal((false, "1.0 0"), (levels.CheckIsEventTimeOut(), Place));
        clock.Advance(TimeSpan.FromDays(0.2));
        Assert.Equal((true, "2.0 0 over"), (levels.CheckIsEventTimeOut(), Place));
    }

    [Fact]
    public void A_level_that_is_gone_or_changed_does_not_hold_the_player_up()
    {
        levels.FirstOpenJourney();
        levels.MoveOn();
        var begun = levels.GetLevel();
        WriteLevels("a", 1);
        Refresh();
        // The LevelSystem that handed the level out lets it be played to its end, while a new one
        // on the same data, as after a restart, no longer accepts it.
        Assert.True(levels.IsStillTheSame(begun)); // in the middle of it
        Assert.False(new LevelSystem(data).IsStillTheSame(begun));
        Assert.NotNull(levels.GetLevel());
        Assert.Equal("1.0 1", Place);
    }

    [Theory]
    [InlineData("false", 0, 0, "closed")]
    [InlineData("true", 0, 0, "after 1")]   // the first round
    [InlineData("true", 3, -1, "after 3")]  // whatever the score
    [InlineData("true", 0, 300, "after 3")] // the first round with 300 points
    [InlineData("true", -1, 0, "at once")]
    public void The_journey_opens_after_the_tutorial_or_a_classic_round(string isOn, int round, int bestScore, string expected)
    {
        host.Single<RemoteConfiguration>().Set(NavrelTopic.BLOCK_JOURNEY_STRATEGY, "switch", isOn);
        host.Single<RemoteConfiguration>().Set(NavrelTopic.BLOCK_JOURNEY_STRATEGY, "unlock_strategy", $$$"""{"unlock_condition": {"round": {{{round}}}, "best_score": {{{bestScore}}}}}""");
        JourneyNVManager.Instance.RefreshNv();
        var classic = new GameData();
        JourneyManager.Instance.SetGameData(classic);
        JourneyManager.Instance.InitJourneyData(new RazazorArov());

        JourneyManager.Instance.GuidanceComplete();
        string opened = Player.IsJourneyOpen ? "at once" : "closed";
        // Rounds 1 to 4 bring best scores of 100 to 400, and the loop stops at the round that
        // opens the journey. With a best_score of 300 that is the third; a round of -1 opens it as
        // soon as the guidance is complete.
        for (int rounds = 1; rounds < 5 && !Player.IsJourneyOpen; rounds++)
        {
            (classic.PlayerData.RoundCount, classic.ScoreData.BestScore) = (rounds, 100 * rounds);
            ((IRoundCompanion)JourneyManager.Instance).OnRoundOver(isWon: false);
            opened = Player.IsJourneyOpen ? $"after {rounds}" : "closed";
        }
        Assert.Equal((expected, expected.StartsWith("after")), (opened, Player.IsJourneyFirstOpen));
        Assert.Equal(expected != "closed", JLevelManager.Instance.GetJourneyLevelCount() > 0);
    }

    /// <summary>
    /// With an empty text, endings 5 and 9 are hard and 9 becomes super hard later: 49 is hard, 59
    /// super hard. In the second rule super hard begins at 30, before hard at 40, and both endings
    /// are super hard, as 35 and 45 show. An empty object marks neither 45 nor 59.
    /// </summary>
    [Theory]
    [InlineData("", "40- 45H 49H 55H 56- 59S 60- 65H 69S")]
    [InlineData("""{"hard_start_show_level_id": 40, "super_hard_start_show_level_id": 30, "hard_show_level_id_end_with": [5], "super_hard_show_level_id_end_with": [9]}""", "29- 35S 39S 45S 49S")]
    [InlineData("{}", "45- 59-")]
    public void Hard_levels_are_known_by_their_last_digit(string rule, string labels)
    {
        var settings = host.Single<RemoteConfiguration>();
        settings.Set(NavrelTopic.HARD_LEVEL_SIGN_STRATEGY_TOPIC, "show_strategy", rule);
        Assert.Equal(JourneyHardLevelType.Normal, JourneyHardLevelManager.Instance.GetLevelType(45)); // while it is switched off
        settings.Set(NavrelTopic.HARD_LEVEL_SIGN_STRATEGY_TOPIC, "switch", "true");
        // A label is a level number and a sign whose place in -HS is the value of the type: 45H is
        // level 45 with type 1.
        foreach (string label in labels.Split(' '))
            Assert.Equal(label, label[..^1] + "-HS"[(int)JourneyHardLevelManager.Instance.GetLevelType(int.Parse(label[..^1]))]);
    }

    /// <summary>Lists that a level lacks made it fail at its first tray.</summary>
    [Theory]
    [InlineData("""{"tovrin_rate": [3, 3]}""", "10 10;1 1;0 0", "30 10;1 1;0 0", "10 30;1 1;0 0")]
    [InlineData("""{"tovrin_rate": [3, 3], "tovrin_extra_given_num": [{"tovrin_type_num": 2, "extra_give_num": [4, 5]}]}""", ";;", ";;")]
    [InlineData("""{"tovrin_frequency": [1, 2, 3, 4]}""", "10 10;1 1;0 0", "10 10;1 2 3 4;0 0")]
    [InlineData("""{"tovrin_extra_given_num": [{"tovrin_type_num": 3, "extra_give_num": [1, 2]}, {"tovrin_type_num": 2, "extra_give_num": [4, 5]}]}""", "10 10;1 1;0 0", "10 10;1 1;4 4")]
    [InlineData("""{"tovrin_extra_given_num": [{"tovrin_type_num": 1, "extra_give_num": [4, 5]}, {"tovrin_type_num": 3, "extra_give_num": [1, 2]}]}""", "10 10;1 1;0 0", "10 10;1 1;1 1")]
    public void An_experiment_changes_the_gems_of_trays(string settings, string lists, params string[] expected)
    {
        // The three lists are rate, frequency and limit; two semicolons alone leave them all
        // empty.
        int[][] parts = [.. lists.Split(';').Select(static list => list.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(int.Parse).ToArray())];
        var level = new DRLevelData { LevelType = "tovrin", LevelGoal = "110,4;111,4", TovrinRate = parts[0], TovrinFrequency = [.. parts[1].Select(static n => (float)n)], TovrinLimit = parts[2] };
        // The level asks for two kinds of gems, so both must be in the table for its goals to be
        // within reach.
        folder.Write(Config + "Block/JourneyBlockResource.json", """{"Blocks": [{"Id": 110, "TargetId": 110}, {"Id": 111, "TargetId": 111}]}""");
        folder.Write(LevelFile("a"), $$"""{"Levels": [{{RecordJson.Write(level)}}]}""");
        host.Single<RemoteConfiguration>().Set(NavrelTopic.JOURNEY_LV_DIFFICULTY, "tovrin_show_strategy", settings);
        Refresh();
        // A rate of 3 multiplies just one of the two entries, 10 10 to 30 10 or 10 30, and either
        // may come, so several looks are taken. The extra numbers go by the count of kinds: the
        // entry for 2 gives 4 4, and where there is none for 2, the one for 3 gives 1 1.
        for (int i = 0; i < 9; i++)
            Assert.Contains(levels.GetLevel() is { } now ? $"{string.Join(' ', now.TovrinRate)};{string.Join(' ', now.TovrinFrequency)};{string.Join(' ', now.TovrinLimit)}" : "", expected);
    }

    private static string LevelFile(string name) => $"{Config}JourneyLevelData/Level/{name}.json";

    /// <summary>Newer files have come.</summary>
    private void Refresh()
    {
        // The host has to see the rewritten folder before the event is fired, since listeners
        // handle it within FireNow.
        host.Assets.Newest = new AssetFiles(folder.Path);
        GameEntry.Event.FireNow(this, RefreshJourneyDataEvent.Create());
    }

    /// <summary>
    /// The position of a name becomes the id of its series: a is 0, b is 1, c is 2.
    /// </summary>
    private void WriteSeries(params string[] names) =>
        WriteRows(Series, names.Select(static (name, id) => new DRJourneyLevelPara(id, name)));

    /// <summary>
    /// The single first block tells levels apart: 11000 plus id is block 110 at (0, id).
    /// </summary>
    private void WriteLevels(string name, int count) =>
        WriteRows(LevelFile(name), Enumerable.Range(0, count).Select(static id => new DRLevelData { LevelId = id, LevelType = "tovrin", LevelGoal = "110,1", LevelInit = [11000 + id] }));

    private void WriteRows<T>(string file, IEnumerable<T> rows) => folder.Write(file, $$"""{"Rows": {{RecordJson.Write(rows.ToList())}}}""");
}
