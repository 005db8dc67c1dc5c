/*
 * Checks what the game reports about journey levels by playing short scenes and reading the
 * records from the host's ReportLog. The log must be told to keep reports before anything happens,
 * and this holds for each host on its own. Stick brings a level to its end by one placement, and
 * the score given to it decides between loss and win. Records then filters the kept reports by
 * name and gives their fields in the order in which they were made.
 */
using Lumaret.Core;
using Lumaret.Features;
using Lumaret.Journey;
using Lumaret.Platform;
using Lumaret.Tests.Generation.Weapons;

namespace Lumaret.Tests.Journey;

public sealed class JourneyReportTests : IDisposable
{
    /// <summary>
    /// The gap is the last cell of the lowest row, which the tests address as 7, 0.
    /// </summary>
    private const string AlmostARow = "......../......../......../......../......../......../......../#######.";

    private readonly JourneyGame game = new("score", "0,300");

    public JourneyReportTests() => Host.Current.Single<ReportLog>().IsKept = true;

    public void Dispose() => game.Dispose();

    [Fact]
    public void A_level_is_lost_given_up_and_won_in_three_attempts_with_the_board_as_it_was()
    {
        Stick(score: 0);
        game.Fire(StartNewGameEvent.Create());
        game.Run(0.1f);
        // Fills the gap for a few points, 3 percent of 300, so the attempt that is given up has
        // some progress to report.
        game.Set(AlmostARow, 0, 0, 1);
        game.Drop(2, 7, 0);
        game.Fire(GameReplayEvent.Create());
        game.Run(0.1f);
        // Ten points are missing, fewer than the cleared lines bring: in the first attempt they
        // made 7 percent of 300, some 21 points.
        Stick(score: 290);

        var told = Records("JourneyLevelLose", "JourneyLevelRestart", "JourneyLevelWin");
        Assert.Equal([1, 2, 3], told.Select(static fields => fields["PlayTimes"]));
        // Giving up counts as a failure like losing does, and the win leaves the number as it is.
        Assert.Equal([1, 2, 2], told.Select(static fields => fields["JourneyTotalFailure"]));
        Assert.Equal([0, 0, 1], told.Select(static fields => fields["real_win_streak_num"]));
        // A record without progress is read as 100 here, so the win may leave the field out.
        Assert.Equal([7, 3, 100], told.Select(fields => fields.GetValueOrDefault("JourneyProgress", 100)));
        Assert.Equal("die", told[2]["end_game_condition"]);
        Assert.All([told[0], told[2]], static fields => Assert.NotEqual("0", fields["chessData"]));
        Assert.Equal("0", told[1]["chessData"]);
        Assert.Equal((1, 0), (EsCustomBaseDataManager.CustomData.JourneyTotalPass, JourneyReportDataManager.Instance.JReportData.RoundPlayCount));
    }

    [Fact]
    public void Clears_and_what_they_bring_for_the_goals_are_counted_by_placement()
    {
        using var level = new JourneyGame("apple", "121,9", null, 12100, 10, 20, 30, 40, 50, 60); // the row lacks one cell
        // The new game has a host and a log of its own, to which the setting from the constructor
        // doesn't reach.
        Host.Current.Single<ReportLog>().IsKept = true;
        level.Set("......../......../......../......../......../......../......../........", 1, 1, 1);
        level.Drop(0, 3, 3);
        level.Set(AlmostARow, 0, 1, 1);
        // Set draws the whole board, so the goal block must be put in afterwards. It lies in the
        // row that the next drop completes.
        level.Data.GetChessBoard()[0, 0] = 121;
        level.Drop(1, 7, 0);
        level.Drop(2, 2, 2);
        level.Fire(GameReplayEvent.Create());
        var fields = Assert.Single(Records("JourneyLevelRestart"));
        // Three placements, of which the second is the first to clear a line and the first to
        // collect. Each used shape 1, hence "1,1,1".
        Assert.Equal((3, 2, 2, 1, "1,1,1"), ((int)fields["StepNum"], (int)fields["FirstEliminateBlock"], (int)fields["FirstCollectBlock"], (int)fields["EliminateWithGoalNumber"], (string)fields["BlockSequence"]));
        // One entry for the one clear, with the single goal block it took.
        Assert.Equal([1], Assert.IsType<int[]>(fields["Eliminate_Goal_Sequence"]));
        Assert.Equal(3, Assert.IsType<float[]>(fields["Complexity"]).Length);
    }

    [Fact]
    public void Offers_to_save_a_level_are_counted_over_its_attempts_and_no_streak_is_told()
    {
        for (int attempt = 0; attempt < 2; attempt++)
        {
            JourneyReportDataManager.Instance.JReportData.Attempt.Placements = [.. Enumerable.Repeat(new JPlacement(1, 0, 0, 0, false), 3)];
            Stick(score: 200);
            game.Data.JScoreBuffData.Reset();
            ReviveReports.Instance.ReportRevivePageShow();
            game.Fire(SecondChanceRewardedEvent.Create());
            game.Fire(GameReplayEvent.Create());
            game.Run(0.1f);
        }
        // The second attempt says 2, so the number of offers must outlast the replay between them.
        Assert.Equal([(1, 0), (2, 0)], Records("RevivePageShow").Select(static fields => ((int)fields["RoundShowNum"], (int)fields["StreakNum"])));
    }

    /// <summary>Clears two lines, after which nothing fits.</summary>
    private void Stick(int score)
    {
        game.Set(Boards.NearlyFull, 1, 13, 13);
        // Set before the drop, which adds its points and ends the level: from 0 it is lost, from
        // 290 it is won.
        game.Data.JLevelData.Score = score;
        game.Drop(0, 7, 7);
    }

    private static Dictionary<string, object>[] Records(params string[] names) =>
    [
        .. Host.Current.Single<ReportLog>().Take().Where(report => report.Kind == ReportKind.Record && names.Contains(report.Name))
            .Select(static report => Assert.IsType<Dictionary<string, object>>(report.Value)),
    ];
}
