namespace Lumaret.Generation;

/// <summary>Draws a weapon out of a module that the round plan has named.</summary>
public sealed class WeaponPickerComponent
{
    private DefaultWeaponPickerHelper? pickerHelper;
    private WeaponPickerConfig weaponPickerConfig = new([]);

    public void Init(string config, DefaultWeaponPickerHelper helper)
    {
        weaponPickerConfig = helper.ParseConfig(config);
        pickerHelper = helper;
    }

    /// <returns>"random" when no weapon can be chosen.</returns>
    public string GetWeaponName(string moduleName) => pickerHelper?.GetWeaponName(moduleName, weaponPickerConfig) ?? StrategyUtility.DefaultWeaponName;
}
