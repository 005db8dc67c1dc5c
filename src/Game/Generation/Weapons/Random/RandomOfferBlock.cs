namespace Lumaret.Generation.Weapons;

/// <summary>Three shapes by weight, without the single cell. It also serves for weapons that nobody knows.</summary>
public class RandomOfferBlock(GameStrategyEntry entry, int weaponId = 0, string strategyName = "0_random_3")
    : BaseWeapon(entry, weaponId, strategyName, WeaponType.Random)
{
    protected override void InternalGenBlock()
    {
        var pool = StrategyEntry.GetBlockWeights();
        var others = pool.Where(block => block.BlockId != 1).ToList();
        Offer(WeaponTools.RandomGetId(others.Count > 0 ? others : pool, OfferCount));
        Success = true;
    }
}
