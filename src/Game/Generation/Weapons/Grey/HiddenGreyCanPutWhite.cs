using Lumaret.Core;

namespace Lumaret.Generation.Weapons;

/// <summary>
/// A grey shape and the shape that makes room for it, but only after a third one, a big one if possible, lies where it fits
/// in best. Where it belongs is not suggested.
/// </summary>
public sealed class HiddenGreyCanPutWhite(GameStrategyEntry entry)
    : BaseWeapon(entry, 934, "934_death_hidden_grey_can_put_white", WeaponType.SolveGray)
{
    protected override void InternalGenBlock()
    {
        StartTime();
        int[] pool = BuildBlockIdArr(), puzzling = Array.FindAll(pool, static id => id != 1);
        foreach (int first in pool.OrderByDescending(WeaponHelper.GetBlockSize))
        {
            if (FindSmoothestFromRight(first) is not { } cells)
                continue;
            if (OfferGreyCanPut(puzzling, Board.With(cells).Clear()))
            {
                CacheBlockData.SetData(2, first);
                Success = true;
                return;
            }
            if (IsTimeOut())
                break;
        }
        Offer(GetWeapon102GenBlock());
    }

    /// <summary>The place that leaves the fewest out-edges; of equal ones the rightmost, and of those the uppermost.</summary>
    private ulong? FindSmoothestFromRight(int blockId)
    {
        int least = int.MaxValue;
        ulong? cells = null;
        var places = Shapes.Get(blockId).Placements;
        for (int i = places.Length - 1; i >= 0; i--)
        {
            if (Board.Fits(places[i].Cells) && Roughness.OutEdges(Board.Filled | places[i].Cells) is var edges && edges < least)
                (least, cells) = (edges, places[i].Cells);
        }
        return cells;
    }

    /// <summary>The square is no good puzzle: it serves only when time has run out.</summary>
    private bool OfferGreyCanPut(int[] pool, WeaponBoard board)
    {
        ArrayTools.Shuffle(pool);
        Span<int> sorted = stackalloc int[pool.Length];
        int fitting = WeaponHelper.SortByFit(pool, board, sorted);
        Span<int> keys = sorted[..fitting], grey = sorted[fitting..];
        int square = grey.IndexOf(WeaponUtility.Square);
        if (square >= 0)
        {
            grey[(square + 1)..].CopyTo(grey[square..]);
            grey = grey[..^1];
        }
        for (int i = 0; i < keys.Length; i++)
        {
            if (FindRescue(keys.Slice(i, 1), grey, board, out var key, out var rescued))
            {
                CacheBlockData.SetData(0, key);
                CacheBlockData.SetData(1, rescued.Id);
                return true;
            }
            if (!IsTimeOut())
                continue;
            if (square < 0 || !FindRescue(keys[..(i + 1)], [WeaponUtility.Square], board, out key, out rescued))
                return false;
            Offer([key, rescued]);
            return true;
        }
        return false;
    }
}
