namespace Lumaret.Generation.Weapons;

/// <summary>Three shapes by weight, without the single cell. It also serves for weapons that nobody knows.</summary>
public class RandomOfferBlock : BaseWeapon
{
    public RandomOfferBlock(GameStrategyEntry entry) : this(entry, 0, "0_random_3")
    {
    }

    protected RandomOfferBlock(GameStrategyEntry entry, int weaponId, string strategyName)
        : base(entry, weaponId, strategyName)
    {
    }

    protected override void InternalGenBlock()
    {
        var pool = StrategyEntry.GetBlockWeights();
        var others = pool.Where(block => block.BlockId != 1).ToList();
        Offer(WeaponTools.RandomGetId(others.Count > 0 ? others : pool, OfferCount));
        Success = true;
    }
}
