namespace Lumaret.Generation.Weapons;

/// <summary>
/// A grey shape, which fits nowhere yet, with the shape that completes a line and makes room for it; and another grey one.
/// </summary>
public class GreyBlockCanPut(GameStrategyEntry entry, int weaponId = 93, string strategyName = "93_kill_grey_can_put_grey")
    : BaseWeapon(entry, weaponId, strategyName, WeaponType.SolveGray)
{
    protected override void InternalGenBlock()
    {
        var grey = OfferGreyCanPut();
        if (grey.Count >= 2)
            CacheBlockData.SetData(2, ArrayTools.RandomChoice(grey));
    }

    /// <returns>The grey shapes of the pool.</returns>
    protected List<int> OfferGreyCanPut(params int[] deathBlockExclude)
    {
        var fitting = new List<int>();
        var grey = WeaponHelper.GetDeathBlock(-1, Board, ShuffledPool(), fitting);
        grey.RemoveAll(deathBlockExclude.Contains);
        if (FindRescue([.. fitting], [.. grey], Board, out var key, out var rescued))
        {
            CacheBlockData.SetData(0, key);
            CacheBlockData.SetData(1, rescued.Id);
            Success = true;
        }
        return grey;
    }
}

/// <summary>The same with a random third shape.</summary>
public sealed class GreyBlockCanPutAndRandom(GameStrategyEntry entry) : GreyBlockCanPut(entry, 931, "931_kill_grey_can_put_random")
{
    protected override void InternalGenBlock() => OfferGreyCanPut();
}

/// <summary>The same with a random third shape and never the square. Without a rescue it offers shapes that complete no line.</summary>
public sealed class GreyBlockCanPutExclude33(GameStrategyEntry entry) : GreyBlockCanPut(entry, 932, "932_death_grey_can_put_white")
{
    protected override void InternalGenBlock()
    {
        OfferGreyCanPut(WeaponUtility.Square);
        if (!Success)
            OfferIfComplete(GetAddEdgeFlareBlockStruct());
    }
}
