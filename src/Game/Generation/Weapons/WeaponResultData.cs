namespace Lumaret.Generation.Weapons;

/// <summary>What a weapon offers. It belongs to the weapon, whose next run writes over it.</summary>
public sealed class WeaponResultData
{
    public GenBlockData GenBlockData { get; } = new();

    /// <summary>Whether the weapon has achieved what it is made for. The offer counts either way.</summary>
    public bool IsSuccess { get; set; }

    /// <summary>Whether the search was cut short. Then the offer also depends on how fast the machine is.</summary>
    public bool IsTimeOut { get; set; }

    /// <summary>Which other weapons have served, for those that choose between several.</summary>
    public string Logs { get; set; } = "";
}
