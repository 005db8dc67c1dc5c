namespace Lumaret.Generation.Weapons;

/// <summary>Leaves the offer to chance until the board is rough, then fills gaps until it is smooth again.</summary>
public class Variability : BaseWeapon
{
    private readonly (int WeaponId, float MinComplexity, float MaxComplexity)[] weaponQueue;
    private int current;

    public Variability(GameStrategyEntry entry)
        : this(entry, 900, (1201, float.MinValue, 430), (400, 200, float.MaxValue))
    {
    }

    /// <param name="weaponQueue">The weapons that take turns, and the complexities between which each goes on.</param>
    protected Variability(GameStrategyEntry entry, int weaponId, params (int, float, float)[] weaponQueue)
        : base(entry, weaponId, "", WeaponType.Custom) => this.weaponQueue = weaponQueue;

    protected sealed override void InternalGenBlock()
    {
        var (weapon, min, max) = weaponQueue[current];
        if (WeaponData.CurGenComplexity >= min && WeaponData.CurGenComplexity <= max)
        {
            weapon = StayWith(weapon);
        }
        else
        {
            current = (current + 1) % weaponQueue.Length;
            weapon = weaponQueue[current].WeaponId;
        }
        Log($"-{weapon}");
        UseWeapon(weapon);
        Success = true;
    }

    protected virtual int StayWith(int weapon) => weapon;
}

/// <summary>Roughens the board more often than not until it is rough, then smooths it again.</summary>
public sealed class Variability2(GameStrategyEntry entry) : Variability(entry, 901, (0, float.MinValue, 350), (405, 175, float.MaxValue))
{
    private const int ChanceOfRough = 71; // percent

    protected override int StayWith(int weapon) => weapon == 0 && DefaultRandomHelper.Range(0, 100) < ChanceOfRough ? 1 : weapon;
}

/// <summary>Goes round: an easy board, a middling one, a puzzle, and then help until the board is easy again.</summary>
public sealed class Variability3(GameStrategyEntry entry) : BaseWeapon(entry, 902, "", WeaponType.Custom)
{
    private static readonly (int[] Weapons, float MinComplexity, float MaxComplexity)[] States =
    [
        ([0, 400], float.MinValue, 99),
        ([0, 4071], 100, 374),
        ([990], WeaponUtility.MaxComplexity, WeaponUtility.MaxComplexity), // for a single offer
        ([405, 4071], 100, float.MaxValue),
    ];

    private int current;

    protected override void InternalGenBlock()
    {
        var (weapons, min, max) = States[current];
        if (WeaponData.CurGenComplexity < min || WeaponData.CurGenComplexity > max)
        {
            current = (current + 1) % States.Length;
            weapons = States[current].Weapons;
        }
        int weapon = ArrayTools.RandomChoice(weapons);
        Log($"-{weapon}");
        Success = UseWeapon(weapon);
    }
}
