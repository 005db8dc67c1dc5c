using Lumaret.Core;

namespace Lumaret.Generation.Weapons;

/// <summary>
/// Searches for the placement that changes a board's edges best. Shapes are tried in the order given, and of equal
/// placements the first stays unless a search says otherwise: the character of the offers lies in these rules.
/// </summary>
public static partial class WeaponHelper
{
    private static readonly int[] Descending = [.. Enumerable.Range(1, WeaponUtility.MaxBlockId).Reverse()];

    private static readonly ChessPositionData[] BorderPlaces =
        [.. Enumerable.Range(0, BoardMask.Size).SelectMany(k => new ChessPositionData[] { new(k, 0), new(0, k), new(Last, k), new(k, Last) })];

    /// <summary>The shapes from one id down to another, both included.</summary>
    public static ReadOnlySpan<int> ShapesDown(int from, int to) => Descending.AsSpan(WeaponUtility.MaxBlockId - from, from - to + 1);

    /// <summary>The shape that roughens the board most even where it fits in best, and that place.</summary>
    public static GenBlockStruct GetBlockEdgeAddMax(ReadOnlySpan<int> blockIds, WeaponBoard board)
    {
        int most = Roughness.OutEdges(board.Filled);
        var answer = GenBlockStruct.None;
        foreach (int id in blockIds)
        {
            var smoothest = FindSmoothest(id, board, out int least, out _);
            if (smoothest.IsFound && least > most)
                (most, answer) = (least, smoothest);
        }
        return answer;
    }

    /// <summary>The shape that can roughen the board most, at the place where it fits in best.</summary>
    public static GenBlockStruct GetBlockEdgeWorstAddMax(ReadOnlySpan<int> blockIds, WeaponBoard board)
    {
        int most = Roughness.OutEdges(board.Filled);
        var answer = GenBlockStruct.None;
        foreach (int id in blockIds)
        {
            var smoothest = FindSmoothest(id, board, out _, out int roughest);
            if (roughest > most)
                (most, answer) = (roughest, smoothest);
        }
        return answer;
    }

    /// <summary>The first shape that fits but can complete no line, at the last of its places.</summary>
    public static GenBlockStruct GetBlockAddEdgeFlare(ReadOnlySpan<int> blockIds, WeaponBoard board)
    {
        foreach (int id in blockIds)
        {
            if (!CanPutWithoutClearing(id, board))
                continue;
            var places = Shapes.Get(id).Placements;
            for (int i = places.Length - 1; ; i--)
            {
                if (board.Fits(places[i].Cells))
                    return At(id, places[i]);
            }
        }
        return GenBlockStruct.None;
    }

    /// <summary>The placement that smooths the board most among those that complete a line, or among all when none does.</summary>
    /// <param name="curEdgeNum">The board's in-edges.</param>
    /// <param name="resultEdgeNum">What they become, but only when a line is completed; else they are given back unchanged.</param>
    /// <param name="place">The origins to try, in this order.</param>
    /// <param name="judgeSingleCellByBoard">
    /// Takes the out-edges that the board has now for what the single cell would leave, so that it is hardly ever offered.
    /// </param>
    public static GenBlockStruct GetBlockEdgeReduceCanClear(
        ReadOnlySpan<int> blockIds, WeaponBoard board, int curEdgeNum, out int resultEdgeNum, out bool isFoundCanClear,
        ReadOnlySpan<ChessPositionData> place, ReadOnlySpan<int> excludeArr = default, bool judgeSingleCellByBoard = false)
    {
        int edgesNow = Roughness.InEdges(board.Filled), best = curEdgeNum;
        var answer = GenBlockStruct.None;
        isFoundCanClear = false;
        foreach (int id in blockIds)
        {
            if (excludeArr.Contains(id))
                continue;
            var shape = Shapes.Get(id);
            foreach (var origin in place)
            {
                if (shape.CellsAt(origin.X, origin.Y) is not { } cells || !board.Fits(cells))
                    continue;
                int edges = judgeSingleCellByBoard && id == 1
                    ? Roughness.OutEdges(board.Filled)
                    : curEdgeNum + Roughness.InEdges(board.Filled | cells) - edgesNow;
                if (edges >= curEdgeNum)
                    continue;
                bool clears = HasFullLine(board.Filled | cells);
                bool isBetter = clears == isFoundCanClear ? edges < best : clears;
                if (isBetter)
                    (best, isFoundCanClear, answer) = (edges, clears, new GenBlockStruct(id, origin.X, origin.Y));
            }
        }
        resultEdgeNum = isFoundCanClear ? best : curEdgeNum;
        return answer;
    }

    /// <summary>The placement that completes a line and leaves the fewest in-edges, be they more than now.</summary>
    public static GenBlockStruct GetBlockCanClearMaxEdgeReduce(ReadOnlySpan<int> blockIds, WeaponBoard board)
    {
        int best = int.MaxValue;
        var answer = GenBlockStruct.None;
        foreach (int id in blockIds)
        {
            foreach (ref readonly var place in Shapes.Get(id).Placements)
            {
                ulong filled = board.Filled | place.Cells;
                if (board.Fits(place.Cells) && HasFullLine(filled) && Roughness.InEdges(filled) is var edges && edges < best)
                    (best, answer) = (edges, At(id, place));
            }
        }
        return answer;
    }

    /// <summary>The placement that takes away most in-edges, or none when every placement adds some.</summary>
    /// <param name="limit1Block">Offers the single cell only for a hole that is closed on four sides.</param>
    public static GenBlockStruct GetBlockEdgeReducedMax(
        ReadOnlySpan<int> blockIds, WeaponBoard board, ReadOnlySpan<int> excludeArr = default, bool limit1Block = false)
    {
        int edgesNow = Roughness.InEdges(board.Filled), best = edgesNow;
        var answer = GenBlockStruct.None;
        foreach (int id in blockIds)
        {
            if (excludeArr.Contains(id))
                continue;
            foreach (ref readonly var place in Shapes.Get(id).Placements)
            {
                if (!board.Fits(place.Cells))
                    continue;
                int edges = Roughness.InEdges(board.Filled | place.Cells);
                if (edges < best && (!limit1Block || id != 1 || edges == edgesNow - 4))
                    (best, answer) = (edges, At(id, place));
            }
        }
        return answer;
    }

    /// <summary>
    /// The last placement that takes away in-edges and completes no line. When all that take some away complete one, it is
    /// the one that leaves the fewest.
    /// </summary>
    public static GenBlockStruct GetBlockEdgeReduceNotClear(ReadOnlySpan<int> blockIds, WeaponBoard board)
    {
        int edgesNow = Roughness.InEdges(board.Filled), best = edgesNow;
        bool isFoundNotClear = false;
        var answer = GenBlockStruct.None;
        foreach (int id in blockIds)
        {
            foreach (ref readonly var place in Shapes.Get(id).Placements)
            {
                if (!board.Fits(place.Cells))
                    continue;
                ulong filled = board.Filled | place.Cells;
                int edges = Roughness.InEdges(filled);
                if (edges < edgesNow && !HasFullLine(filled))
                    (isFoundNotClear, answer) = (true, At(id, place));
                else if (!isFoundNotClear && edges < best)
                    (best, answer) = (edges, At(id, place));
            }
        }
        return answer;
    }

    /// <summary>One placement of each shape that can complete no line but take away in-edges: the last that does.</summary>
    public static List<GenBlockStruct> GetAllBlockEdgeReduceNotClear(ReadOnlySpan<int> blockIds, WeaponBoard board)
    {
        int edgesNow = Roughness.InEdges(board.Filled);
        var found = new List<GenBlockStruct>();
        foreach (int id in blockIds)
        {
            if (IfBlockCanClearLines(id, board))
                continue;
            var last = GenBlockStruct.None;
            foreach (ref readonly var place in Shapes.Get(id).Placements)
            {
                if (board.Fits(place.Cells) && Roughness.InEdges(board.Filled | place.Cells) < edgesNow)
                    last = At(id, place);
            }
            if (last.IsFound)
                found.Add(last);
        }
        return found;
    }

    /// <summary>
    /// Of the placements that take away in-edges the one that completes most lines. When none completes any, it is the one
    /// that leaves the fewest in-edges.
    /// </summary>
    public static GenBlockStruct GetBlockEdgeReduceCanClearMost(ReadOnlySpan<int> blockIds, WeaponBoard board)
    {
        int edgesNow = Roughness.InEdges(board.Filled), best = edgesNow, mostLines = 0;
        var answer = GenBlockStruct.None;
        foreach (int id in blockIds)
        {
            foreach (ref readonly var place in Shapes.Get(id).Placements)
            {
                if (!board.Fits(place.Cells) || Roughness.InEdges(board.Filled | place.Cells) is var edges && edges >= edgesNow)
                    continue;
                int lines = board.Mask.With(place.Cells).FullLineCount;
                if (lines > mostLines)
                    (mostLines, answer) = (lines, At(id, place));
                else if (mostLines == 0 && edges < best)
                    (best, answer) = (edges, At(id, place));
            }
        }
        return answer;
    }

    /// <summary>Where a player would put the shape: completing a line if that is possible, with the fewest in-edges.</summary>
    public static GenBlockStruct GetBlockEdgeMinPos(int blockId, WeaponBoard board)
    {
        int best = int.MaxValue;
        bool isFoundCanClear = false;
        var answer = GenBlockStruct.None;
        foreach (ref readonly var place in Shapes.Get(blockId).Placements)
        {
            if (!board.Fits(place.Cells))
                continue;
            ulong filled = board.Filled | place.Cells;
            int edges = Roughness.InEdges(filled);
            bool clears = HasFullLine(filled);
            bool isBetter = clears == isFoundCanClear ? edges < best : clears;
            if (isBetter)
                (best, isFoundCanClear, answer) = (edges, clears, At(blockId, place));
        }
        return answer;
    }

    /// <summary>The empty cells near filled ones, where something can be filled up. Without any it is the border.</summary>
    public static ReadOnlySpan<ChessPositionData> GetMayUsePlace(WeaponBoard board)
    {
        ulong filled = board.Filled;
        ulong beside = Left(filled) | Right(filled), near = beside | Left(Left(filled)) | Right(Right(filled));
        near |= filled << 8 | filled << 16 | filled >> 8 | filled >> 16 | beside << 8 | beside >> 8;
        near &= ~filled;
        if (near == 0)
            return BorderPlaces;

        var places = new ChessPositionData[new BoardMask(near).Count];
        int count = 0;
        for (int x = 0; x < BoardMask.Size; x++)
        {
            for (int y = 0; y < BoardMask.Size; y++)
            {
                if ((near & BoardMask.Cell(x, y)) != 0)
                    places[count++] = new ChessPositionData(x, y);
            }
        }
        return places;
    }

    /// <summary>The shape's place with the fewest out-edges, and the fewest and the most that its places leave.</summary>
    private static GenBlockStruct FindSmoothest(int blockId, WeaponBoard board, out int least, out int most)
    {
        (least, most) = (int.MaxValue, int.MinValue);
        var smoothest = GenBlockStruct.None;
        foreach (ref readonly var place in Shapes.Get(blockId).Placements)
        {
            if (!board.Fits(place.Cells))
                continue;
            int edges = Roughness.OutEdges(board.Filled | place.Cells);
            most = Math.Max(most, edges);
            if (edges < least)
                (least, smoothest) = (edges, At(blockId, place));
        }
        return smoothest;
    }

    internal static ulong Left(ulong cells) => (cells & ~BoardMask.Column(0)) >> 1;

    internal static ulong Right(ulong cells) => (cells & ~BoardMask.Column(Last)) << 1;
}
