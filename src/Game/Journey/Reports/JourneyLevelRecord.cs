/*
 * Turns the running counts of one attempt at a level into the named fields of a report.
 * JourneyReports makes a new record for each event and calls Start at the first tray, or End when
 * the attempt is won, lost or restarted. Both take the common fields and add their own. Values are
 * read as they stand at the call, so the caller must already have raised the counters that should
 * include this attempt, and must not yet have replaced the attempt or reset the level.
 */
using Lumaret.Features;
using Lumaret.Generation.Weapons;
using Lumaret.Platform;

namespace Lumaret.Journey;

/// <summary>What is told of an attempt at a level, as it stands. Board and tray must not be emptied yet.</summary>
internal sealed class JourneyLevelRecord(JGameData data, JReportData report)
{
    // Those who read the reports know one of them by another spelling.
    private static readonly (string Name, int[] Shapes)[] Families =
    [
        ("MiniBlockNum", [1, 2, 3, 6, 15, 27, 28]),
        ("LBlockNum", [12, 21, 23, 24]),
        ("BigCubeNum", [13]),
        ("TBlockNum", [10, 20, 25, 26]),
        ("ZBlockNum", [14, 16, 18, 19]),
        ("LongBlockNum", [7, 11, 17, 22]),
        ("RectBlockNum", [35, 36]),
        ("ShortLBlockNum", [8, 29, 30, 31, 32, 33, 34, 42]),
        ("MinisquareBlockNum", [9]),
    ];

    /// <summary>
    /// Both ends belong to the range: a block with either id counts for GemNumLeftOnBoard.
    /// </summary>
    private const int FirstGem = 110, LastGem = 115;
    /// <summary>
    /// An emptied board counts only after this many placements: the tenth is still skipped, the
    /// eleventh is the first that can count.
    /// </summary>
    private const int PlacementsBeforeEmptyBoards = 10;

    private readonly JLevelData level = data.JLevelData;
    private readonly JStrategyData strategy = data.JStrategyData;
    /// <summary>
    /// Held from the moment the record is made. A new round puts another attempt into the report,
    /// so a record kept beyond that would go on telling of the old one.
    /// </summary>
    private readonly JAttemptReport attempt = report.Attempt;
    private readonly int[,] board = data.GetChessBoard();

    /// <summary>Tells where the player begins.</summary>
    public Dictionary<string, object> Start() => new(CommonFields())
    {
        ["BoardStartComplexity"] = (int)WeaponHelper.GetWeightValue(board),
    };

    /// <summary>Tells how it went, whether it was won, lost or given up.</summary>
    public Dictionary<string, object> End(bool isWon)
    {
        var placements = attempt.Placements;
        var clears = placements.Where(static put => put.Lines > 0).ToList();
        int firstClear = placements.FindIndex(static put => put.Lines > 0) + 1;
        // StepNum counts all placements, EliminateNumber those that cleared, and Eliminate their
        // lines: placements with 0, 2 and 3 lines give 3, 2 and 5. The 0 appended for
        // TopComplexity keeps Max from throwing when the attempt ended before any placement.
        var fields = new Dictionary<string, object>(CommonFields())
        {
            ["ReviveShowJourneyProgress"] = attempt.ReviveShowJourneyProgress,
            ["RoundRotateUseNum"] = attempt.RoundRotateUseNum,
            ["RoundRotateGetNum"] = attempt.RoundRotateGetNum,
            ["RoundRotateHaveNum"] = attempt.RoundRotateHaveNum,
            ["level_type"] = level.CurLevelConfig?.LevelType ?? "",
            ["level_name"] = "default",
            ["level_goal_num"] = level.GetTargetLevelProcessCount(),
            ["StepNum"] = placements.Count,
            ["unavailable"] = attempt.UnavailableCount,
            ["ReviveTimes"] = strategy.ReviveCountRound,
            ["Eliminate_Goal_Sequence"] = clears.Select(static put => put.Items).ToArray(),
            ["InningTime"] = data.JPlayerData.RazazorArovTime,
            ["Combo2Num"] = clears.Count(static put => put.Lines == 2),
            ["Combo3Num"] = clears.Count(static put => put.Lines == 3),
            ["Combo4Num"] = clears.Count(static put => put.Lines == 4),
            ["Eliminate"] = clears.Sum(static put => put.Lines),
            ["AlmostDieTimes"] = attempt.AlmostDieTimes,
            ["PlayTimes"] = report.RoundPlayCount,
            ["GemNumLeftOnBoard"] = board.Cast<int>().Count(static block => block is >= FirstGem and <= LastGem),
            ["FirstEliminateBlock"] = firstClear,
            ["FirstCollectBlock"] = firstClear,
            ["EdgeNum"] = WeaponHelper.GetInEdgeNum(board),
            ["BlockSequence"] = string.Join(',', placements.Select(static put => put.ShapeId)),
            ["chessData"] = WeaponTools.GetCurBoard(board),
            ["DieComplexity"] = (int)attempt.Complexity,
            ["ModuleList"] = attempt.Modules.ToArray(),
            ["DieModule"] = attempt.Modules.LastOrDefault(""),
            ["ModuleChangeProgress"] = attempt.ModuleProgress.ToArray(),
            ["TopComplexity"] = (int)placements.Select(static put => put.Complexity).Append(0).Max(),
            ["EliminateWithGoalNumber"] = clears.Count(static put => put.Items > 0),
            ["EliminateNumber"] = clears.Count,
            ["Script"] = strategy.CurrScriptName,
            ["target_gap"] = TargetGap(isWon),
            ["ClearBoardNum"] = placements.Skip(PlacementsBeforeEmptyBoards).Count(static put => put.HasEmptiedBoard),
            ["DieWeapon"] = isWon ? "" : attempt.LastWeaponName,
            ["BeforeReviveWeaponID"] = attempt.SecondChanceShowWeapon,
        };
        // Counts dealt groups whether they were placed or not, repeats included: shapes 9, 13, 9
        // give MinisquareBlockNum 2 and BigCubeNum 1. A shape listed in no family is left out.
        foreach (var (name, shapes) in Families)
            fields[name] = attempt.DealtShapes.Count(shapes.Contains);
        // A win has no progress to tell, and a loss no end condition, so a record carries one of
        // these two fields and lacks the other.
        if (isWon)
            fields["end_game_condition"] = EndCondition();
        else
            fields["JourneyProgress"] = level.ProgressPercent;
        return fields;
    }

    /// <summary>
    /// At an end, SumJourneyRoundCount already includes this attempt because JourneyReports counts
    /// it first, while JourneyTotalPass comes from the totals, which are raised only after the
    /// record is sent.
    /// </summary>
    private Dictionary<string, object> CommonFields()
    {
        var fields = new Dictionary<string, object>
        {
            ["JourneyTotalPass"] = EsCustomBaseDataManager.CustomData.JourneyTotalPass,
            ["JourneyLevelID"] = level.CurLevel,
            ["FuuuTarget"] = strategy.JourneyFuuuTarget,
            ["real_win_streak_num"] = report.RealWinStreakNum,
            ["OriginalFuuuTarget"] = strategy.JourneyOriginalFuuuTarget,
            ["JourneyParaName"] = report.JourneyParaConfigName,
            ["JourneyListName"] = report.JourneyLevelConfigName,
            ["JourneyLevelNumberShowed"] = level.CurLevel + 1,
            ["SumJourneyRoundCount"] = report.JourneyTotalSuccessCount + report.JourneyTotalFailCount,
            ["JourneyCurrentLevelID"] = level.ConfigLevelId,
            ["JourneyTotalFailure"] = report.JourneyTotalFailCount,
            ["JourneyID"] = GlobalPlayerData.LTData.CurJourneyLevelParaId,
            ["StepBeforeDieComplexity"] = (int)attempt.GenBlockComplexity,
            ["signal"] = level.CurHardLevelType switch
            {
                JourneyHardLevelType.Normal => "normal",
                JourneyHardLevelType.Hard => "hard",
                JourneyHardLevelType.Super => "super_hard",
                _ => "",
            },
        };
        // At the start nothing has been placed, and the field is then missing rather than an empty
        // array.
        if (attempt.Placements.Count > 0)
            fields["Complexity"] = attempt.Placements.Select(static put => put.Complexity).ToArray();
        return fields;
    }

    /// <summary>How far the player was on the way to where the offers turn hard; some numbers stand for a win, or for no such place.</summary>
    private float TargetGap(bool isWon)
    {
        // Kept as a float so that the division by 10 below keeps its fraction.
        float target = strategy.JourneyFuuuTarget;
        if (isWon)
            return target > 0 ? 555 : 666;
        // Without a goal there is no way to measure, and the turn below would come out as 0.
        int goal = level.GetTargetLevelProcessCount();
        if (goal <= 0)
            return 0;
        // The target takes tenths off the goal. With target 4 and goal 30 the turn is at 0.6 * 30
        // = 18, so 9 collected give 0.5, and more than 18 give a value above 1. With target 9 and
        // goal 4 the turn rounds from 0.4 to 0, and 9999 is told instead of dividing by it.
        float turn = MathF.Round((1 - target / 10) * goal);
        return target >= 10 || turn == 0 ? 9999 : level.GetCurLevelProcessCount() / turn;
    }

    /// <summary>
    /// Counts the tray entries that are of no more use: those with shape 0, which are not tested
    /// against the board, and those that fit nowhere. The fewer there are, the safer the win was;
    /// only when their number equals DepthCount is it "die".
    /// </summary>
    private string EndCondition() => data.GetBottomIds().Count(shape => shape == 0 || !data.BlockGroupCanPlace(shape)) switch
    {
        0 => "really_safe",
        1 => "safe",
        GameConfig.DepthCount => "die",
        _ => "dangerous",
    };
}
