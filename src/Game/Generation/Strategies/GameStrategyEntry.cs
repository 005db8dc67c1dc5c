using Lumaret.Generation.Weapons;

namespace Lumaret.Generation;

/// <summary>
/// The strategies of one game: what its tables say about weapons and shapes, and the conditions they are written in.
/// Conditions come first, since everything else is written with them; hand over the round's data before asking.
/// </summary>
public class GameStrategyEntry
{
    public GameStrategyEntry() => WeaponComponent = new StrategyWeaponComponent(this);

    public ComparatorComponent ComparatorComponent { get; } = new();

    public BlockWeightComponent BlockWeightComponent { get; } = new();

    public WeaponPickerComponent WeaponPickerComponent { get; } = new();

    public RoundPlanComponent RoundPlanComponent { get; protected init; } = new();

    public SchedulerComponent SchedulerComponent { get; protected init; } = new();

    /// <summary>Empty until the weapons are registered.</summary>
    public StrategyWeaponComponent WeaponComponent { get; }

    /// <summary>Without any segment until it is told to read them.</summary>
    public StrategyStateWeaponComponent StateWeaponComponent { get; } = new();

    /// <summary>The pool that shapes are drawn from at the moment; never empty.</summary>
    public IReadOnlyList<BlockWeight> GetBlockWeights() =>
        BlockWeightComponent.GetBlockWeights() ?? [new BlockWeight(StrategyUtility.DefaultBlockId, 1)];

    /// <summary>The weapon's name for the next offer: the scheduler names a plan, the plan a module, the module a weapon.</summary>
    public string GetStrategy(BaseStrategyData data)
    {
        ComparatorComponent.UpdateData(data);
        var setting = SchedulerComponent.GetRoundPlanSetting(data);
        return WeaponPickerComponent.GetWeaponName(RoundPlanComponent.GetWeaponPickerName(setting));
    }
}
