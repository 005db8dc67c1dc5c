using Lumaret.Core;

namespace Lumaret.Generation.Weapons;

/// <summary>A grey shape, which fits nowhere yet, and one or two that can make room for it just where they are put.</summary>
public class Death3(GameStrategyEntry entry, int weaponId = 3, string strategyName = "3_death_3")
    : BaseWeapon(entry, weaponId, strategyName, WeaponType.Death)
{
    protected sealed override void InternalGenBlock()
    {
        int[] ids = ShuffledPool();
        StartTime();
        Success = Search(ids);
        if (!Success)
            OfferInstead();
    }

    /// <summary>Serves when no rescue is found or time runs out.</summary>
    protected virtual void OfferInstead()
    {
    }

    private bool Search(int[] ids)
    {
        for (int i = 0; i < ids.Length; i++)
        {
            if (WeaponHelper.BlockCanPut(ids[i], Board))
                continue;
            var grey = Shapes.Get(ids[i]);
            for (int j = 0; j < ids.Length; j++)
            {
                if (j == i)
                    continue;
                foreach (ref readonly var place in Shapes.Get(ids[j]).Placements)
                {
                    if (IsTimeOut())
                        return false;
                    if (!Board.Fits(place.Cells))
                        continue;
                    var after = Board.With(place.Cells).Clear();
                    if (FitsAt(grey, place.Origin, after))
                        return OfferWithOneKey(ids, ids[i], ids[j], after.With(place.Cells));
                    if (FindSecondKey(ids, grey, after) is not { } second)
                        continue;
                    Offer(ids[i], ids[j], second);
                    return true;
                }
            }
        }
        return false;
    }

    /// <param name="board">The board with the key on it once more.</param>
    private bool OfferWithOneKey(int[] ids, int grey, int key, WeaponBoard board)
    {
        CacheBlockData.SetData(0, key);
        CacheBlockData.SetData(2, grey);
        var third = WeaponHelper.GetFirstFitting(ids, board);
        if (third.IsFound)
            CacheBlockData.SetData(1, third.Id);
        return third.IsFound;
    }

    private static int? FindSecondKey(int[] ids, BlockGroupInformation grey, WeaponBoard board)
    {
        var missing = LineReach.NeededOn(board);
        foreach (int id in ids)
        {
            // It lies on the very cell that the grey shape needs, so it has to clear that away.
            if (!missing.IsWithin(id))
                continue;
            foreach (ref readonly var place in Shapes.Get(id).Placements)
            {
                if (board.Fits(place.Cells) && WeaponHelper.HasFullLine(board.Filled | place.Cells)
                    && FitsAt(grey, place.Origin, board.With(place.Cells).Clear()))
                    return id;
            }
        }
        return null;
    }

    private static bool FitsAt(BlockGroupInformation shape, ChessPositionData origin, WeaponBoard board) =>
        shape.CellsAt(origin.X, origin.Y) is { } cells && board.Fits(cells);
}

/// <summary>The same, with shapes that roughen the board when there is no rescue.</summary>
public sealed class Death3VariantOne(GameStrategyEntry entry) : Death3(entry, 302, "302_death_3")
{
    protected override void OfferInstead()
    {
        var blocks = GetWeapon102GenBlock();
        ArrayTools.Shuffle(blocks);
        Offer(blocks);
    }
}
