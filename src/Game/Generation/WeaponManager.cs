using Lumaret.Generation.Weapons;
using Lumaret.Platform;

namespace Lumaret.Generation;

/// <summary>Runs the weapons of one game and notes for developers what each has done.</summary>
public sealed class WeaponManager(StrategyWeaponComponent weapons)
{
    private static readonly Parameter RandomWeapon =
        new(NavrelTopic.WeaponExperiment, "weapon_experiment", """{"activeDay": 7, "probability": 0.5}""");

    /// <summary>The planned weapon, or any other: an experiment with players who have known the game for some days.</summary>
    public int Choose(int plannedId, out bool isRandom)
    {
        isRandom = IsRandomWeaponDue();
        return isRandom ? weapons.RandomWeapon() : plannedId;
    }

    /// <returns>The weapon's own result, which its next run writes over.</returns>
    public WeaponResultData UseWeapon(int weaponId, WeaponInputData input)
    {
        var result = weapons.UseWeapon(weaponId, input);
        Logging.Log($"Weapon {weaponId}: {string.Join(", ", result.GenBlockData.GetBlockIds())} {result.Logs}");
        if (result.IsTimeOut)
            Logging.LogWarning($"Weapon {weaponId} ran out of time. This round's seed will not give the same round again.");
        return result;
    }

    private static bool IsRandomWeaponDue()
    {
        long age = TimeTools.GetCurrentMSTime() - GlobalGameData.Instance.FirstOpenAppTimeTick;
        return age > RandomWeapon.Int("activeDay", 7) * TimeTools.OneDayMM
            && DefaultRandomHelper.Range(0f, 1f) <= RandomWeapon.Float("probability", 0.5f);
    }
}
