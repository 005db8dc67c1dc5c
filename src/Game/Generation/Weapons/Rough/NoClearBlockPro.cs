using Lumaret.Core;

namespace Lumaret.Generation.Weapons;

/// <summary>
/// Three shapes of which the second and third still fit, and still can complete no line, wherever the first is put.
/// </summary>
public sealed class NoClearBlockPro(GameStrategyEntry entry) : BaseWeapon(entry, 1003, "1003_add_edge", WeaponType.NoClearLine)
{
    private const int Attempts = 3;

    protected override void InternalGenBlock()
    {
        var candidates = WeaponHelper.GetNotClearLineCanPutBlock(Board, BuildBlockIdArr());
        StartTime();
        if (candidates.Count <= OfferCount)
        {
            Offer([.. candidates]);
            return;
        }

        candidates = [.. candidates.OrderByDescending(WeaponHelper.GetBlockSize)];
        foreach (int first in candidates)
        {
            int[] lasting = FindLasting(first, candidates, out var smoothest);
            if (FindPair(lasting, smoothest) is var (second, third))
            {
                Offer(first, second, third);
                Success = true;
                return;
            }
            OfferWhatLasts(candidates[0], lasting);
            if (IsTimeOut())
                return;
        }
    }

    /// <param name="smoothest">The board with the first shape where it leaves the fewest in-edges.</param>
    private int[] FindLasting(int first, List<int> candidates, out WeaponBoard smoothest)
    {
        var lasting = new List<int>(candidates);
        smoothest = Board;
        int least = int.MaxValue;
        foreach (ref readonly var place in Shapes.Get(first).Placements)
        {
            if (!Board.Fits(place.Cells))
                continue;
            var board = Board.With(place.Cells);
            int edges = WeaponHelper.GetInEdgeNum(board);
            if (edges < least)
                (least, smoothest) = (edges, board);
            for (int i = lasting.Count - 1; i >= 0; i--)
            {
                if (!WeaponHelper.CanPutWithoutClearing(lasting[i], board))
                    lasting.RemoveAt(i);
            }
        }
        return [.. lasting];
    }

    /// <summary>A shape with another one that fits after it, when it is put by chance.</summary>
    private static (int Second, int Third)? FindPair(int[] ids, WeaponBoard board)
    {
        foreach (int second in ids)
        {
            var places = WeaponHelper.GetPlaces(second, board);
            for (int i = 0; i < Attempts && places.Count > 0; i++)
            {
                var after = board.With(ArrayTools.RandomChoice(places));
                foreach (int third in ids)
                {
                    if (third != second && WeaponHelper.BlockCanPut(third, after))
                        return (second, third);
                }
            }
        }
        return null;
    }

    /// <summary>Where only one shape lasts, an earlier offer stays.</summary>
    private void OfferWhatLasts(int biggest, int[] lasting)
    {
        if (lasting.Length == 0 || (lasting.Length == 1 && IsMarked(1)))
            return;
        ArrayTools.Shuffle(lasting);
        int[] offer = [biggest, .. lasting.Take(OfferCount - 1)];
        Offer(offer);
        for (int slot = 0; slot < offer.Length; slot++)
            MarkSuccess(slot);
    }
}
