namespace Lumaret.Generation.Weapons;

/// <summary>
/// Fills gaps with ordinary shapes on a board that has some. The first shape of its last offer is left out when that was
/// made a short while ago, and stays left out until another takes its place.
/// </summary>
public sealed class ClearReduceEdgeBlock0To31(GameStrategyEntry entry) : BaseWeapon(entry, 4001, "4001_fit_easy", WeaponType.ReduceEdge)
{
    private const int ShortWhile = 2; // trays

    private (int FirstId, int GenBlockCount)? lastOffer;
    private int[] excludeArr = [];

    protected override void InternalGenBlock()
    {
        if (IsBoardNearlyEmpty)
            return;
        if (lastOffer is var (firstId, count) && WeaponData.GenBlockCount - count <= ShortWhile)
            excludeArr = [firstId];
        FillAndClear(NormalFillers, excludeArr);
        lastOffer = (CacheBlockData.WeaponBlocks[0].Id, WeaponData.GenBlockCount);
    }
}
