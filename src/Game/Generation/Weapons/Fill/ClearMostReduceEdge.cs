namespace Lumaret.Generation.Weapons;

/// <summary>Smooths the board most, whether lines are completed or not.</summary>
public sealed class ClearMostReduceEdge(GameStrategyEntry entry) : BaseWeapon(entry, 403, "403_fit_reduce", WeaponType.ReduceEdge)
{
    protected override void InternalGenBlock()
    {
        var board = Board;
        FillSlots(0, OfferCount, ref board, b => WeaponHelper.GetBlockEdgeReducedMax(AllShapes, b));
    }
}

/// <summary>The same, but the single cell only serves to close a hole.</summary>
public sealed class ClearMostReduceEdgeLimit1(GameStrategyEntry entry) : BaseWeapon(entry, 406, "406_fit_reduce", WeaponType.ReduceEdge)
{
    protected override void InternalGenBlock()
    {
        var board = Board;
        FillSlots(0, OfferCount, ref board, b => WeaponHelper.GetBlockEdgeReducedMax(AllShapes, b, limit1Block: true));
    }
}

/// <summary>Two shapes that smooth the board most, then one that completes most lines.</summary>
public sealed class ReduceMaxEdgeThenClear(GameStrategyEntry entry) : BaseWeapon(entry, 405, "405_fit_reduce", WeaponType.ReduceEdge)
{
    protected override void InternalGenBlock()
    {
        var board = Board;
        int next = FillSlots(0, 2, ref board, b => WeaponHelper.GetBlockEdgeReducedMax(AllShapes, b));
        FillSlots(next, OfferCount, ref board, b => WeaponHelper.GetBlockEdgeReduceCanClearMost(AllShapes, b));
    }
}
