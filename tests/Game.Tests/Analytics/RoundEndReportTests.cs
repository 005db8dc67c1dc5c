using Lumaret.Analytics;
using Lumaret.Core;
using Lumaret.Features;
using Lumaret.Journey;
using Lumaret.Platform;
using Lumaret.Tests.Core;
using Lumaret.Tests.Generation.Weapons;
using Lumaret.Tests.Journey;

namespace Lumaret.Tests.Analytics;

/// <summary>
/// All that is told at the end of a round, as the files in <c>RoundEnds</c> have it. Those who read the reports know them by
/// these names and numbers, so nothing there changes by the way.
/// </summary>
public sealed class RoundEndReportTests
{
    [Fact]
    public void The_end_of_a_classic_round_is_told_as_ever()
    {
        using var game = new ClassicGame();
        SetExperiments();
        var weapons = WeaponReports.Instance;
        weapons.ResetDataOnGameOver(); // the first tray was the script's choice
        weapons.RecodeChapterEnter(100001, score: 120, genBlockCount: 4);
        weapons.RecodeStateEnter(100001, stateId: 2);
        foreach (int weapon in new[] { 400, 400, 991 })
            weapons.OnWeaponTrigger(weapon, isSuccess: weapon == 400);
        weapons.RecodeWeaponResult(new() { WeaponId = 400, WeaponSuccess = true }, isSecondChance: false);

        var (data, player, drama) = (game.Data, game.Data.PlayerData, game.Data.DramaData);
        foreach (object record in new object[] { player, data.ScoreData, drama, data.BoardData })
            Fill(record);
        (player.GuideLevel, player.RoundCount, player.CurRoundIsSecondChange) = (PlayerData.MaxGuideLevel, 5, true);
        (player.MultLineClear, player.RefreshBlockPreference) = (new() { [2] = 12, [3] = 13, [4] = 14, [5] = 15, [6] = 16 }, [7, 8, 9]);
        (player.RoundComplexityList, player.RoundScoreList, player.RoundReviveBlockPlacedList) = ([1.5f, 2], [30, 40], [6, 7]);
        (drama.StrategyIdCount, drama.RandomRescueComplexity) = (new() { [400] = 3, [991] = 2 }, [1, 2]);
        (drama.WeaponSuccess, drama.WeaponTimeOut) = (true, false);
        AFFlag.Instance.TakeFirst("LtRound1FirstClearLines"); // such a player has cleared lines before
        CollectionManager.Instance.CollectionData.CollectSwitch = true;
        HammerCoinManager.Instance.AddClassicCollectCount(4);
        BoosterESData.Instance.GetBooster(BoosterType.Rotate, 3);
        BoosterESData.Instance.UseBooster(BoosterType.Rotate);
        game.Set(Boards.NearlyFull, 1, 13, 13);
        Check(game, "classic");
    }

    [Theory]
    [InlineData("won", 290)]
    [InlineData("lost", 60)]
    [InlineData("given up", 60)]
    public void The_end_of_a_level_is_told_as_ever(string how, int score)
    {
        using var folder = new TemporaryFolder();
        using (var begun = new JourneyGame("score", "0,300", folder.Path))
        {
            var (data, report) = (begun.Data, JourneyReportDataManager.Instance.JReportData);
            foreach (object record in new object[] { data.JPlayerData, data.JStrategyData, report, report.Attempt })
                Fill(record);
            (data.JLevelData.CurLevel, data.JLevelData.Score) = (4, score);
            data.JPlayerData.JourneyLevelTotalPass = 0; // no ads for such a player
            report.Attempt.Placements = [new(9, 2, 3, 10, false), new(13, 3, 0, 20, false)];
            report.Attempt.DealtShapes = [.. Enumerable.Range(1, Shapes.Count)];
            (report.Attempt.Modules, report.Attempt.ModuleProgress) = (["first", "second"], [0, 30]);
            begun.Set(Boards.NearlyFull, 1, 13, 13);
            data.SaveData();
            JourneyReportDataManager.Instance.SaveReportData();

            var weapons = new JourneyWeaponReports("");
            weapons.ReportRoundOverWeaponData(isGameWin: false, isReplayGame: false, 0, data); // the first tray was the script's choice
            weapons.RecordWeaponOnGenBlock(400, isSuccess: true, isTimeOut: false, 150);
            weapons.RecordWeaponOnGenBlock(991, isSuccess: false, isTimeOut: true, 250);
        }
        using var game = new JourneyGame("score", "0,300", folder.Path);
        SetExperiments();
        Check(game, how);
    }

    private static void Check(HeadlessGame game, string how)
    {
        var log = Host.Current.Single<ReportLog>();
        log.IsKept = true;
        if (how == "given up")
            game.Fire(GameReplayEvent.Create());
        else
            game.Drop(0, 7, 7); // clears a row and a column, and no square fits
        var told = log.Take().TakeWhile(static report => report.Name != "JourneyLevelStart").SelectMany(Describe); // the next attempt
        Assert.Equal(File.ReadAllLines(Path.Combine(AppContext.BaseDirectory, "Analytics", "RoundEnds", how + ".txt")), told);
    }

    /// <summary>A line for each field of a record. Their order says nothing to anybody.</summary>
    private static IEnumerable<string> Describe(Report report) => report.Value is Dictionary<string, object> fields
        ? [$"{report.Kind} {report.Name}", .. fields.Select(static field => $"  {field.Key} {RecordJson.Write(field.Value)}").Order(StringComparer.Ordinal)]
        : [$"{report.Kind} {report.Name} {report.Value}".TrimEnd()];

    /// <summary>Gives each member a value that follows from its name, so that none can be told in the place of another.</summary>
    private static void Fill(object record)
    {
        foreach (var member in record.GetType().GetProperties().Where(static member => member.CanWrite))
        {
            int number = member.Name.Aggregate(0, static (sum, letter) => (sum * 31 + letter) % 9973);
            if (member.PropertyType == typeof(int))
                member.SetValue(record, number);
            if (member.PropertyType == typeof(float))
                member.SetValue(record, number + 0.5f);
            if (member.PropertyType == typeof(string))
                member.SetValue(record, member.Name);
        }
    }

    /// <summary>Another number for each experiment, no revive, and as many boosters whatever the shipped settings give.</summary>
    private static void SetExperiments()
    {
        var settings = Host.Current.Single<RemoteConfiguration>();
        settings.Set(NavrelTopic.BlockBooster, "booster_case_id", """{"booster_case_id": 11}""");
        settings.Set(NavrelTopic.BlockWeightTopic, "weight_case_id", """{"weight_case_id": 12}""");
        settings.Set(NavrelTopic.GameReviveTopic, "revive_case_id", """{"revive_case_id": 13}""");
        settings.Set(NavrelTopic.PROTECTION_STRATEGY_TOPIC_ID, "protection_case_id", """{"protection_case_id": 14}""");
        settings.Set(NavrelTopic.DIFFICULTY_DRAMA_TOPIC_ID, "case_id", """{"navrel_id": 15}""");
        settings.Set(NavrelTopic.GameReviveTopic, "revive_switch", """{"ClassicSwitch": 0, "JourneySwitch": 0}""");
        Host.Current.Single<SettingRefresh>().ReadAll();
        BoosterModuleManager.Instance.Rotate.count = 2;
    }
}
