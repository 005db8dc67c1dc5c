using Lumaret.Core;

namespace Lumaret.Generation.Weapons;

/// <summary>Two shapes that fill gaps without completing a line, and one that then completes four at once.</summary>
public class ClearReduceEdgeMax(GameStrategyEntry entry, int weaponId = 407, string strategyName = "407_fit_reduce_combo4")
    : BaseWeapon(entry, weaponId, strategyName, WeaponType.ReduceEdge)
{
    private const int BigClear = 5; // lines
    private const int LastTiny = 5; // up to here shapes are straight, of three cells at most

    protected override void InternalGenBlock() => OfferMultiClear(minClearLineNum: 4);

    /// <returns>Whether the third shape completes enough lines. Else it fills a gap and the offer is no success.</returns>
    protected bool OfferMultiClear(int minClearLineNum, params ReadOnlySpan<int> excludeArr)
    {
        var board = Board;
        bool hasSquare = false;
        for (int slot = 0; slot < 2; slot++)
        {
            var filler = GetBlockEdgeMin(board, excludeArr, WeaponUtility.IrregularBlocks);
            if (!filler.IsFound)
                break;
            board = board.With(filler).Clear();
            CacheBlockData.SetData(slot, filler);
            MarkSuccess(slot);
            hasSquare |= filler.Id == WeaponUtility.Square;
        }

        var last = WeaponHelper.GetBlockCanClearMost(AllShapes, board, out int lines, excludeArr, smallBlock: hasSquare);
        if (last.IsFound && lines >= minClearLineNum)
        {
            CacheBlockData.SetData(2, last);
            MarkSuccess(2);
            return true;
        }
        last = GetBlockEdgeMin(board, excludeArr);
        if (last.IsFound)
            CacheBlockData.SetData(2, last);
        return false;
    }

    /// <summary>
    /// The placement that leaves the fewest in-edges and completes no line. Only the square may complete some, if it is
    /// five or more; but any other shape that is found later takes its place.
    /// </summary>
    /// <param name="mustReduceBlock">Shapes that serve only when they take away in-edges.</param>
    private static GenBlockStruct GetBlockEdgeMin(
        WeaponBoard board, ReadOnlySpan<int> excludeArr, params ReadOnlySpan<int> mustReduceBlock)
    {
        var places = WeaponHelper.GetMayUsePlace(board);
        int edgesNow = WeaponHelper.GetInEdgeNum(board), least = int.MaxValue;
        var answer = GenBlockStruct.None;
        foreach (int id in AllShapes)
        {
            if (excludeArr.Contains(id))
                continue;
            bool mustReduce = mustReduceBlock.Contains(id);
            foreach (var origin in places)
            {
                if (Shapes.Get(id).CellsAt(origin.X, origin.Y) is not { } cells || !board.Fits(cells))
                    continue;
                if (!WeaponHelper.HasFullLine(board.Filled | cells))
                {
                    int edges = Roughness.InEdges(board.Filled | cells);
                    if (edges < least && !(mustReduce && edges >= edgesNow))
                        (least, answer) = (edges, new GenBlockStruct(id, origin.X, origin.Y));
                }
                else if (id == WeaponUtility.Square)
                {
                    if (board.Mask.With(cells).FullLineCount < BigClear)
                        continue;
                    answer = new GenBlockStruct(id, origin.X, origin.Y);
                    break;
                }
                else if (id > LastTiny)
                {
                    break; // the first place that completes a line rules out all later ones
                }
            }
        }
        return answer;
    }
}

/// <summary>The same without the diagonals.</summary>
public sealed class ClearReduceEdgeMax2(GameStrategyEntry entry) : ClearReduceEdgeMax(entry, 4071, "4071_fit_reduce")
{
    protected override void InternalGenBlock() => OfferMultiClear(minClearLineNum: 4, WeaponUtility.IrregularBlocks);
}

/// <summary>The same once in a round; from then on it fills gaps, which does not count as a success.</summary>
public sealed class ClearReduceEdgeMaxOneTime(GameStrategyEntry entry) : ClearReduceEdgeMax(entry, 408, "408_fit_reduce_success")
{
    protected override void InternalGenBlock()
    {
        if (WeaponData.WeaponInRoundTotal?.GetValueOrDefault(WeaponId) > 0)
            UseWeapon(400);
        else if (OfferMultiClear(minClearLineNum: 4))
            ArrayTools.DicAddCounter(WeaponData.WeaponInRoundTotal, WeaponId);
    }
}
