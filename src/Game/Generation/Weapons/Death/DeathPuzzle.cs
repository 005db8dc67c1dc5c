using Lumaret.Core;

namespace Lumaret.Generation.Weapons;

/// <summary>
/// Looks for a grey shape, which fits nowhere yet, and two white ones that can make room for it only together. What makes
/// such a rescue a good puzzle is up to the weapon.
/// </summary>
public abstract class DeathPuzzle(GameStrategyEntry entry, int weaponId, string strategyName)
    : BaseWeapon(entry, weaponId, strategyName, WeaponType.Death)
{
    // The same places as the catalogue's, but row by row from below, each from the left.
    private static readonly Placement[][] RowByRow =
        [.. Enumerable.Range(0, WeaponUtility.MaxBlockId + 1)
            .Select(id => Shapes.Get(id).Placements.ToArray().OrderBy(p => p.Origin.Y).ThenBy(p => p.Origin.X).ToArray())];

    private ulong excluded; // by id: shapes that make it too easy
    private ulong needHelp; // by id: shapes that cannot make room for the present grey shape alone

    /// <summary>Whether a shape may be its own partner.</summary>
    protected virtual bool IsAllowSameBlock => true;

    /// <summary>Offers the first puzzle in any order, with the rescuing places.</summary>
    /// <param name="partners">Shapes for the second place. The first is always a white one.</param>
    protected bool FindPuzzle(int[] white, List<int> grey, ReadOnlySpan<int> partners, bool firstByRows = false, bool secondByRows = false)
    {
        StartTime();
        excluded = 0;
        foreach (int greyId in grey)
        {
            needHelp = 0;
            foreach (int first in white)
            {
                if (IsExcluded(first))
                    continue;
                if (!NeedsHelp(first, greyId))
                {
                    OnTooEasy(first, greyId);
                    Exclude(first);
                    continue;
                }
                foreach (ref readonly var place in PlacesOf(first, firstByRows))
                {
                    if (IsTimeOut())
                        return false;
                    if (IsExcluded(first))
                        break;
                    if (!Board.Fits(place.Cells))
                        continue;
                    var key = new GenBlockStruct(first, place.Origin.X, place.Origin.Y);
                    if (FindPartner(key, greyId, partners, secondByRows, Board.With(place.Cells).Clear()) is not { } partner)
                        continue;
                    GenBlockStruct[] offer = [key, partner, new(greyId, -1, -1)];
                    ArrayTools.Shuffle(offer);
                    Offer(offer);
                    return Success = true;
                }
            }
        }
        return false;
    }

    /// <summary>A shape can make room for the grey one alone.</summary>
    protected virtual void OnTooEasy(int blockId, int greyId)
    {
    }

    /// <summary>Judges a rescue that has been found.</summary>
    protected abstract bool IsPuzzle(GenBlockStruct first, GenBlockStruct second, int greyId);

    private GenBlockStruct? FindPartner(GenBlockStruct first, int greyId, ReadOnlySpan<int> partners, bool byRows, WeaponBoard board)
    {
        var grey = Shapes.Get(greyId);
        var missing = LineReach.NeededOn(board);
        foreach (int id in partners)
        {
            if (IsExcluded(id) || !WeaponHelper.BlockCanPut(id, board))
                continue;
            if ((id == first.Id && !IsAllowSameBlock) || !NeedsHelp(id, greyId))
            {
                Exclude(id);
                continue;
            }
            // There is no room before this one, so it has to clear something.
            if (!missing.IsWithin(id))
                continue;
            foreach (ref readonly var place in PlacesOf(id, byRows))
            {
                if (!board.Fits(place.Cells) || !WeaponHelper.HasFullLine(board.Filled | place.Cells)
                    || !board.With(place.Cells).Clear().Mask.HasRoomFor(grey))
                    continue;
                var second = new GenBlockStruct(id, place.Origin.X, place.Origin.Y);
                if (IsPuzzle(first, second, greyId))
                    return second;
            }
        }
        return null;
    }

    private static ReadOnlySpan<Placement> PlacesOf(int blockId, bool byRows) => byRows ? RowByRow[blockId] : Shapes.Get(blockId).Placements;

    private bool NeedsHelp(int blockId, int greyId)
    {
        if ((needHelp >> blockId & 1) != 0)
            return true;
        if (WeaponHelper.CanClearBlock(blockId, greyId, Board))
            return false;
        needHelp |= 1UL << blockId;
        return true;
    }

    private bool IsExcluded(int blockId) => (excluded >> blockId & 1) != 0;

    private void Exclude(int blockId) => excluded |= 1UL << blockId;
}
