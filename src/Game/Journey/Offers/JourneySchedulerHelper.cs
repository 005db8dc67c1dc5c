using Lumaret.Generation;

namespace Lumaret.Journey;

/// <summary>By which plan a level is dealt, and how much harder than usual. Saved by the names of its members.</summary>
public sealed class JourneyRoundPlanSetting
{
    /// <summary>The level that it was made for.</summary>
    public int LevelId { get; set; } = -1;

    public string SelectPlanName { get; set; } = "";

    /// <summary>Takes a tenth of the goal away for each 1, so that the plan's hard parts come early; below 0 it is the other way round.</summary>
    public float Fuuu { get; set; }
}

/// <summary>
/// Chooses plan and target for each tray. It goes by the rules anew every time, so within an attempt only chance, revives and
/// plans that take turns make a difference.
/// </summary>
/// <param name="owner">Sets apart what is saved when it is not the player who plays.</param>
internal sealed class JourneySchedulerHelper(string owner)
{
    private const string PlanKey = "JourneySchedulerHelper.JourneyCurPlanRoundKey", CycleKey = "JourneySchedulerHelper.JourneyCurSingleLvFuuuTargetCycleKey";

    private readonly JourneyRoundPlanSetting plan = StoredJson.Read(Host.Current.Store, PlanKey + owner, new JourneyRoundPlanSetting());
    private int attempt = StoredJson.Read(Host.Current.Store, CycleKey + owner, 0); // its place in the cycle

    public JourneySchedulerConfig Config { get; } = new();

    /// <summary>An attempt begins. At the first of a level the count begins anew once its first tray is dealt.</summary>
    public void AddCurSingleFuuuTargetCycle() => SetAttempt(attempt + 1);

    /// <returns>The choice for this tray; the next one writes over it.</returns>
    public JourneyRoundPlanSetting GetRoundPlanSetting(JourneyConditionData level)
    {
        bool isNewLevel = plan.LevelId != level.LevelId;
        if (isNewLevel)
        {
            SetAttempt(0);
            plan.LevelId = level.LevelId;
        }
        if (FindRule(level.LevelCount) is { } rule)
            UseRule(rule, level);
        if (Config.Players.FirstOrDefault(player => player.Condition(level)) is { } special)
            UseRule(special, level.History, isNewLevel);
        if (FindPlans()?.TakePlanName() is { Length: > 0 } name)
            plan.SelectPlanName = name;
        PrefsHelper.SetData(PlanKey + owner, plan);
        return plan;
    }

    private JourneySchedulerRule? FindRule(int levelCount) =>
        Config.Levels.FirstOrDefault(rule => rule.LevelCount == levelCount)
        ?? Config.Levels.LastOrDefault(rule => rule.LevelCount > levelCount)
        ?? Config.Levels.FirstOrDefault();

    private void UseRule(JourneySchedulerRule rule, JourneyConditionData level)
    {
        int target = Math.Clamp(level.LevelId, 0, rule.FuuuTargets.Count - 1);
        plan.Fuuu = rule.FuuuTargets[target];
        foreach (var adjustment in Config.LevelAdjustments)
        {
            var series = adjustment.Series.FirstOrDefault(s => s.JourneyId == level.JourneyId && s.LevelIds.Contains(target) && s.FuuuTargets.Count > target);
            plan.Fuuu = series?.FuuuTargets[target] ?? plan.Fuuu;
        }
        plan.SelectPlanName = rule.LevelPlans.FirstOrDefault(p => p.LevelIds.Contains(level.LevelId))?.PlanName ?? rule.PlanName;
        plan.Fuuu += GetChangeByAttempt(rule.LevelCount, level.LevelId);
        level.History.JourneyOriginalFuuuTarget = plan.Fuuu;
    }

    private float GetChangeByAttempt(int levelCount, int levelId)
    {
        var (cycle, levels) = Config.Attempts;
        if (levels.Count == 0)
            return 0;
        cycle = levels.FirstOrDefault(l => l.Cycle.Count > 0 && l.LevelCount == levelCount && l.LevelIds.Contains(levelId))?.Cycle ?? cycle;
        if (attempt < 0 || attempt >= cycle.Count) // no game saves one below 0
            SetAttempt(0);
        return cycle.Count > 0 ? cycle[attempt] : 0;
    }

    private void SetAttempt(int value) => PrefsHelper.SetData(CycleKey + owner, attempt = value);

    private void UseRule(JourneySpecialSchedulerRule rule, JStrategyData history, bool isNewLevel)
    {
        if (rule.Type == JourneySpecialSchedulerRule.Adj)
        {
            plan.Fuuu += rule.FuuuTargets[0] * history.ReviveCountRound;
        }
        else if (rule.Type != JourneySpecialSchedulerRule.Owr && !isNewLevel)
        {
            Logging.LogError($"The journey's rules know no type \"{rule.Type}\".");
            return;
        }
        else
        {
            plan.Fuuu = rule.FuuuTargets.Count == 1 && !isNewLevel ? rule.FuuuTargets[0] : DrawOnceAnAttempt(rule, history);
            history.JourneyOriginalFuuuTarget = plan.Fuuu;
        }
        plan.SelectPlanName = rule.PlanName;
    }

    /// <summary>Draws a target with the attempt's first tray, or keeps the level's, and stays with it.</summary>
    private float DrawOnceAnAttempt(JourneySpecialSchedulerRule rule, JStrategyData history)
    {
        if (history.IsNewJourneyFirstStepGame)
            history.NewJourneyFirstWinFuuu = DefaultRandomHelper.Range(1, 101) > (int)(rule.Prob * 100) ? plan.Fuuu : Draw(rule);
        return history.NewJourneyFirstWinFuuu;
    }

    private static float Draw(JourneySpecialSchedulerRule rule)
    {
        var (targets, weights) = (rule.FuuuTargets, rule.Weights);
        return weights.Take(targets.Count).Sum() > 0
            ? ArrayTools.RandomChoice(targets, i => i < weights.Count ? weights[i] : 0)
            : targets[0];
    }

    /// <summary>The plans for this target, or for the nearest ones beyond either end.</summary>
    private JourneySchedulerScript? FindPlans()
    {
        if (Config.PlansByTarget is not [var first, ..] all)
            return null;
        var plans = all.FirstOrDefault(p => plan.Fuuu > p.Range[0] && plan.Fuuu <= p.Range[1])
            ?? (plan.Fuuu <= first.Range[0] ? first : plan.Fuuu > all[^1].Range[1] ? all[^1] : null);
        if (plans == null)
            Logging.LogError($"The journey has no plans for the target {plan.Fuuu}.");
        return plans;
    }
}
