using Lumaret.Platform;

namespace Lumaret.Generation.Weapons;

/// <summary>
/// Fills gaps without the shapes that the settings exclude and without one that it has offered last. The random shapes
/// that remain keep to that as well, as far as ten draws can achieve it.
/// </summary>
public class ClearReduceEdgeExcludeBlock(GameStrategyEntry entry, int weaponId = 401, string strategyName = "401_fit_small")
    : BaseWeapon(entry, weaponId, strategyName, WeaponType.ReduceEdge)
{
    private const int MostDraws = 10;

    private int[] lastOffer = [];

    protected sealed override void InternalGenBlock()
    {
        string settings = PlatformBridge.getConfigString("Application.WeaponConfig.Weapon401Blocks", "");
        int[] excluded = ArrayTools.SplitStringToIntArray(settings, ',');
        if (lastOffer.Length > 0)
            excluded = [.. excluded, ArrayTools.RandomChoice(lastOffer)];
        for (int draw = 0; draw < MostDraws && CacheBlockData.GetBlockIds().Intersect(excluded).Any(); draw++)
            Offer(WeaponTools.RandomGetId(StrategyEntry.GetBlockWeights(), OfferCount));
        Fill(excluded);
        lastOffer = CacheBlockData.GetBlockIds();
    }

    protected virtual void Fill(int[] excluded) => FillAndClear(AllFillers, excluded);
}

/// <summary>The same with the single cell, which serves only when earlier slots have smoothed the board a lot.</summary>
public sealed class ClearReduceEdgeExcludeBlockV2(GameStrategyEntry entry) : ClearReduceEdgeExcludeBlock(entry, 420, "420_fit_without_special")
{
    protected override void Fill(int[] excluded) =>
        FillAndClear(AllShapes, excluded, judgeSingleCellByBoard: true);
}
