namespace Lumaret.Generation;

/// <summary>Plans for a round, found by name.</summary>
public sealed record RoundPlanConfig(IReadOnlyList<PlanConfig> Planes);

public sealed record PlanConfig(string Name, IReadOnlyList<PickerSelector> WeaponPickerSelectors);

/// <summary>Ways through the round, tried in this order.</summary>
public sealed record PickerSelector(IReadOnlyList<PickerCondition> WeaponPickers);

/// <summary>The module of weapons for as long as a condition holds.</summary>
/// <param name="IsMot">Taken when the special condition holds that came with the scheduler's choice, not by one of its own.</param>
public sealed record PickerCondition(Condition? Condition, bool IsMot, string PickerName);
