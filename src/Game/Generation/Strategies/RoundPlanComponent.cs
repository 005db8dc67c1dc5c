namespace Lumaret.Generation;

/// <summary>Tells which module of weapons serves the round at the moment.</summary>
public class RoundPlanComponent
{
    protected DefaultRoundPlanHelper? RoundPlanHelper { get; private set; }

    protected RoundPlanConfig RoundPlanConfig { get; private set; } = new([]);

    public void Init(string config, DefaultRoundPlanHelper helper)
    {
        RoundPlanConfig = helper.ParseConfig(config);
        RoundPlanHelper = helper;
    }

    /// <returns>An empty text when there is none.</returns>
    public string GetWeaponPickerName(RoundPlanSetting setting) => RoundPlanHelper?.GetWeaponPickerName(setting, RoundPlanConfig) ?? "";
}
