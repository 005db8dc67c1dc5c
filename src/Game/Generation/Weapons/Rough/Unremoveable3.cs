using Lumaret.Core;

namespace Lumaret.Generation.Weapons;

/// <summary>
/// A shape, a big one if possible, and others that still fit but can complete no line wherever those before them are put.
/// </summary>
public sealed class Unremoveable3(GameStrategyEntry entry) : BaseWeapon(entry, 1004, "1004_add_edge_unremovable_3", WeaponType.NoClearLine)
{
    private static readonly int[] HighBlock = [13, 36, 35, 22, 11, 12, 24, 21, 9, 10, 20, 25, 26];

    protected override void InternalGenBlock()
    {
        StartTime();
        var fitting = WeaponHelper.GetNotClearLineCanPutBlock(Board, BuildBlockIdArr());
        int[] candidates = [.. HighBlock.Intersect(fitting), .. fitting.Except(HighBlock)];
        if (candidates.Length == 0)
            return;

        int[] offer = [candidates[0]];
        for (int known = 1; known < OfferCount && offer.Length == known; known++)
        {
            var lasting = candidates.ToList(); // with the known shapes: one can be offered twice
            if (KeepLasting(lasting, offer, Board) == 0)
                break; // there was no time to judge them
            offer = [.. offer, .. lasting.Take(OfferCount - known)];
        }
        Offer(offer);
        for (int slot = 0; slot < offer.Length; slot++)
            MarkSuccess(slot);
    }

    /// <summary>Strikes off what some way of putting the known shapes makes unable to fit or able to complete a line.</summary>
    /// <returns>How many ways have been looked at.</returns>
    private int KeepLasting(List<int> candidates, ReadOnlySpan<int> known, WeaponBoard board)
    {
        if (known.IsEmpty)
        {
            for (int i = candidates.Count - 1; i >= 0; i--)
            {
                if (!WeaponHelper.CanPutWithoutClearing(candidates[i], board))
                    candidates.RemoveAt(i);
            }
            return 1;
        }
        int ways = 0;
        foreach (ref readonly var place in Shapes.Get(known[0]).Placements)
        {
            if (candidates.Count == 0 || IsTimeOut())
                break;
            if (board.Fits(place.Cells))
                ways += KeepLasting(candidates, known[1..], board.With(place.Cells));
        }
        return ways;
    }
}
