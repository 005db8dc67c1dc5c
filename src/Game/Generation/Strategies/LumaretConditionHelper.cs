/*
 * Maps table names to conditions that read LumaretConditionData, and keywords to numbers from the
 * same data. The base is asked first, so a name it knows cannot be redefined here. Values are read
 * at each test, not at creation, so one condition can serve for many rounds.
 */
namespace Lumaret.Generation;

/// <summary>The conditions of the classic game by the names that tables use.</summary>
public sealed class LumaretConditionHelper : DefaultConditionsHelper
{
    public override Condition? CreateCondition(string name, string value) => base.CreateCondition(name, value) ?? name switch
    {
        "score_range" => InRange(value, static d => d.Score),
        "board_complexity" => new BoardComplexityCondition(value),
        "streak_num_range" => InRange(value, static d => d.CurStreakNum),
        "step_num_range" => InRange(value, static d => d.StepNum),
        "history_best_score_range" => InRange(value, static d => d.HistoryBestScore),
        "round_count" => InRange(value, static d => d.RoundCount),
        "weapon_id" => new OneOfCondition(value, static d => d.CurWeaponId),
        "contains_gray_block" => new OneOfCondition(value, static d => d.IsContainsGrayBlock() ? 1 : 0),
        "target_streak" or "target_streak_num" => new ConditionTargetStreak(value, this),
        _ => null,
    };

    /// <summary>
    /// An unknown keyword, or data of another game, ends in the base, which logs an error and gives
    /// 0.
    /// </summary>
    protected override float GetKeyWordValue(string keyword, BaseConditionData data) => (keyword, data) switch
    {
        ("streak_best", LumaretConditionData classic) => classic.StreakBest,
        ("best_score", LumaretConditionData classic) => classic.BestScore,
        _ => base.GetKeyWordValue(keyword, data),
    };

    private static RangeCondition<LumaretConditionData> InRange(string numbers, Func<LumaretConditionData, float> value) => new(numbers, value);

    /// <summary>
    /// Compares exactly, which suits ids and flags: for contains_gray_block, [1] asks for a tray
    /// with a group that fits nowhere, [0] for one without.
    /// </summary>
    private sealed class OneOfCondition(string numbers, Func<LumaretConditionData, float> value) : EqualCondition(numbers)
    {
        public override bool IsMatch(BaseConditionData data) => data is LumaretConditionData classic && IsAllowed(value(classic));
    }

    /// <summary>A range from 0 on takes in the boards below 0 too: an almost empty one has a complexity of about -15.</summary>
    private sealed class BoardComplexityCondition : FloatRangeCondition
    {
        private const float BelowEveryBoard = -10000;

        public BoardComplexityCondition(string numbers) : base(numbers)
        {
            // [0,5] becomes [-10000,5], so a complexity of -15 matches; a range starting at any
            // other number stays as written.
            if (Range is [0, ..])
                Range = [BelowEveryBoard, .. Range.Skip(1)];
        }

        public override bool IsMatch(BaseConditionData data) => data is LumaretConditionData classic && InRange(classic.CurComplexity);
    }

    /// <summary>
    /// Compares trays placed, not the streak, with the limit times the share. With a limit worth 20
    /// and a share of 0.5, 9 trays match and 10 do not. The share is 0 until SetMultiple is called,
    /// so before that no count from 0 up matches.
    /// </summary>
    private sealed class ConditionTargetStreak(string value, LumaretConditionHelper names) : SpecialValueCondition(value, names)
    {
        public override bool IsMatch(BaseConditionData data) => data is LumaretConditionData classic && IsBelow(classic.StepNum, data);
    }
}
