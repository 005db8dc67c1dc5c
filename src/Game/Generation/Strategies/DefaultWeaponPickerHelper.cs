namespace Lumaret.Generation;

/// <summary>Reads the table of weapon modules and draws from them by weight.</summary>
public class DefaultWeaponPickerHelper(GameStrategyEntry entry)
{
    /// <summary>Throws when the text does not have the shape of a list of modules.</summary>
    public WeaponPickerConfig ParseConfig(string config) => new([.. JsonTree.ParseList(config).Select(ParseModule)]);

    /// <returns>Null when the module has no weapon for this moment.</returns>
    public string? GetWeaponName(string moduleName, WeaponPickerConfig config)
    {
        var module = config.Modules.FirstOrDefault(m => m.Name == moduleName);
        var arsenal = module?.WeaponAndConditions.FirstOrDefault(a => entry.ComparatorComponent.IsMatch(a.WeaponConditions));
        string? name = arsenal == null ? null : SelectWeapon(arsenal.Weapons);
        if (name == null)
            Logging.LogError($"Module \"{moduleName}\" has no weapon for this offer.");
        return name;
    }

    protected virtual string? SelectWeapon(IReadOnlyList<Weapon> weapons)
    {
        var candidates = weapons.Where(w => !w.IsLimited).ToList();
        float left = DefaultRandomHelper.Range(0f, candidates.Sum(w => w.Weight));
        foreach (var weapon in candidates)
        {
            left -= weapon.Weight;
            if (left < 0)
                return weapon.Use();
        }
        return null;
    }

    private Module ParseModule(JsonTree module) => new(
        module["module_name"]?.Text ?? throw new FormatException("A module has no name."),
        [.. from pair in (module["module_cfg"] ?? throw new FormatException("A module has no arsenals.")).Values.Chunk(2)
            where pair.Length == 2
            select new WeaponAndCondition(entry.ComparatorComponent.CreateMultiCondition(pair[0]), ParseArsenal(pair[1]))]);

    /// <summary>A label, then the weapons, each an object whose last member is named like the weapon.</summary>
    private static List<Weapon> ParseArsenal(JsonTree arsenal) =>
        [.. from weapon in arsenal[1].Values
            let name = weapon.Keys.Last()
            select new Weapon(name, DefaultJsonHelper.GetFloatValue(weapon[name], "weight", 0), DefaultJsonHelper.GetIntValue(weapon[name], "max_use_count", -1))];
}
