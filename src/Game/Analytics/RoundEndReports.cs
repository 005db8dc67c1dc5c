/*
 * Sends the records about a finished classic round to the event log and to the other receivers. An
 * instance is made for one round, and Send runs the steps in a fixed order. Most of the records
 * are made of the shared fields plus figures read from the round's player, score and drama data.
 * The weapon records come from WeaponReports, whose round counts are also read by later steps.
 * Those counts are therefore cleared in the very last step, and a step that needs them has to
 * stand before it.
 */
using Lumaret.Core;
using Lumaret.Platform;

namespace Lumaret.Analytics;

/// <summary>What is told about a classic round that has ended. A step that fails does not keep the others from being sent.</summary>
internal sealed class RoundEndReports(GameData gameData, int collectedStars, int usedBoosters)
{
    private static readonly Parameter ReviveCase = new(NavrelTopic.GameReviveTopic, "revive_case_id", """{"revive_case_id": 0}""");

    private readonly PlayerData player = gameData.PlayerData;
    private readonly ScoreData score = gameData.ScoreData;
    private readonly DramaData drama = gameData.DramaData;
    /// <summary>
    /// Read once when the object is made, so that the round record and the milestones go by the
    /// same day even if midnight passes between them.
    /// </summary>
    private readonly int gameLife = TimeTools.GetActivateDay();

    /// <summary>
    /// ResetDataOnGameOver has to stay last: SendStrategies and SendNumbers read SuccessesInRound,
    /// which is the very dictionary that the reset empties. As it is a step of its own, it is still
    /// run when a report before it has failed, and the next round does not inherit these counts.
    /// </summary>
    public void Send() => Host.Current.Try(
        SendWeapons, SendAbilities, SendRoundOver, SendClears, SendStrategies, SendPreferences, SendNumbers, SendMilestones, WeaponReports.Instance.ResetDataOnGameOver);

    private void SendWeapons()
    {
        // Must come before the report: it books the death on the last offer and the final change
        // of complexity, both of which ReportGameOver then sends with the band counts.
        WeaponReports.Instance.RecodeGameOver(gameData);
        WeaponReports.Instance.ReportGameOver(gameData);
    }

    private void SendAbilities()
    {
        if (player.RoundCount == 0)
            PlatformBridge.SetCustomUserProperty("ability_firstround_score", score.CurScore);
        PlatformBridge.SetCustomUserProperty("ability_round_num", player.RoundCount);
        PlatformBridge.SetCustomUserProperty("ability_highscore", score.BestScore);
    }

    /// <summary>
    /// The ratios set this round's score against an earlier one, so 150 after a last round of 200
    /// gives a CSLRatio of 0.75. The field review_extra_place holds the blocks put since the second
    /// chance: 40 in all with 25 at that moment give 15. A round without one sends -1, which cannot
    /// be mistaken for a chance that brought no further block.
    /// </summary>
    private void SendRoundOver() => PlatformBridge.logESEvent("RoundOver", new(CommonFields())
    {
        ["GameLife"] = gameLife,
        ["CurrentScore"] = score.CurScore,
        ["HistoryBestScore"] = score.HistoryBestScore,
        ["DramaScore"] = drama.DramaScore,
        ["IsNewHigh"] = Number(score.IsNewHigh),
        ["CSLRatio"] = Ratio(score.CurScore, score.LastRoundScore),
        ["CSWRatio"] = Ratio(score.CurScore, score.WeeklyBestScore),
        ["CSHRatio"] = Ratio(score.CurScore, score.HistoryBestScore),
        ["RoundPlaceBlockCount"] = player.PutBlockCount,
        ["IsReplayGame"] = Number(player.RoundCount == player.ReplayRound),
        ["InningTime"] = player.CurRoundTimeUsed,
        ["DramaID"] = drama.DramaId,
        ["SegmentID"] = drama.ChapterId,
        ["HasDramaScoreChanged"] = Number(drama.IsDramaScoreChange),
        ["LastDramaScore"] = drama.LastDramaScore,
        ["HasDramaChanged"] = Number(drama.IsDramaChange),
        ["LastDramaID"] = drama.LastDramaID,
        ["SpecialWeapon"] = drama.IsUseSpecialWeapon,
        ["ReviveStrategy"] = ReviveCase.Int("revive_case_id", 0),
        ["review_extra_place"] = player.CurRoundIsSecondChange ? player.PutBlockCount - player.CurSecondChangeBlockPutCount : -1,
        ["ReviveCount"] = player.CurRoundShowReviveCount,
        ["ReviveBlockPlaced"] = StringTools.NumArrToString(player.RoundReviveBlockPlacedList, '_'),
        ["WeightCaseID"] = ReportCases.Weight,
        ["JourneyUnlockStatus"] = JourneyUnlockStatus(),
        ["RoundComplexityChange"] = StringTools.NumArrToString(player.RoundComplexityList, '_'),
        ["RoundScoreUpdate"] = StringTools.NumArrToString(player.RoundScoreList, '_'),
        ["collectedStars"] = collectedStars,
    });

    /// <summary>
    /// The combo counts are thresholds and overlap. With five clears of one line, three of two and
    /// one of three, Combo2Count is 4 and Combo3Count is 1, so they must not be added up. The
    /// coverage rates for combos divide by the number of clears, while those for Streak4, 8 and 16
    /// divide by the number of streaks.
    /// </summary>
    private void SendClears() => PlatformBridge.logESEvent("RoundOverMot", new(CommonFields())
    {
        ["DramaID"] = drama.DramaId,
        ["ClearCount"] = player.ClearLineTime,
        ["ComboCoverageRate"] = Ratio(ClearsOf(2), player.ClearLineTime),
        ["Combo2Count"] = ClearsOf(2),
        ["Combo3Count"] = ClearsOf(3),
        ["Combo4Count"] = ClearsOf(4),
        ["Combo5Count"] = ClearsOf(5),
        ["Combo5CoverageRate"] = Ratio(ClearsOf(5), player.ClearLineTime),
        ["Combo6Count"] = ClearsOf(6),
        ["Combo6CoverageRate"] = Ratio(ClearsOf(6), player.ClearLineTime),
        ["ComboScoreRate"] = Ratio(score.ComboingScoreCount, score.CurScore),
        ["ComboLineRate"] = Ratio(player.GetComboLineCount(), player.ClearLineCount),
        ["ComboBlockIntvlAvg"] = Ratio(player.TotalDistanceEachCombo, player.BreakComboCount),
        ["StreakCount"] = player.StreakTime,
        ["StreakCoverageRate"] = Ratio(player.StreakNumCount, player.ClearLineTime),
        ["Streak4Count"] = player.Streak4Count,
        ["Streak8Count"] = player.Streak8Count,
        ["Streak16Count"] = player.Streak16Count,
        ["Streak4CoverageRate"] = Ratio(player.Streak4Count, player.StreakTime),
        ["Streak8CoverageRate"] = Ratio(player.Streak8Count, player.StreakTime),
        ["Streak16CoverageRate"] = Ratio(player.Streak16Count, player.StreakTime),
        ["StreakNumAvg"] = Ratio(player.StreakNumCount, player.StreakTime),
        ["StreakNumMax"] = player.StreakMaxNum,
        ["StreakScoreRate"] = Ratio(score.StreakScoreCount, score.CurScore),
        ["StreakScoreAvg"] = Ratio(score.StreakScoreCount, player.StreakTime),
        ["HighScoreClearCount"] = score.Over500OnceClear,
        ["ClearScoreMax"] = score.MaxScoreOnceClear,
        ["ClearBoardCount"] = player.ClearBoardCount,
        ["RandomRescueComplexity"] = Ratio(drama.RandomRescueComplexity.Sum(), drama.RandomRescueComplexity.Count),
        ["WeightCaseID"] = ReportCases.Weight,
    });

    private void SendStrategies()
    {
        // The dictionary is filled step by step because the names of its last fields depend on the
        // weapons of the round.
        var fields = new Dictionary<string, object>(CommonFields())
        {
            ["DramaID"] = drama.DramaId,
            ["WeightCaseID"] = ReportCases.Weight,
            ["GameOverStrategy"] = $"case{drama.WeaponId}",
        };
        foreach (var (weapon, count) in drama.StrategyIdCount)
            fields[$"Case{weapon}Count"] = count;
        // Only weapons with at least one success are in this dictionary. A weapon 400 that was
        // offered twice in vain gives Case400Count but no Case400SuccessCount, so a missing field
        // means zero.
        foreach (var (weapon, count) in WeaponReports.Instance.SuccessesInRound)
            fields[$"Case{weapon}SuccessCount"] = count;
        PlatformBridge.logESEvent("RoundOverStrategy", fields);
    }

    /// <summary>
    /// GameOverLeftSpace is found by subtracting the blocks on the board from all its cells.
    /// SoundSwitch turns the Mute setting round, so that 1 means on for both switches.
    /// </summary>
    private void SendPreferences() => PlatformBridge.logESEvent("RoundOverPreference", new(CommonFields())
    {
        ["DramaID"] = drama.DramaId,
        ["FirstLCBlockCount"] = player.FirstClearLineBlockCount,
        ["RefreshPutPreference"] = StringTools.NumArrToString(player.RefreshBlockPreference, ','),
        ["GameOverLeftSpace"] = BoardMask.Size * BoardMask.Size - gameData.GetBoardBlockNum(),
        ["SoundSwitch"] = Number(!GameSetting.Instance.Mute),
        ["MusicSwitch"] = Number(GameSetting.Instance.BgMusic),
        ["GreyBlockSolved"] = player.GreyBlockSolvedCount,
        ["WeaponSuccessLog"] = "", // nothing is noted there any more, but receivers expect the field
        ["WeightCaseID"] = ReportCases.Weight,
    });

    /// <summary>
    /// Hands over the live dictionary of successes, not a copy, which is one more reason for the
    /// reset to come after it.
    /// </summary>
    private void SendNumbers() => ExperimentReports.Instance.ReportRoundOver(gameData, usedBoosters, WeaponReports.Instance.SuccessesInRound);

    /// <summary>
    /// Three counts decide here independently: the days since activation, the rounds of a lifetime
    /// and the rounds of today. The very first round on day 1 meets all three conditions and sends
    /// round_1st_over_d0, round_1st_over_lifetime and the first name of the day.
    /// </summary>
    private void SendMilestones()
    {
        if (gameLife == 1 && player.RoundCount == 1)
        {
            PlatformBridge.LogAppEvent("round_1st_over_d0");
            MomentReports.TellSocialService("round_1st_over_d0");
        }
        if (player.RoundCount is 1 or 5 or 10 or 15 or 20)
            MomentReports.TellAttribution($"round_{player.RoundCount}st_over_lifetime");
        // Null stands for a round without a milestone for everybody. The 15th of the day is left
        // out here on purpose of the branch below, which tells it to the social service alone.
        string? today = player.RoundCountToday switch
        {
            1 => "rount_1st_over", // those who read the reports know it by this spelling
            2 => "round_2nd_over",
            3 => "round_3rd_over",
            5 => "round_5th_over",
            10 => "round_10th_over",
            _ => null,
        };
        if (today != null)
            MomentReports.TellEverybody(today);
        else if (player.RoundCountToday == 15)
            MomentReports.TellSocialService("round_15th_over");
    }

    /// <summary>
    /// Builds a new dictionary at each call, so a record can add its own fields without touching
    /// another's. The callers set fields by index, so a name used again would replace the shared
    /// value without an error.
    /// </summary>
    private Dictionary<string, object> CommonFields() => new()
    {
        ["LTRoundCount"] = player.RoundCount,
        ["NvCaseID"] = ReportCases.Nv,
        ["ProtectionCaseId"] = ReportCases.Protection,
        ["BoosterCaseID"] = ReportCases.Booster,
    };

    /// <summary>Placements that cleared so many lines or more at once.</summary>
    private int ClearsOf(int lines) => player.MultLineClear.Where(clear => clear.Key >= lines).Sum(clear => clear.Value);

    /// <summary>
    /// The order of the tests matters: a journey that is switched off counts as closed even for a
    /// player who had opened it, and the first opening is looked at only once it is open.
    /// </summary>
    private static string JourneyUnlockStatus() =>
        !NVDataManager.Instance.JourneySwitch() ? "closed"
        : !GlobalPlayerData.LTData.IsJourneyOpen ? "locked"
        : GlobalPlayerData.LTData.IsJourneyFirstOpen ? "unlocking"
        : "unlocked";

    private static int Number(bool value) => value ? 1 : 0;

    /// <summary>
    /// Whole numbers become floats on the way in, so beyond 16,777,216 they may lose their last
    /// digit before the division.
    /// </summary>
    private static float Ratio(float first, float second) => (float)MathTools.DivisionRound2(first, second);
}
