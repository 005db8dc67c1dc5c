using System.Globalization;

namespace Lumaret.Generation.Weapons;

/// <summary>
/// Helps to go on clearing: shapes that make up a whole line while the board is simple, and shapes that smooth it and
/// complete a line when it is not.
/// </summary>
public sealed class KeepStreak(GameStrategyEntry entry) : BaseWeapon(entry, 500, "500_fit_keep_streak", WeaponType.KeepStreak)
{
    private const float MediumComplexity = 120, HighComplexity = 280;

    // Shapes by how many of their cells lie in one row, from one to five, with their weights.
    internal static readonly BlockWeight[][] InRow =
    [
        Pool("2:3 4:3 6:2 7:3 8:2 10:2 12:2 15:2 16:3 19:3 20:3 21:2 22:3 23:2 24:2 25:3 26:2 27:2 28:2 29:2 30:2 31:2 32:2 33:2 34:2 42:2"),
        Pool("3:3 6:2 9:3 14:3 15:2 16:1 18:3 19:1 20:1 25:1 27:2 28:2 29:1 31:1 32:1 36:5 42:1"),
        Pool("5:3 8:2 10:2 12:1 13:5 21:1 23:1 24:1 26:2 30:2 33:2 34:2 35:5"),
        Pool("17:3"),
        Pool("11:3"),
    ];

    // The same for a column.
    internal static readonly BlockWeight[][] InColumn =
    [
        Pool("3:3 5:3 6:2 8:2 10:3 11:3 12:2 14:3 15:2 17:3 18:3 20:2 21:2 23:2 24:2 25:2 26:3 27:2 28:2 29:2 30:2 31:2 32:2 33:2 34:2 42:2"),
        Pool("2:3 6:2 8:1 9:3 10:1 14:1 15:2 16:3 18:1 19:3 26:1 27:2 28:2 30:1 33:1 34:1 35:5"),
        Pool("4:3 12:1 13:5 20:2 21:1 23:1 24:1 25:2 29:2 31:2 32:2 36:5 42:2"),
        Pool("7:3"),
        Pool("22:3"),
    ];

    private static readonly int[] Smoothing = [.. Enumerable.Range(2, WeaponUtility.MaxBlockId - 1).Except(WeaponUtility.IrregularBlocks)];

    protected override void InternalGenBlock()
    {
        if (WeaponData.CurComplexity >= MediumComplexity)
        {
            OfferClearing(isHard: WeaponData.CurComplexity >= HighComplexity);
            return;
        }
        var (hasRow, hasColumn) = WeaponHelper.HasEmptyLine(Board);
        if (hasRow && hasColumn)
            OfferLine(DefaultRandomHelper.Range(0, 2) == 1 ? InColumn : InRow);
        else if (hasRow || hasColumn)
            OfferLine(hasRow ? InRow : InColumn);
        else
            OfferRescue();
    }

    /// <summary>Shapes whose cells in one line add up to eight.</summary>
    private void OfferLine(BlockWeight[][] pools)
    {
        int[] lengths = DefaultRandomHelper.Range(0, 11) switch
        {
            <= 6 => [3, 3, 2],
            <= 9 => [4, 3, 1],
            _ => [3, 5],
        };
        var board = Board;
        var offer = new List<GenBlockStruct>();
        foreach (int length in lengths)
        {
            var found = WeaponHelper.GetFirstFitting([DefaultBlockWeightHelper.GetBlockId(pools[length - 1])], board);
            if (!found.IsFound)
                break;
            board = board.With(found);
            offer.Add(found);
        }
        if (lengths.Length < OfferCount)
            AddAnyFitting(offer, board);
        for (int slot = 0; slot < offer.Count; slot++)
            MarkSuccess(slot);
        ArrayTools.Shuffle(offer);
        Offer(offer);
    }

    /// <summary>Fills gaps when a shape that came by chance fits nowhere.</summary>
    private void OfferRescue()
    {
        if (Array.TrueForAll(CacheBlockData.GetBlockIds(), id => WeaponHelper.BlockCanPut(id, Board)))
            return;
        Success = true;
        WeaponData.NoteRescue();
        FillAndClear(AllFillers);
    }

    /// <summary>
    /// A shape that completes a line and others that smooth the board. On a hard board only the first may complete one,
    /// otherwise smoothing goes on until one can.
    /// </summary>
    private void OfferClearing(bool isHard)
    {
        int[] ids = BuildBlockIdArr();
        var board = Board;
        var offer = new List<GenBlockStruct>();
        bool clears = false;
        while (offer.Count < OfferCount)
        {
            var next = GenBlockStruct.None;
            if (!clears && (!isHard || offer.Count == 0))
            {
                next = WeaponHelper.GetBlockCanClearMaxEdgeReduce(ids, board);
                clears = next.IsFound;
            }
            if (!next.IsFound && (isHard || !clears))
                next = WeaponHelper.GetBlockEdgeReducedMax(Smoothing, board);
            if (!next.IsFound)
            {
                AddAnyFitting(offer, board);
                break;
            }
            board = board.With(next);
            offer.Add(next);
        }
        if (offer.Count < OfferCount)
            return;
        Success = clears;
        ArrayTools.Shuffle(offer);
        Offer(offer);
    }

    private void AddAnyFitting(List<GenBlockStruct> offer, WeaponBoard board)
    {
        int[] ids = BuildBlockIdArr();
        while (offer.Count < OfferCount)
        {
            ArrayTools.Shuffle(ids);
            var found = WeaponHelper.GetFirstFitting(ids, board);
            if (!found.IsFound)
                break;
            board = board.With(found);
            offer.Add(found);
        }
    }

    private static BlockWeight[] Pool(string entries) =>
        [.. from entry in entries.Split(' ')
            let pair = entry.Split(':')
            select new BlockWeight(int.Parse(pair[0], CultureInfo.InvariantCulture), float.Parse(pair[1], CultureInfo.InvariantCulture))];
}
