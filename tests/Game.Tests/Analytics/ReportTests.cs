/*
 * Checks the numbers in the reports on a round, a level and a first clear. The tests write a
 * player's counts straight into a `GameData`, hand it to a reporting class and read the outcome
 * from the `ReportLog`. Reading empties the log, so each test makes all its reports first and
 * takes them once. A round must have at least one placement, or its end is not told at all.
 */
using Lumaret.Analytics;
using Lumaret.Core;
using Lumaret.Platform;

namespace Lumaret.Tests.Analytics;

public sealed class ReportTests : IDisposable
{
    private readonly HeadlessHost host = TestHost.Create();
    private readonly GameData game = new();

    /// <summary>
    /// Must come before the first report, for the tests read everything back from the log.
    /// </summary>
    public ReportTests() => host.Single<ReportLog>().IsKept = true;

    private static MomentReports Reporter => MomentReports.Instance;

    public void Dispose() => host.Dispose();

    [Fact]
    public void A_round_without_a_placement_is_not_told()
    {
        Reporter.roundOverData(game);
        Assert.Empty(host.Single<ReportLog>().Take());
    }

    /// <summary>
    /// 19 placements less the 7 before the revive make 12. Without a revive the answer is -1,
    /// whatever the stored count says.
    /// </summary>
    [Theory]
    [InlineData(19, true, 7, 12)] // revived after the seventh placement
    [InlineData(19, false, 7, -1)]
    public void Placements_after_a_revive_are_counted(int placed, bool isRevived, int atRevive, int expected)
    {
        var player = game.PlayerData;
        (player.PutBlockCount, player.CurRoundIsSecondChange, player.CurSecondChangeBlockPutCount) = (placed, isRevived, atRevive);
        Reporter.roundOverData(game);
        Assert.Equal(expected, Fields("RoundOver")["review_extra_place"]);
    }

    [Fact]
    public void Each_number_of_a_round_is_told_by_itself_and_each_weapon_that_counts()
    {
        // The counts agree with each other: 3 single lines and 2 double clears make 7 lines. The
        // rate expected below is therefore 4 of 7, rounded to 0.57.
        var player = game.PlayerData;
        (player.PutBlockCount, player.ClearLineCount, player.MultLineClear) = (9, 7, new() { [1] = 3, [2] = 2 });
        foreach (int weapon in new[] { 400, 401, 400 })
            WeaponReports.Instance.OnWeaponTrigger(weapon, isSuccess: true);
        Reporter.roundOverData(game, usedBoosters: 3);
        var reports = host.Single<ReportLog>().Take();
        var strategies = Assert.IsType<Dictionary<string, object>>(reports.Single(static r => r.Name == "RoundOverStrategy").Value);
        Assert.Equal((2, 1), (strategies["Case400SuccessCount"], strategies["Case401SuccessCount"]));
        var told = reports.Where(static r => r.Kind == ReportKind.AppEvent).Select(static r => (r.Name, r.Value)).ToList();
        // 43 numbers of the round, and after them the one for weapon 400, which succeeded twice.
        Assert.Equal((43 + 1, ("case400count", 2.0)), (told.Count, told[^1]));
        foreach (var expected in new[] { ("booster_usage_count", 3.0), ("combo2", 2.0), ("combo3", 0.0), ("combo_line_rate", 0.57) })
            Assert.Contains(expected, told);
        // The end of the round has emptied the counts, so the next round starts from none.
        Assert.Empty(WeaponReports.Instance.SuccessesInRound);
    }

    [Fact]
    public void A_level_that_is_played_again_is_no_new_one()
    {
        // Only the level before is compared: the second 5 is silent, but the 5 after the 6 is told
        // again, which makes three.
        foreach (int level in new[] { 5, 5, 6, 5 })
            ExperimentReports.Instance.ReportNewLevelStart(level);
        Assert.Equal(3, host.Single<ReportLog>().Take().Count(static r => r.Name == "journey_new_level_start"));
    }

    [Fact]
    public void Clears_count_from_so_many_lines_on_and_nothing_is_divided_by_zero()
    {
        var player = game.PlayerData;
        player.PutBlockCount = 9;
        // 4 + 2 + 1 + 1 clears make the 8 below, and 4 + 4 + 3 + 6 lines the 17.
        player.MultLineClear = new() { [1] = 4, [2] = 2, [3] = 1, [6] = 1 };
        player.ClearLineTime = 8;
        player.ClearLineCount = 17;
        Reporter.roundOverData(game);
        var fields = Fields("RoundOverMot");
        // Each field counts clears of at least so many lines. For 2 that is 2 + 1 + 1 = 4, and the
        // one clear of six lines is also in the fields for 4 and 5.
        Assert.Equal([4, 2, 1, 1, 1], Enumerable.Range(2, 5).Select(lines => fields[$"Combo{lines}Count"]));
        // 4 of the 8 clears took two lines or more.
        Assert.Equal(0.5f, fields["ComboCoverageRate"]);
        Assert.Equal(0.76f, fields["ComboLineRate"]); // 13 of 17 lines
        // No streak was set, and the average is then 0 and not NaN.
        Assert.Equal(0f, fields["StreakNumAvg"]);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(1)] // the first round can go without
    public void The_first_clear_after_the_tutorial_is_told(int roundsBefore)
    {
        game.PlayerData.GuideLevel = PlayerData.MaxGuideLevel;
        game.PlayerData.RoundCount = roundsBefore;
        ProgressReports.Instance.SetGameData(game);
        IRoundCompanion reports = ProgressReports.Instance;
        // Three placements, of which the second is the first to clear a line. The report must name
        // placement 2, and the third, which clears again, must not add another.
        foreach (int[] lines in new int[][] { [], [0], [0] })
        {
            // Counts the placement before the report is made, as the number told includes it.
            game.CountClearedLines(lines.Length, streakNum: 0);
            reports.AfterClearLines(lines);
        }
        Assert.Equal([2], host.Single<ReportLog>().Take().Where(r => r.Name == "FirstGameLineClear").Select(r => (int)Assert.IsType<Dictionary<string, object>>(r.Value)["ClearPlaceBlockCount"]));
    }

    [Fact]
    public void An_unreadable_setting_is_told_as_its_default()
    {
        // Without a placement there would be no record to look into.
        game.PlayerData.PutBlockCount = 1;
        host.Single<RemoteConfiguration>().Set(NavrelTopic.GameReviveTopic, "revive_case_id", "no JSON");
        Reporter.roundOverData(game);
        Assert.Equal(0, Fields("RoundOver")["ReviveStrategy"]);
    }

    /// <summary>
    /// Takes the whole log and drops the rest of it, so it serves for one field or one set of
    /// fields in a test.
    /// </summary>
    private Dictionary<string, object> Fields(string record) =>
        Assert.IsType<Dictionary<string, object>>(host.Single<ReportLog>().Take().First(r => r.Name == record).Value);
}
