using Lumaret.Core;

namespace Lumaret.Generation.Weapons;

/// <summary>Searches that weapons of several kinds fall back on.</summary>
public abstract partial class BaseWeapon
{
    /// <summary>The highest number first, as in all of these.</summary>
    protected static ReadOnlySpan<int> AllShapes => WeaponHelper.ShapesDown(WeaponUtility.MaxBlockId, 1);

    /// <summary>The shapes that most offers are made of.</summary>
    protected static ReadOnlySpan<int> NormalShapes => WeaponHelper.ShapesDown(WeaponUtility.MaxNormalBlockId, 1);

    /// <summary>The single cell would fill any gap, so it is left out.</summary>
    protected static ReadOnlySpan<int> AllFillers => WeaponHelper.ShapesDown(WeaponUtility.MaxBlockId, 2);

    protected static ReadOnlySpan<int> NormalFillers => WeaponHelper.ShapesDown(WeaponUtility.MaxNormalBlockId, 2);

    /// <summary>There are no gaps to speak of.</summary>
    protected bool IsBoardNearlyEmpty => WeaponHelper.GetEmptyCount(Board) > 54;

    /// <summary>What the pool in use has besides small shapes.</summary>
    protected IEnumerable<BlockWeight> NotSmall =>
        StrategyEntry.GetBlockWeights().Where(block => !WeaponUtility.SmallBlocks.Contains(block.BlockId));

    /// <summary>
    /// Fills slots from the first on, each with the placement that completes a line and smooths the board most or, where no
    /// line can be completed, just smooths it. A slot that nothing smooths the board for ends the search.
    /// </summary>
    /// <param name="clearLines">
    /// Empties completed lines in between. Otherwise they stay full, and all that follow count as completing one.
    /// </param>
    protected void FillAndClear(
        ReadOnlySpan<int> blockIds, ReadOnlySpan<int> excludeArr = default, int offerCount = OfferCount,
        bool clearLines = false, bool judgeSingleCellByBoard = false)
    {
        var board = Board;
        int edges = WeaponHelper.GetInEdgeNum(board);
        for (int slot = 0; slot < offerCount; slot++)
        {
            var found = WeaponHelper.GetBlockEdgeReduceCanClear(
                blockIds, board, edges, out edges, out _, WeaponHelper.GetMayUsePlace(board), excludeArr, judgeSingleCellByBoard);
            if (!found.IsFound)
                break;
            board = board.With(found);
            if (clearLines)
                board = board.Clear();
            CacheBlockData.SetData(slot, found);
            MarkSuccess(slot);
        }
    }

    /// <summary>
    /// Fills slots one after the other with what a search finds on the board so far, and puts it there. A search that finds
    /// nothing ends it.
    /// </summary>
    /// <returns>The first slot that is not filled.</returns>
    protected int FillSlots(int from, int to, ref WeaponBoard board, Func<WeaponBoard, GenBlockStruct> search)
    {
        for (int slot = from; slot < to; slot++)
        {
            var found = search(board);
            if (!found.IsFound)
                return slot;
            board = board.With(found);
            CacheBlockData.SetData(slot, found);
            MarkSuccess(slot);
        }
        return to;
    }

    /// <summary>The shapes of the pool in use, shuffled.</summary>
    protected int[] ShuffledPool()
    {
        int[] ids = BuildBlockIdArr();
        ArrayTools.Shuffle(ids);
        return ids;
    }

    /// <summary>Up to three shapes of the pool, one after the other, that fit but can complete no line.</summary>
    protected List<GenBlockStruct> GetAddEdgeFlareBlockStruct() => GetAddEdgeFlareBlockStruct(BuildBlockIdArr());

    protected List<GenBlockStruct> GetAddEdgeFlareBlockStruct(int[] ids)
    {
        var found = new List<GenBlockStruct>(OfferCount);
        var board = Board;
        while (found.Count < OfferCount)
        {
            ArrayTools.Shuffle(ids);
            var next = WeaponHelper.GetBlockAddEdgeFlare(ids, board);
            if (!next.IsFound)
                break;
            board = board.With(next);
            found.Add(next);
        }
        return found;
    }

    /// <summary>Up to three shapes, one after the other, that roughen the board wherever they are put.</summary>
    protected List<GenBlockStruct> GetWeapon102GenBlock()
    {
        var found = new List<GenBlockStruct>(OfferCount);
        var board = Board;
        while (found.Count < OfferCount)
        {
            var next = WeaponHelper.GetBlockEdgeAddMax(NormalShapes, board);
            if (!next.IsFound)
                break;
            board = board.With(next);
            found.Add(next);
        }
        return found;
    }

    /// <summary>
    /// Looks for a shape that completes a line and thereby makes room for a grey one, which fits nowhere now. Both are found
    /// with their first places.
    /// </summary>
    protected static bool FindRescue(
        ReadOnlySpan<int> blockIds, ReadOnlySpan<int> greyIds, WeaponBoard board, out GenBlockStruct key, out GenBlockStruct grey)
    {
        var missing = LineReach.NeededOn(board);
        foreach (int id in blockIds)
        {
            if (greyIds.IsEmpty || !missing.IsWithin(id))
                continue;
            foreach (ref readonly var place in Shapes.Get(id).Placements)
            {
                if (!board.Fits(place.Cells) || !WeaponHelper.HasFullLine(board.Filled | place.Cells))
                    continue;
                grey = WeaponHelper.GetFirstFitting(greyIds, board.With(place.Cells).Clear());
                if (!grey.IsFound)
                    continue;
                key = new GenBlockStruct(id, place.Origin.X, place.Origin.Y);
                return true;
            }
        }
        key = grey = GenBlockStruct.None;
        return false;
    }

    /// <summary>Every slot gets any of the shapes, which counts as a success.</summary>
    protected void OfferAnyOf(int[] blockIds)
    {
        for (int slot = 0; slot < OfferCount; slot++)
            CacheBlockData.SetData(slot, ArrayTools.RandomChoice(blockIds));
        Success = true;
    }

    /// <summary>Writes the shapes into the first slots, without suggesting places.</summary>
    protected void Offer(params ReadOnlySpan<int> blockIds)
    {
        for (int slot = 0; slot < blockIds.Length; slot++)
            CacheBlockData.SetData(slot, blockIds[slot]);
    }

    /// <summary>Writes the shapes into the first slots, with their places as suggestions.</summary>
    protected void Offer(IReadOnlyList<GenBlockStruct> blocks)
    {
        for (int slot = 0; slot < blocks.Count; slot++)
            CacheBlockData.SetData(slot, blocks[slot]);
    }

    /// <summary>Writes the shapes only if they fill the whole offer.</summary>
    protected void OfferIfComplete(IReadOnlyList<GenBlockStruct> blocks)
    {
        if (blocks.Count == OfferCount)
            Offer(blocks);
    }
}
