namespace Lumaret.Generation.Weapons;

/// <summary>The square, for which there is no room yet, the shape that makes it, and one that fits after both.</summary>
public class BigGreyRescue(GameStrategyEntry entry, int weaponId = 200, string strategyName = "200_death_big")
    : BaseWeapon(entry, weaponId, strategyName, WeaponType.SolveGray)
{
    protected sealed override void InternalGenBlock()
    {
        if (WeaponHelper.BlockCanPut(WeaponUtility.Square, Board))
            return;
        int[] ids = ShuffledPool();
        if (!FindRescue(ids, [WeaponUtility.Square], Board, out var key, out var square))
            return;
        Offer([key, square]);
        CacheBlockData.SetData(2, FindThird(ids, Board.With(key).Clear().With(square)) ?? 1);
        Success = true;
    }

    protected virtual int? FindThird(int[] ids, WeaponBoard board) =>
        WeaponHelper.GetFirstFitting(ids, board) is { IsFound: true } third ? third.Id : null;
}

/// <summary>The same with a third shape that can complete no line, be it that it fits nowhere.</summary>
public sealed class BigGreyRescue2(GameStrategyEntry entry) : BigGreyRescue(entry, 201, "201_death_unclear_big")
{
    protected override int? FindThird(int[] ids, WeaponBoard board) =>
        WeaponHelper.GetNotClearLineBlock(board, ids, 1) is [int third] ? third : null;
}

/// <summary>The two shapes of highest number that fit one after the other, and then the one of lowest number.</summary>
public sealed class BigBlockCanPut(GameStrategyEntry entry) : BaseWeapon(entry, 202, "", WeaponType.SolveGray)
{
    private static readonly int[] Ascending = [.. Enumerable.Range(2, WeaponUtility.MaxNormalBlockId - 1)];

    protected override void InternalGenBlock()
    {
        var board = Board;
        FillSlots(0, 2, ref board, b => WeaponHelper.GetFirstFitting(NormalShapes, b));
        FillSlots(2, OfferCount, ref board, b => WeaponHelper.GetFirstFitting(Ascending, b));
    }
}
