/*
 * Searches the pool in shuffled order, so the same board can yield different offers.
 */
namespace Lumaret.Generation.Weapons;

/// <summary>Three shapes that fit nowhere.</summary>
public sealed class GreyBlock(GameStrategyEntry entry) : BaseWeapon(entry, 98, "98_kill_grey3", WeaponType.Death)
{
    protected override void InternalGenBlock()
    {
        var grey = WeaponHelper.GetDeathBlock(OfferCount, Board, ShuffledPool());
        Offer([.. grey]);
        // A shorter find is still offered, but not as a success.
        Success = grey.Count == OfferCount;
    }
}
