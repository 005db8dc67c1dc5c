/*
 * Asks a state machine, set up from the built-in config of one chapter, which weapon shall make
 * the offer, and runs that one; the sealed classes differ only in weapon id and chapter.
 */
namespace Lumaret.Generation.Weapons;

/// <summary>Lets other weapons make the offers, in the waves of a segment, which goes on across rounds here.</summary>
public abstract class BaseStateWeapon(GameStrategyEntry entry, int weaponId, int chapterId) : BaseWeapon(entry, weaponId, "", WeaponType.Variability)
{
    /// <summary>
    /// Built at first use and then kept, so its state carries over from offer to offer.
    /// </summary>
    private WeaponStateMachine Machine =>
        field ??= new(WeaponStateConfig.BuiltIn.First(config => config.ChapterId == chapterId), StrategyEntry.ComparatorComponent);

    protected sealed override void InternalGenBlock()
    {
        if (Machine.GetWeaponId() is not { } weapon)
            return;
        Log($"({weapon})");
        Success = UseWeapon(weapon);
        // The machine moves on by successes alone: a failed offer is not reported to it.
        if (Success)
            Machine.WeaponSuccess();
    }
}

public sealed class VariabilityWeapon9341(GameStrategyEntry entry) : BaseStateWeapon(entry, 9341, chapterId: 100001);

public sealed class VariabilityWeapon9342(GameStrategyEntry entry) : BaseStateWeapon(entry, 9342, chapterId: 100002);

public sealed class VariabilityWeapon9343(GameStrategyEntry entry) : BaseStateWeapon(entry, 9343, chapterId: 100003);
