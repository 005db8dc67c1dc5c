/*
 * Shapes are tried from big to small, in random order within each size, at every place where they
 * fit. What fitted at the start is then split into shapes that still fit and shapes that no longer
 * do, and FindRescue seeks one of the former that lets one of the latter back in. If there is none
 * or time runs out, the shapes drawn by chance stay.
 */
using Lumaret.Core;

namespace Lumaret.Generation.Weapons;

/// <summary>Three shapes that all fit, but not in every order: the first takes the last one's room, the second makes it again.</summary>
public sealed class FakeGrayDeath(GameStrategyEntry entry) : BaseWeapon(entry, 980, "", WeaponType.Death)
{
    private static readonly int[][] BySize = [WeaponUtility.BigBlocks, WeaponUtility.MiddleBlocks, WeaponUtility.SmallBlocks];

    protected override void InternalGenBlock()
    {
        StartTime();
        if (Search([.. BySize.SelectMany(Shuffled)]) is not { } offer)
            return;
        // The search returns the shapes in the order that works, so unshuffled slots would give it
        // away.
        ArrayTools.Shuffle(offer);
        Offer(offer);
        Success = true;
    }

    private static int[] Shuffled(int[] ids)
    {
        int[] shuffled = [.. ids.Except(WeaponUtility.IrregularBlocks)];
        ArrayTools.Shuffle(shuffled);
        return shuffled;
    }

    private GenBlockStruct[]? Search(int[] ids)
    {
        int[] white = Array.FindAll(ids, id => WeaponHelper.BlockCanPut(id, Board));
        Span<int> sorted = stackalloc int[white.Length];
        foreach (int first in white)
        {
            foreach (ref readonly var place in Shapes.Get(first).Placements)
            {
                if (IsTimeOut())
                    return null;
                if (!Board.Fits(place.Cells))
                    continue;
                var after = Board.With(place.Cells).Clear();
                int fitting = WeaponHelper.SortByFit(white, after, sorted);
                if (FindRescue(sorted[..fitting], sorted[fitting..], after, out var second, out var third))
                    return [new GenBlockStruct(first, place.Origin.X, place.Origin.Y), second, third];
            }
        }
        return null;
    }
}
