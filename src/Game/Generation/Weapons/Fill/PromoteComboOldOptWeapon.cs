namespace Lumaret.Generation.Weapons;

/// <summary>
/// One shape that completes three lines at once, or two of which the second does; else shapes that smooth the board without
/// being able to complete a line.
/// </summary>
public sealed class PromoteComboOldOptWeapon(GameStrategyEntry entry) : BaseWeapon(entry, 416, "416_fit_consecutive_clear", WeaponType.ReduceEdge)
{
    private const int Lines = 3;

    private static ReadOnlySpan<int> Clearing => WeaponHelper.ShapesDown(WeaponUtility.MaxBlockId, 3);

    protected override void InternalGenBlock()
    {
        var single = WeaponHelper.GetBlockCanClearMost(Clearing, Board, out int lines);
        if (lines >= Lines)
        {
            CacheBlockData.SetData(0, single);
            Success = true;
            return;
        }
        foreach (int id in AllShapes)
        {
            var first = WeaponHelper.GetBlockEdgeMinPos(id, Board);
            if (!first.IsFound)
                continue;
            var second = WeaponHelper.GetBlockCanClearGreater(Clearing, Board.With(first).Clear(), Lines);
            if (!second.IsFound)
                continue;
            Offer([second, first]); // the player has to find out which comes first
            Success = true;
            return;
        }
        var smoothing = WeaponHelper.GetAllBlockEdgeReduceNotClear(WeaponHelper.ShapesDown(WeaponUtility.MaxNormalBlockId, 3), Board);
        Offer([.. smoothing.Take(OfferCount)]);
    }
}
