using Lumaret.Generation.Strategies;

namespace Lumaret.Generation.Weapons;

/// <summary>All weapons, each made once, by id and by the name that configurations use.</summary>
public sealed class StrategyWeaponComponent(GameStrategyEntry entry)
{
    private readonly Dictionary<int, BaseWeapon> weapons = [];
    private readonly Dictionary<string, BaseWeapon> strategyWeapons = [];

    public IReadOnlyDictionary<string, BaseWeapon> StrategyWeaponDict => strategyWeapons;

    public IReadOnlyCollection<BaseWeapon> Weapons => weapons.Values;

    /// <summary>Makes the weapons. Some hold conditions, so the entry has to know those by now.</summary>
    public void RegisterAllWeapons()
    {
        Register(new RandomOfferBlock(entry));
    }

    public WeaponResultData UseWeapon(int weaponId, WeaponInputData input) => GetWeaponById(weaponId).GetGeneratedWeapon(input);

    /// <summary>The weapon, or the random offer when there is none of this id.</summary>
    public BaseWeapon GetWeaponById(int id) => weapons.TryGetValue(id, out var weapon) ? weapon : SubstituteFor(id);

    public BaseWeapon GetWeaponWithStrategyName(string name) => strategyWeapons.TryGetValue(name, out var weapon) ? weapon : SubstituteFor(name);

    /// <summary>The id of any weapon.</summary>
    public int RandomWeapon() => ArrayTools.RandomChoice([.. weapons.Keys]);

    private void Register(BaseWeapon weapon)
    {
        weapons.Add(weapon.WeaponId, weapon);
        if (weapon.WeaponStrategyName != "")
            strategyWeapons.Add(weapon.WeaponStrategyName, weapon);
    }

    private BaseWeapon SubstituteFor(object weapon)
    {
        Logging.LogWarning($"Weapon {weapon} is not registered; the random offer serves.");
        return weapons[0];
    }
}
