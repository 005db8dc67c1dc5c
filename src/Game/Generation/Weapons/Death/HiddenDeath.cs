using Lumaret.Core;

namespace Lumaret.Generation.Weapons;

/// <summary>
/// A shape after which the others mostly fit nowhere. Where no shape does that, another weapon makes the offer, which does
/// not count as a success.
/// </summary>
public sealed class HiddenDeath(GameStrategyEntry entry) : BaseWeapon(entry, 940, "940_kill_hidden_death", WeaponType.Death)
{
    private const float Mostly = 0.6f;

    private static readonly int[] Candidates = [11, 22, 13, 35, 36, 12, 24, 23, 21];

    protected override void InternalGenBlock()
    {
        int[] ids = [.. Candidates];
        ArrayTools.Shuffle(ids);
        ids = [.. WeaponHelper.GetNotClearLineCanPutBlock(Board, ids)];
        if (ids.Length == 0)
        {
            UseWeapon(991);
            return;
        }
        foreach (int first in ids)
        {
            int[] offer = [first, .. FindVictims(first, ids)];
            if (offer.Length < OfferCount)
                continue;
            Offer(offer.AsSpan(0, OfferCount));
            Success = true;
            return;
        }
        UseWeapon(1205);
    }

    /// <summary>The shapes that most places of the first one leave no room for, the surest first.</summary>
    private IEnumerable<int> FindVictims(int first, int[] ids)
    {
        int places = 0;
        var killed = new (int Times, int FirstPlace)[ids.Length];
        foreach (ref readonly var place in Shapes.Get(first).Placements)
        {
            if (!Board.Fits(place.Cells))
                continue;
            places++;
            var after = Board.With(place.Cells).Clear();
            for (int i = 0; i < ids.Length; i++)
            {
                if (!WeaponHelper.BlockCanPut(ids[i], after))
                    killed[i] = (killed[i].Times + 1, killed[i].Times == 0 ? places : killed[i].FirstPlace);
            }
        }
        return from victim in ids.Zip(killed)
               where victim.Second.Times / (float)places > Mostly
               orderby victim.Second.Times descending, victim.Second.FirstPlace
               select victim.First;
    }
}
