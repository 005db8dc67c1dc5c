using Lumaret.Generation.Weapons;

namespace Lumaret.Generation;

/// <summary>Runs the weapons of one game and notes for developers what each has done.</summary>
public sealed class WeaponManager(StrategyWeaponComponent weapons)
{
    /// <returns>The weapon's own result, which its next run writes over.</returns>
    public WeaponResultData UseWeapon(int weaponId, WeaponInputData input)
    {
        var result = weapons.UseWeapon(weaponId, input);
        Logging.Log($"Weapon {weaponId}: {string.Join(", ", result.GenBlockData.GetBlockIds())} {result.Logs}");
        if (result.IsTimeOut)
            Logging.LogWarning($"Weapon {weaponId} ran out of time. This round's seed will not give the same round again.");
        return result;
    }

    /// <summary>The id of any weapon.</summary>
    public int RandomWeapon() => weapons.RandomWeapon();
}
