/*
 * Slots are filled in order: a completing shape from FindClearing, then smoothing shapes put on a
 * local board, then a big shape that fits on what results. Without a completing shape the first
 * slot keeps its chance draw and stays unmarked, so the run is no success.
 */
using Lumaret.Core;

namespace Lumaret.Generation.Weapons;

/// <summary>A big shape that can complete a line, something that smooths the board, and another big shape that fits.</summary>
public sealed class BigClearBlock(GameStrategyEntry entry) : BaseWeapon(entry, 1101, "1101_add_edge_put_big", WeaponType.ReduceEdge)
{
    private static readonly int[] BigBlocks = [35, 36, 13, 9, 17, 7, 11, 33, 25, 26];
    private static readonly int[] ChanceOfFirst = [5, 4, 1];

    protected override void InternalGenBlock()
    {
        var clearing = FindClearing();
        if (clearing.Count > 0)
        {
            // With three entries the weights 5, 4 and 1 favour the earlier ones; with one or two
            // the first is taken.
            CacheBlockData.SetData(0, clearing[clearing.Count > 2 ? MathTools.RandomOneIndex(ChanceOfFirst) : 0]);
            MarkSuccess(0);
        }

        var board = Board;
        // When slot 0 is unmarked, slot 2 gets a smoothing shape too, which stays if no big one
        // fits.
        for (int slot = 1; slot < (IsMarked(0) ? 2 : OfferCount); slot++)
        {
            var found = WeaponHelper.GetBlockEdgeReducedMax(NormalShapes, board);
            if (!found.IsFound)
                break;
            board = board.With(found);
            CacheBlockData.SetData(slot, found.Id);
            MarkSuccess(slot);
        }

        var big = WeaponHelper.GetFirstFitting(BigBlocks, board);
        if (!big.IsFound)
            return;
        CacheBlockData.SetData(2, big.Id);
        MarkSuccess(2);
    }

    /// <summary>The first shapes that complete a line, each as often as it can.</summary>
    private List<int> FindClearing()
    {
        var found = new List<int>();
        foreach (int id in BigBlocks)
        {
            foreach (ref readonly var place in Shapes.Get(id).Placements)
            {
                // One entry per place: if 35 completes lines at three places, the list is 35, 35,
                // 35.
                if (Board.Fits(place.Cells) && WeaponHelper.HasFullLine(Board.Filled | place.Cells))
                    found.Add(id);
                if (found.Count == ChanceOfFirst.Length)
                    return found;
            }
        }
        return found;
    }
}
