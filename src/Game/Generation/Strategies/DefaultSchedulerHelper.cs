namespace Lumaret.Generation;

/// <summary>Goes through the rules in a circle, one rule a round, and remembers where it stands.</summary>
public sealed class DefaultSchedulerHelper(GameStrategyEntry entry)
{
    private const string RuleIndexKey = "DefaultSchedulerHelper.CurRuleIndexKey",
        RoundIdKey = "DefaultSchedulerHelper.SchedulerRuleRoundID",
        SettingKey = "DefaultSchedulerHelper.RoundPlanSettingKey";

    private readonly RoundPlanSetting setting = StoredJson.Read(Host.Current.Store, SettingKey, new RoundPlanSetting());
    private int ruleIndex = StoredJson.Read(Host.Current.Store, RuleIndexKey, -1);
    private int roundId = StoredJson.Read(Host.Current.Store, RoundIdKey, -1);

    /// <summary>Throws when the text does not have the shape of a list of rules.</summary>
    public IReadOnlyList<SchedulerRule> ParseConfig(string config) => [.. JsonTree.ParseList(config).Select(ParseRule).OfType<SchedulerRule>()];

    /// <returns>The choice for this round. Without any rule it names no plan.</returns>
    public RoundPlanSetting GetRoundPlanSetting(IReadOnlyList<SchedulerRule> rules, BaseStrategyData data)
    {
        bool isNewRound = data.GetRoundId != roundId;
        if (isNewRound || setting.RoundId != roundId)
        {
            // A new round's choice still bears the old round's id: its target is worked out once more at the second
            // request, and only then stays.
            SelectRule(rules, isNewRound);
            setting.RoundId = roundId;
        }
        if (isNewRound)
        {
            roundId = data.GetRoundId;
            PrefsHelper.SetData(RoundIdKey, roundId);
        }
        PrefsHelper.SetData(SettingKey, setting);
        return setting;
    }

    private void SelectRule(IReadOnlyList<SchedulerRule> rules, bool advance)
    {
        if (rules.Count == 0)
        {
            setting.SelectPlanName = "";
            return;
        }
        ruleIndex = Math.Max(0, advance ? ruleIndex + 1 : ruleIndex);
        if (ruleIndex >= rules.Count)
            ruleIndex = 0;
        PrefsHelper.SetData(RuleIndexKey, ruleIndex);

        var rule = rules[ruleIndex];
        float factor = 1 - rule.FuuTarget / 10;
        setting.SelectPlanName = rule.ScriptName;
        setting.Ts = entry.ComparatorComponent.GetSpecialValue(rule.Ts);
        if (rule.SpecialPurpose == null)
        {
            setting.Ts *= factor;
            return;
        }
        rule.SpecialPurpose.SetMultiple(factor);
        setting.SpecialPlaneCondition = rule.SpecialPurpose;
    }

    private SchedulerRule? ParseRule(JsonTree rule)
    {
        if (rule["ts"] is not { } target || SpecialValue.Create(target) is not { } ts)
        {
            Logging.LogError($"A scheduler rule has no target: {rule}");
            return null;
        }
        Condition? purpose = null;
        foreach (string key in rule.Keys.Where(k => k is not ("fuuu_target" or "script_name" or "ts")))
            purpose = entry.ComparatorComponent.CreateCondition(key, rule[key]?.Text ?? "");
        return new(rule["script_name"]?.Text ?? "", ts, DefaultJsonHelper.GetFloatValue(rule, "fuuu_target", 0), purpose);
    }
}
