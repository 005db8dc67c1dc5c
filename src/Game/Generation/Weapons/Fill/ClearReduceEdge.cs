namespace Lumaret.Generation.Weapons;

/// <summary>Fills gaps and completes lines, without one of the shapes that it has offered last.</summary>
public sealed class ClearReduceEdge(GameStrategyEntry entry) : BaseWeapon(entry, 400, "400_fit_to_clear_3", WeaponType.ReduceEdge)
{
    // On rougher boards the diagonals serve as well.
    private const float ComplexityForIrregularBlocks = 300;

    private int[] lastOffer = [];

    protected override void InternalGenBlock()
    {
        int[] excluded = WeaponData.CurComplexity > ComplexityForIrregularBlocks ? [] : WeaponUtility.IrregularBlocks;
        if (lastOffer.Length > 0)
            excluded = [.. excluded, ArrayTools.RandomChoice(lastOffer)];
        FillAndClear(AllFillers, excluded);
        if (!IsMarked(0))
            OfferIfComplete(GetAddEdgeFlareBlockStruct());
        lastOffer = CacheBlockData.GetBlockIds();
    }
}
