namespace Lumaret.Generation.Weapons;

/// <summary>Fills gaps with ordinary shapes.</summary>
public sealed class ClearReduceEdgeCurCanBlockArr(GameStrategyEntry entry) : BaseWeapon(entry, 410, "410_fit_pool_0", WeaponType.ReduceEdge)
{
    protected override void InternalGenBlock() => FillAndClear(NormalFillers);
}

/// <summary>Fills gaps with any shapes but the diagonals.</summary>
public sealed class ClearReduceEdgeExcludeSpecialBlock(GameStrategyEntry entry)
    : BaseWeapon(entry, 409, "409_fit_without_special", WeaponType.ReduceEdge)
{
    protected override void InternalGenBlock() => FillAndClear(AllFillers, WeaponUtility.IrregularBlocks);
}

/// <summary>Fills gaps on a board that is cleared after each shape.</summary>
public sealed class ClearReduceEdgeClearBoard(GameStrategyEntry entry) : BaseWeapon(entry, 411, "411_fit_best_clear_3", WeaponType.ReduceEdge)
{
    protected override void InternalGenBlock() => FillAndClear(AllFillers, clearLines: true);
}

/// <summary>One shape that fills a gap and two by chance, so it never counts as a success.</summary>
public sealed class ClearReduceEdgeOneBlock(GameStrategyEntry entry) : BaseWeapon(entry, 413, "413_fit_2random", WeaponType.ReduceEdge)
{
    protected override void InternalGenBlock() => FillAndClear(NormalFillers, offerCount: 1);
}

/// <summary>Two shapes that fill gaps and one by chance, so it never counts as a success.</summary>
public sealed class ClearReduceEdgeTwoBlock(GameStrategyEntry entry) : BaseWeapon(entry, 414, "414_fit_1random", WeaponType.ReduceEdge)
{
    protected override void InternalGenBlock() => FillAndClear(NormalFillers, offerCount: 2);
}

/// <summary>Two shapes that fill gaps and one by chance. Should that one fit nowhere, a third that fills a gap replaces it.</summary>
public sealed class ClearReduceEdgeTwoBlockNoGrey(GameStrategyEntry entry)
    : BaseWeapon(entry, 415, "415_fit_1white_random", WeaponType.ReduceEdge)
{
    protected override void InternalGenBlock() =>
        FillAndClear(NormalFillers, offerCount: WeaponHelper.BlockCanPut(CacheBlockData.WeaponBlocks[2].Id, Board) ? 2 : OfferCount);
}

/// <summary>Keeps a streak going; without one it smooths the board but completes no line, which does not count as a success.</summary>
public sealed class ClearReduceEdgeBreakStreak(GameStrategyEntry entry) : BaseWeapon(entry, 402, "402_fit_combo", WeaponType.ReduceEdge)
{
    protected override void InternalGenBlock()
    {
        if (WeaponData.IsInStreak)
        {
            FillAndClear(AllFillers);
            return;
        }
        var board = Board;
        for (int slot = 0; slot < OfferCount; slot++)
        {
            var found = WeaponHelper.GetBlockEdgeReduceNotClear(AllShapes, board);
            if (!found.IsFound)
                break;
            board = board.With(found);
            CacheBlockData.SetData(slot, found);
        }
    }
}

/// <summary>Two single cells, and a small shape for a gap if there is one. It never calls itself successful.</summary>
public sealed class ClearReduceEdgeTwoPoint(GameStrategyEntry entry) : BaseWeapon(entry, 412, "412_fit_2one", WeaponType.ReduceEdge)
{
    private static readonly int[] SmallFillers = [2, 3, 4, 5, 6, 9, 15, 27, 28];

    protected override void InternalGenBlock()
    {
        var filler = WeaponHelper.GetBlockEdgeReduceCanClear(
            SmallFillers, Board, WeaponHelper.GetInEdgeNum(Board), out _, out _, WeaponHelper.GetMayUsePlace(Board));
        Offer(1, 1, filler.IsFound ? filler.Id : 1);
    }
}
