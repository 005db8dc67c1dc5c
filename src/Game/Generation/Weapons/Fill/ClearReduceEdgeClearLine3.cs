namespace Lumaret.Generation.Weapons;

/// <summary>Three lines are enough; the diagonals and the shapes of its last offer are left out.</summary>
public class ClearReduceEdgeClearLine3(GameStrategyEntry entry, int weaponId = 4072, string strategyName = "4072_fit_reduce_combo3")
    : ClearReduceEdgeMax(entry, weaponId, strategyName)
{
    private int[] lastOffer = [];

    protected override void InternalGenBlock()
    {
        if (IsBoardNearlyEmpty)
            return;
        OfferMultiClear(minClearLineNum: 3, [.. WeaponUtility.IrregularBlocks, .. lastOffer]);
        lastOffer = CacheBlockData.GetBlockIds();
    }

    protected void ForgetLastOffer() => lastOffer = [];
}

/// <summary>The same, but a single shape that completes three lines at once is enough, with two by chance.</summary>
public sealed class ClearReduceEdgeClearLine3LimitRandom(GameStrategyEntry entry) : ClearReduceEdgeClearLine3(entry, 4073, "4073_fit_reduce_random")
{
    protected override void InternalGenBlock()
    {
        var single = IsBoardNearlyEmpty
            ? GenBlockStruct.None
            : WeaponHelper.GetBlockCanClearGreater(WeaponHelper.ShapesDown(41, 1), Board, minClearNum: 3, WeaponUtility.IrregularBlocks);
        if (!single.IsFound)
        {
            base.InternalGenBlock();
            return;
        }
        CacheBlockData.SetData(0, single);
        ForgetLastOffer();
        Success = true;
    }
}
