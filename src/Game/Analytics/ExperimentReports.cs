/*
 * Turns the state of rounds, boosters, gift boxes and journey levels into single app events, each
 * with at most one number. Booster events add the complexity of the game given to SetGameData, so
 * that call should come first. ReportRoundOver does not use that game but reads the one passed to
 * it. Only the last reported journey level is kept in the preferences; the rest is sent and
 * forgotten.
 */
using Lumaret.Core;
using Lumaret.Platform;

namespace Lumaret.Analytics;

/// <summary>Tells the experiment service how rounds go.</summary>
public sealed class ExperimentReports : SingletonScript<ExperimentReports>
{
    /// <summary>
    /// Preferences key of the journey level reported last, so the check in ReportNewLevelStart
    /// holds across runs.
    /// </summary>
    private const string LastLevelKey = "NVLastReportLevelId";

    /// <summary>
    /// Weapons whose successes are sent at the end of a round; ReportRoundOver skips counts of
    /// others, so a new weapon has to be added here to show up.
    /// </summary>
    private static readonly int[] ReportWeaponIds = [0, 400, 405, 407, 4071, 4072, 4073, 1201, 1202, 1203, 933, 990, 9341, 9342, 9343];

    /// <summary>
    /// Null until SetGameData is called; booster events then carry a complexity of 0.
    /// </summary>
    private GameData? classic;

    public void SetGameData(GameData game) => classic = game;

    /// <summary>
    /// Takes a finished difference: ClassicReports subtracts the step before the clear from the one
    /// after it.
    /// </summary>
    public void ReportCombo3Interval(int lastCombo3Interval) => PlatformBridge.LogAppEvent("combo3_6_interval", lastCombo3Interval);

    /// <summary>A booster is offered for a video.</summary>
    public void BoosterPageShow() => ReportWithComplexity("booster_page_show");

    public void BoosterRewardClick() => ReportWithComplexity("booster_reward_click");

    public void BoosterRewardSuccess() => ReportWithComplexity("booster_reward_success");

    public void ClassicRotateUse() => PlatformBridge.LogAppEvent("classic_rotate_use");

    /// <summary>A gift box opens.</summary>
    public void CollectionPageShow() => PlatformBridge.LogAppEvent("collection_page_show");

    public void CollectionRewardClick(int multiple) => PlatformBridge.LogAppEvent("collection_reward_click", multiple);

    /// <summary>
    /// A multiple of 1 or less sends nothing here, though CollectionRewardClick sends whatever it
    /// is given.
    /// </summary>
    public void CollectionRewardSuccess(int multiple)
    {
        if (multiple > 1)
            PlatformBridge.LogAppEvent("collection_reward_success", multiple);
    }

    /// <summary>A new level of the journey begins. Playing one again says nothing new.</summary>
    public void ReportNewLevelStart(int curLevel)
    {
        // The default of -1 stands for no level reported yet, so the first one passes.
        if (PrefsHelper.GetData(LastLevelKey, -1) == curLevel)
            return;
        PlatformBridge.LogAppEvent("journey_new_level_start");
        // Stored after the event, this makes the next call with the same level stop at the check
        // above.
        PrefsHelper.SetData(LastLevelKey, curLevel);
    }

    /// <summary>Each number of a classic round by itself.</summary>
    /// <param name="usedBoosters">In this round.</param>
    /// <param name="successes">How often each weapon has offered what it was made for.</param>
    public void ReportRoundOver(GameData gameData, int usedBoosters, IReadOnlyDictionary<int, int> successes)
    {
        // The numbers are gathered as pairs, not in a dictionary, because some names occur twice
        // and a dictionary initializer with Add would throw on them. Several values also go out
        // under two names, such as PutBlockCount as round_move and placeblock_round. Range(2, 5)
        // means five values starting at 2, so it yields combo2 to combo6, and a size the player
        // never cleared is sent as 0.
        var (player, score) = (gameData.PlayerData, gameData.ScoreData);
        (string Name, double Value)[] numbers =
        [
            ("round_over", player.CurRoundTimeUsed),
            ("round_score", score.CurScore),
            ("best_round", score.BestScore),
            ("round_move", player.PutBlockCount),
            ("round_eliminate", player.ClearLineCount),
            ("round_time", player.CurRoundTimeUsed),
            ("placeblock_round", player.PutBlockCount),
            ("history_best_score", score.HistoryBestScore),
            ("greyblock_solved", player.GreyBlockSolvedCount),
            ("clear_count", player.ClearLineTime),
            ("clear_line_count", player.ClearLineCount),
            ("booster_usage_count", usedBoosters),
            .. Enumerable.Range(2, 5).Select(lines => ($"combo{lines}", (double)player.MultLineClear.GetValueOrDefault(lines))),
            ("combo_score_rate", MathTools.DivisionRound2(score.ComboingScoreCount, score.CurScore)),
            ("combo_line_rate", MathTools.DivisionRound2(player.GetComboLineCount(), player.ClearLineCount)),
            ("streak_line_count", player.StreakClearLineCount),
            ("streak_count", player.StreakTime),
            ("streak4_count", player.Streak4Count),
            ("streak8_count", player.Streak8Count),
            ("streak_score", score.StreakScoreCount),
            ("streak4_score", score.Streak4ScoreCount),
            ("streak8_score", score.Streak8ScoreCount),
            ("streak_num_avg", MathTools.DivisionRound2(player.StreakNumCount, player.StreakTime)),
            ("streak_num_max", player.StreakMaxNum),
            ("clear_score_max", score.MaxScoreOnceClear),
            ("clear_score100_count", score.ClearScore100Count),
            ("clear_score200_count", score.ClearScore200Count),
            ("clear_score300_count", score.ClearScore300Count),
            ("clear_score500_count", score.ClearScore500Count),
            ("clear_score1000_count", score.ClearScore1000Count),
            ("clear_board_count", player.ClearBoardCount),
            ("csh_ratio", MathTools.DivisionRound2(score.CurScore, score.HistoryBestScore)),
            ("lt_round_count", player.RoundCount),
            ("placeblock_time_avg", MathTools.DivisionRound2(player.CurRoundTimeUsed, player.PutBlockCount)),
            ("round_combo_laugh", player.ManLaughTimes),
            ("round_greyblock_solved", player.GreyBlockSolvedCount),
            ("streak_num_max", player.StreakMaxNum), // these two come a second time
            ("clear_score_max", score.MaxScoreOnceClear),
            ("combo_line_max", player.MaxLineOnceClear),
        ];
        // Sends in the order of the list, one event for each entry, zeros included.
        foreach (var (name, value) in numbers)
            PlatformBridge.LogAppEvent(name, value);
        // Only a round that went on after a second chance has this number: blocks placed in all
        // less the stored count, so 40 and 31 send 9.
        if (player.CurRoundIsSecondChange)
            PlatformBridge.LogAppEvent("review_extra_place", player.PutBlockCount - player.CurSecondChangeBlockPutCount);
        // Weapon 405 with 3 successes sends case405count with 3. A listed weapon that is missing
        // from the dictionary sends no event, not a 0.
        foreach (var (weapon, count) in successes)
            if (ReportWeaponIds.Contains(weapon))
                PlatformBridge.LogAppEvent($"case{weapon}count", count);
    }

    /// <summary>
    /// The complexity is worked out at the moment of the event, so it describes the board as it is
    /// then, not at the start of the round.
    /// </summary>
    private void ReportWithComplexity(string eventName) => PlatformBridge.LogAppEvent(eventName, classic?.GetComplexity() ?? 0);
}
