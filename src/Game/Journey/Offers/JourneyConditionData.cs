using Lumaret.Generation;
using Lumaret.Generation.Weapons;

namespace Lumaret.Journey;

/// <summary>A level that wants a tray: all that its offer goes by.</summary>
public sealed class JourneyConditionData : BaseConditionData
{
    /// <summary>What it takes to empty each cell, as [x, y]; 0 for an empty one.</summary>
    public required int[,] Board
    {
        get;
        init => (field, CurComplexity) = (value, WeaponHelper.GetWeightValue(value));
    }

    /// <summary>Points or items so far, as many as count.</summary>
    public required int Progress { get; init; }

    /// <summary>The points or items that the level asks for.</summary>
    public required int Goal { get; init; }

    /// <summary>How far the player is, counted through all series.</summary>
    public required int LevelId { get; init; }

    /// <summary>The series, and how many levels it has.</summary>
    public int JourneyId { get; init; }

    public int LevelCount { get; init; }

    /// <summary>Levels won ever.</summary>
    public int TotalPass { get; init; }

    /// <summary>How the player has fared, and what the last offers have settled. The next one writes into it.</summary>
    public required JStrategyData History { get; init; }

    public float CurComplexity { get; private init; }

    /// <summary>The progress in percent, measured by the target that the last offer has settled.</summary>
    public int CurRange => GetProgress(Progress, Goal, History.JourneyFuuuTarget);

    public override float CurScore => 0;

    /// <param name="fuuuTarget">Takes a tenth of the goal away for each 1; below 0 it adds to it.</param>
    /// <returns>A goal of which nothing is left gives a progress that no part of a plan is for.</returns>
    private static int GetProgress(int progress, int goal, float fuuuTarget)
    {
        float seen = MathF.Round((1 - fuuuTarget / 10) * goal);
        return seen == 0 ? int.MinValue : (int)(progress * 100f / seen);
    }
}

/// <summary>The journey as its strategies see it.</summary>
internal sealed class JourneyStrategyData(JourneyConditionData level) : BaseStrategyData
{
    public override BaseConditionData BaseConditionData => level;

    public override int GetRoundId => level.LevelId;
}

/// <summary>The conditions of the journey by the names that its texts use.</summary>
internal sealed class JourneyConditionsHelper : DefaultConditionsHelper
{
    public override Condition? CreateCondition(string name, string value) => base.CreateCondition(name, value) ?? name switch
    {
        "step_num_range" => InRange(value, static level => level.History.JourneyCreateBlockGroupStep),
        "board_complexity" => InRange(value, static level => Math.Max(0, level.CurComplexity) / StrategyUtility.MaxComplexity),
        "target_range" => InRange(value, static level => level.CurRange),
        _ => null,
    };

    private static RangeCondition<JourneyConditionData> InRange(string numbers, Func<JourneyConditionData, float> value) => new(numbers, value);
}
