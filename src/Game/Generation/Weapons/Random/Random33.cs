namespace Lumaret.Generation.Weapons;

/// <summary>Shapes that fit, every second one big. Big ones can come again, the others only once.</summary>
public sealed class Random33(GameStrategyEntry entry) : BaseWeapon(entry, 1200, "1200_random_big_3", WeaponType.Random)
{
    protected override void InternalGenBlock()
    {
        int[] fitting = [.. from block in StrategyEntry.GetBlockWeights()
                            where block.Weight > 0 && WeaponHelper.BlockCanPut(block.BlockId, Board)
                            select block.BlockId];
        if (fitting.Length == 0)
            return;
        var big = fitting.Where(WeaponUtility.BigBlocks.Contains).ToList();
        var small = fitting.Where(WeaponUtility.SmallBlocks.Contains).ToList();
        var middle = fitting.Where(id => !big.Contains(id) && !small.Contains(id)).ToList();
        for (int slot = 0; slot < OfferCount; slot++)
        {
            bool isBig = DefaultRandomHelper.Range(0, 2) == 0 && big.Count > 0;
            CacheBlockData.SetData(slot, isBig ? ArrayTools.RandomChoice(big) : Take(middle.Count > 0 ? middle : small));
        }
        Success = true;
    }

    private static int Take(List<int> ids)
    {
        int id = ArrayTools.RandomChoice(ids); // 0, which is a single cell, once all are taken
        ids.Remove(id);
        return id;
    }
}
