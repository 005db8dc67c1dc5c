namespace Lumaret.Generation;

/// <summary>Reads the plans and follows one as the round comes nearer to its target.</summary>
/// <param name="progress">The condition that a plan's parts are bounded by.</param>
public class DefaultRoundPlanHelper(GameStrategyEntry entry, string progress = "ts_range")
{
    protected GameStrategyEntry Entry => entry;

    /// <summary>Throws when the text does not have the shape of a list of plans.</summary>
    public RoundPlanConfig ParseConfig(string config) => new([.. JsonTree.ParseList(config).Select(ParsePlan)]);

    /// <returns>Null when the plan is unknown or has nothing for this moment.</returns>
    public string? GetWeaponPickerName(RoundPlanSetting setting, RoundPlanConfig config)
    {
        foreach (var choice in GetPlanConfig(setting.SelectPlanName, config)?.WeaponPickerSelectors.SelectMany(s => s.WeaponPickers) ?? [])
        {
            choice.Condition?.SetMultiple(setting.Ts);
            if (entry.ComparatorComponent.IsMatch(choice.IsMot ? setting.SpecialPlaneCondition : choice.Condition))
                return choice.PickerName;
        }
        Logging.LogError($"Plan \"{setting.SelectPlanName}\" has no module for this offer.");
        return null;
    }

    protected static PlanConfig? GetPlanConfig(string planName, RoundPlanConfig config) => config.Planes.FirstOrDefault(p => p.Name == planName);

    /// <summary>
    /// n bounds in percent of the target cut the round into n + 1 parts with a module each. Every other member of the
    /// object, the list of modules too, adds the first module as the choice for the scheduler's special condition.
    /// </summary>
    protected virtual PickerSelector GetPickerSelectorWithJsonData(JsonTree band)
    {
        if (DefaultJsonHelper.GetStringListValue(band, "module", null) is not { Count: > 0 } modules)
            throw new FormatException("A part of a plan names no module.");
        return new([.. band.Keys.SelectMany(key => key == progress ? ParseBands(band, modules) : [new PickerCondition(null, true, modules[0])])]);
    }

    private PlanConfig ParsePlan(JsonTree plan) => new(
        plan["script_name"]?.Text ?? throw new FormatException("A plan has no name."),
        [.. (plan["script_cfg"] ?? throw new FormatException("A plan has no parts.")).Values.Select(GetPickerSelectorWithJsonData)]);

    private IEnumerable<PickerCondition> ParseBands(JsonTree band, List<string> modules)
    {
        var bounds = DefaultJsonHelper.GetFloatListValue(band, progress, null);
        if (bounds == null || bounds.Count >= modules.Count)
        {
            Logging.LogError("The bounds of a plan do not fit its modules.");
            return [];
        }
        float[] edges = [0, .. bounds, -1];
        return edges.Zip(edges.Skip(1), modules).Select(part => new PickerCondition(
            entry.ComparatorComponent.CreateCondition(progress, $"[{part.First},{part.Second}]"),
            false,
            part.Third));
    }
}
