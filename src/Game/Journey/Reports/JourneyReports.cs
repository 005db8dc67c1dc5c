/*
 * Follows the rounds of the journey, gathers counts in the saved report and sends the analytics
 * events. A new round replaces the attempt, trays and placements fill it, and a replay or the end
 * of the round turns it into a JourneyLevelRecord. Three sets of numbers live side by side: those
 * of the attempt, those of the report, which outlast it, and the player's totals, which are raised
 * last. The order of counting, sending and resetting decides which numbers an event shows.
 */
using Lumaret.Analytics;
using Lumaret.Core;
using Lumaret.Features;
using Lumaret.Generation.Weapons;
using Lumaret.Platform;

namespace Lumaret.Journey;

/// <summary>Counts how each attempt at a level goes and tells of its start and its end.</summary>
public sealed class JourneyReports(JGameData data, JourneyTrays trays) : IRoundCompanion
{
    /// <summary>
    /// Lives in memory only, so a level that is taken up again without a new round does not tell
    /// its start twice.
    /// </summary>
    private bool isStartDue;
    /// <summary>
    /// Carries the shape from OnPut to AfterClearLines, which is not told of it. OnPut has to come
    /// first, or a placement is recorded with the shape before it.
    /// </summary>
    private int shapeId;

    private static JourneyReportDataManager Manager => JourneyReportDataManager.Instance;

    private static JReportData Report => Manager.JReportData;

    /// <summary>
    /// Looked up at each use, since a new round replaces the object; a copy kept in a field would
    /// go on counting for the old attempt.
    /// </summary>
    private static JAttemptReport Attempt => Report.Attempt;

    private static EsCustomBaseData Totals => EsCustomBaseDataManager.CustomData;

    private JPlayerData Player => data.JPlayerData;

    /// <summary>
    /// Booster events count from here until OnLeaveGame, which must name the same two handlers to
    /// take them off.
    /// </summary>
    void IRoundCompanion.OnEnterGame()
    {
        GameEntry.Event.Subscribe<BoosterGetEvent>(OnGain);
        GameEntry.Event.Subscribe<BoosterUseEvent>(OnUse);
    }

    /// <summary>The start is told with the first tray, whose target it names.</summary>
    void IRoundCompanion.OnNewRound()
    {
        // Drops all counts of the attempt before, so its end must have been told by now. The play
        // count and the streak are kept in the report itself and survive.
        Report.Attempt = new JAttemptReport { RoundRotateHaveNum = BoosterModuleManager.Instance.Rotate.count };
        isStartDue = true;
    }

    void IRoundCompanion.OnTrayDealt(IReadOnlyList<BlockGroupData> tray)
    {
        // Tests each group alone against the present board. If one of three fits, UnavailableCount
        // grows by 2 and AlmostDieTimes by 1; if none fits, by 3 and 0.
        int fitting = tray.Count(group => data.BlockGroupCanPlace(group.ShapeId));
        Attempt.GenBlockComplexity = WeaponHelper.GetWeightValue(data.GetChessBoard());
        Attempt.UnavailableCount += tray.Count - fitting;
        Attempt.AlmostDieTimes += fitting == 1 ? 1 : 0;
        Attempt.DealtShapes.AddRange(tray.Select(static group => group.ShapeId));
        // Without an offer the weapon and the modules stay as the last one left them.
        if (trays.LastOffer is { } offer)
        {
            Attempt.LastWeaponName = offer.WeaponName;
            if (offer.SingleStepKey is { } key)
                ArrayTools.DicAddCounter(Attempt.SingleStepEffectCount, key);
            // Notes a module only when it takes over: A, A, B, A is kept as A, B, A. The progress
            // is added along with it, so that both lists share their indices.
            if (Attempt.Modules is not [.., var last] || last != offer.Module)
            {
                Attempt.Modules.Add(offer.Module);
                Attempt.ModuleProgress.Add(data.JLevelData.ProgressPercent);
            }
        }
        Manager.SaveReportData();
        if (!isStartDue)
            return;
        isStartDue = false;
        // Has to follow the counting above, because the record reads the complexity that was set
        // there.
        PlatformBridge.logESEvent("JourneyLevelStart", new JourneyLevelRecord(data, Report).Start());
        PlatformBridge.LogAppEvent("journey_level_start");
        ExperimentReports.Instance.ReportNewLevelStart(data.JLevelData.CurLevel);
    }

    void IRoundCompanion.OnPut(BlockGroupPutEvent put) => shapeId = put.BlockGroupEntityData.GroupData.ShapeId;

    /// <summary>
    /// Reads the board and the collected items as the clear has left them, so it must run after the
    /// lines are gone and before the next placement.
    /// </summary>
    void IRoundCompanion.AfterClearLines(IReadOnlyList<int> lines)
    {
        Attempt.Placements.Add(new(shapeId, lines.Count, data.Collected.Count, WeaponHelper.GetWeightValue(data.GetChessBoard()), data.BasicData.ChessIsEmpty()));
        Manager.SaveReportData();
    }

    /// <summary>
    /// Giving up counts as a loss and ends the streak, but leaves the player's totals alone. The
    /// loss is counted first so that the record includes it.
    /// </summary>
    void IRoundCompanion.OnReplay()
    {
        CountLoss();
        PlatformBridge.logESEvent("JourneyLevelRestart", new JourneyLevelRecord(data, Report).End(isWon: false));
        PlatformBridge.LogAppEvent("journey_level_restart");
    }

    /// <summary>
    /// The result is counted before the record is made, and the play count is reset after it: a win
    /// at the third attempt is told with PlayTimes 3, and the next level starts from 0.
    /// </summary>
    void IRoundCompanion.OnRoundOver(bool isWon)
    {
        BoosterReports.Instance.JourneyReportBoosterRoundOverEsData();
        TellNumbers(isWon);
        if (isWon)
            CountWin();
        else
            CountLoss();
        PlatformBridge.logESEvent(isWon ? "JourneyLevelWin" : "JourneyLevelLose", new JourneyLevelRecord(data, Report).End(isWon));
        if (isWon)
            Report.RoundPlayCount = 0; // the next level begins
        Manager.SaveReportData();
        CountTotals(isWon);
    }

    void IRoundCompanion.OnLeaveGame()
    {
        GameEntry.Event.Unsubscribe<BoosterGetEvent>(OnGain);
        GameEntry.Event.Unsubscribe<BoosterUseEvent>(OnUse);
    }

    /// <summary>
    /// Must run before CountTotals: the first round is known by a total of 0, and sum_journey_round
    /// gives the wins before this one.
    /// </summary>
    private void TellNumbers(bool isWon)
    {
        if (Totals.JourneyTotalPlay == 0)
            PlatformBridge.LogAppEvent("journey_round_1st_over");
        if (isWon)
            PlatformBridge.LogAppEvent("journey_level_win");
        else
            PlatformBridge.LogAppEvent("journey_level_fail", MathTools.DivisionRound2(data.JLevelData.GetCurLevelProcessCount(), data.JLevelData.GetTargetLevelProcessCount()));
        PlatformBridge.LogAppEvent("journey_round_placeblock", Player.BlockPutCount);
        PlatformBridge.LogAppEvent("journey_round_eliminate", Player.RoundEliminateCount);
        PlatformBridge.LogAppEvent("journey_round_time", Player.RazazorArovTime);
        PlatformBridge.LogAppEvent("journey_round_combo3", Attempt.Placements.Count(static put => put.Lines == 3));
        PlatformBridge.LogAppEvent("journey_round_combo4", Attempt.Placements.Count(static put => put.Lines == 4));
        if (isWon && !Player.CurRoundUsedReplay && Player.CurRoundUsedReviveCount == 0)
            PlatformBridge.LogAppEvent("journey_first_win_with_no_revive");
        PlatformBridge.LogAppEvent("journey_round_rotate_use", Attempt.RoundRotateUseNum);
        PlatformBridge.SetCustomUserProperty("sum_journey_round", Totals.JourneyTotalPass);
    }

    private static void CountWin()
    {
        Report.JourneyTotalSuccessCount++;
        Report.RealWinStreakNum++;
        Report.RoundPlayCount++;
    }

    /// <summary>
    /// The play count goes on growing until a win: a loss, a restart and a win are told as 1, 2 and
    /// 3.
    /// </summary>
    private static void CountLoss()
    {
        Report.JourneyTotalFailCount++;
        Report.RealWinStreakNum = 0;
        Report.RoundPlayCount++;
    }

    /// <summary>What all later records say of the player. Those of this level still had the old numbers.</summary>
    private void CountTotals(bool isWon)
    {
        if (isWon)
        {
            Totals.JourneyTotalPass++;
            // Only a win at the level with index 0 counts here, so CurLevel must not have moved on
            // yet.
            Totals.JourneyTotalPlayEvent += data.JLevelData.CurLevel == 0 ? 1 : 0;
        }
        Totals.JourneyTotalPlay++;
        EsCustomBaseDataManager.Instance.Save();
    }

    /// <summary>
    /// One event may bring several boosters, so its count is added, while OnUse adds one for each
    /// event. Other types change nothing here.
    /// </summary>
    private static void OnGain(object? sender, BoosterGetEvent happened)
    {
        if (happened.BoosterType == BoosterType.Rotate)
            Attempt.RoundRotateGetNum += happened.GetCount;
        Manager.SaveReportData();
    }

    private static void OnUse(object? sender, BoosterUseEvent happened)
    {
        if (happened.BoosterType == BoosterType.Rotate)
            Attempt.RoundRotateUseNum++;
        Manager.SaveReportData();
    }
}
