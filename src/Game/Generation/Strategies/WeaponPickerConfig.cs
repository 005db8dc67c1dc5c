namespace Lumaret.Generation;

/// <summary>Modules of weapons, found by name.</summary>
public sealed record WeaponPickerConfig(IReadOnlyList<Module> Modules);

/// <summary>Arsenals, of which the first whose conditions all hold is used.</summary>
public sealed record Module(string Name, IReadOnlyList<WeaponAndCondition> WeaponAndConditions);

public sealed record WeaponAndCondition(MultiCondition WeaponConditions, IReadOnlyList<Weapon> Weapons);

/// <summary>A weapon by its name in the tables. The same name in two arsenals is counted for each alone.</summary>
/// <param name="usedLimit">-1 for no limit; a limit of n lets the weapon be drawn n + 1 times.</param>
public sealed class Weapon(string name, float weight, int usedLimit)
{
    private int used;

    public float Weight => weight;

    public bool IsLimited => usedLimit != -1 && used > usedLimit;

    /// <returns>The weapon's name.</returns>
    public string Use()
    {
        used++;
        return name;
    }
}
