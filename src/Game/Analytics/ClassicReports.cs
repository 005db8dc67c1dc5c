/*
 * Follows a classic round through the IRoundCompanion calls and hands each moment to the report
 * class that sends it. BeforeClearLines has to run ahead of AfterClearLines, since the one stores
 * the value that the other subtracts. A replay and a finished round both send the round's data,
 * but only the finished one updates the user properties.
 */
using Lumaret.Core;
using Lumaret.Platform;

namespace Lumaret.Analytics;

/// <summary>Tells how the rounds of the classic game go.</summary>
/// <param name="countStars">Tells how many stars the round has brought.</param>
/// <param name="countBoosters">Tells how many boosters it has used.</param>
public sealed class ClassicReports(GameData game, Func<int> countStars, Func<int> countBoosters) : IRoundCompanion
{
    /// <summary>
    /// The player's LastCombo3Step before the current clear; a step going from 12 to 20 is reported
    /// as an interval of 8.
    /// </summary>
    private int lastCombo3Step;

    private static MomentReports Reports => MomentReports.Instance;

    private PlayerData Player => game.PlayerData;

    void IRoundCompanion.OnNewRound() => EsCustomBaseDataManager.Instance.SetRoundCount(Player.RoundCount);

    void IRoundCompanion.OnReplay() => Reports.roundOverData(game, countStars(), countBoosters());

    void IRoundCompanion.BeforeClearLines(IReadOnlyList<int> lines) => lastCombo3Step = Player.LastCombo3Step;

    void IRoundCompanion.AfterClearLines(IReadOnlyList<int> lines)
    {
        // A move that clears nothing sends nothing, even during a streak.
        if (lines.Count == 0)
            return;
        if (lines.Count >= 3)
            ExperimentReports.Instance.ReportCombo3Interval(Player.LastCombo3Step - lastCombo3Step);
        if (game.IsInStreak())
            Reports.SendContinueClear(game.GetStreakNum());
    }

    void IRoundCompanion.OnScored(int points)
    {
        // Exactly HighScore is enough.
        if (points < GameData.HighScore)
            return;
        Reports.LogHighScoreClear(points, game.GetStreakNum(), Player.CurClearCount);
        MilestoneReports.Instance.Report300ScoreOnceClear();
    }

    void IRoundCompanion.OnGroupRemoved() => MilestoneReports.Instance.AfterPutBlock(Player);

    void IRoundCompanion.OnRoundOver(bool isWon)
    {
        Reports.roundOverData(game, countStars(), countBoosters());
        PlatformBridge.SetCustomUserProperty("classic_round_num", Player.RoundCount);
        PlatformBridge.SetCustomUserPropertyLevel("sum_classic_round", Player.RoundCount);
    }
}
