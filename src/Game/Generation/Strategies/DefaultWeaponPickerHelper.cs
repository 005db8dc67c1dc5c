using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Lumaret.Generation.Strategies;

/// <summary>Reads the table of weapon modules and draws from them by weight.</summary>
public class DefaultWeaponPickerHelper(GameStrategyEntry entry)
{
    /// <exception cref="JsonException">The text does not have the shape of a list of modules.</exception>
    public WeaponPickerConfig ParseConfig(string config) => new([.. JArray.Parse(config).Children<JObject>().Select(ParseModule)]);

    /// <returns>Null when the module has no weapon for this moment.</returns>
    public string? GetWeaponName(string moduleName, WeaponPickerConfig config)
    {
        var module = config.Modules.FirstOrDefault(m => m.Name == moduleName);
        var arsenal = module?.WeaponAndConditions.FirstOrDefault(a => entry.ComparatorComponent.IsMatch(a.WeaponConditions));
        string? name = arsenal == null ? null : SelectWeapon(arsenal.Weapons);
        if (name == null)
            Host.Current.Warn($"Module \"{moduleName}\" has no weapon for this offer.");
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

    private Module ParseModule(JObject module) => new(
        (string?)module["module_name"] ?? throw new JsonException("A module has no name."),
        [.. from pair in (module["module_cfg"] as JArray ?? throw new JsonException("A module has no arsenals.")).Chunk(2)
            where pair.Length == 2
            select new WeaponAndCondition(entry.ComparatorComponent.CreateMultiCondition((JObject)pair[0]), ParseArsenal(pair[1]))]);

    // A label, then the weapons, each an object of one member that is named like the weapon.
    private static List<Weapon> ParseArsenal(JToken arsenal) =>
        [.. from weapon in arsenal[1]!.Children<JObject>()
            let member = weapon.Properties().Last()
            select new Weapon(
                member.Name,
                DefaultJsonHelper.GetFloatValue(member.Value, "weight", 0),
                DefaultJsonHelper.GetIntValue(member.Value, "max_use_count", -1))];
}
