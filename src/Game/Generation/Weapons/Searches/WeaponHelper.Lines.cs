using Lumaret.Core;

namespace Lumaret.Generation.Weapons;

/// <summary>Which shapes could complete lines, and which could be put at all.</summary>
public static partial class WeaponHelper
{
    /// <summary>The shapes that fit nowhere, which the tray shows in grey.</summary>
    /// <param name="needCount">Stops after so many; -1 looks at all.</param>
    /// <param name="canPutBlockIds">Takes the others that were looked at.</param>
    public static List<int> GetDeathBlock(int needCount, WeaponBoard board, ReadOnlySpan<int> blockIds, List<int>? canPutBlockIds = null)
    {
        var grey = new List<int>();
        foreach (int id in blockIds)
        {
            if (BlockCanPut(id, board))
                canPutBlockIds?.Add(id);
            else
                grey.Add(id);
            if (grey.Count == needCount)
                break;
        }
        return grey;
    }

    /// <summary>Puts the shapes that fit before those that do not. Both keep their order.</summary>
    /// <returns>How many fit.</returns>
    internal static int SortByFit(ReadOnlySpan<int> blockIds, WeaponBoard board, Span<int> sorted)
    {
        int fitting = 0, others = blockIds.Length;
        foreach (int id in blockIds)
        {
            if (BlockCanPut(id, board))
                sorted[fitting++] = id;
            else
                sorted[--others] = id;
        }
        sorted[others..].Reverse();
        return fitting;
    }

    /// <summary>Everywhere the shape fits.</summary>
    public static List<GenBlockStruct> GetPlaces(int blockId, WeaponBoard board)
    {
        var places = new List<GenBlockStruct>();
        foreach (ref readonly var place in Shapes.Get(blockId).Placements)
        {
            if (board.Fits(place.Cells))
                places.Add(At(blockId, place));
        }
        return places;
    }

    /// <summary>The first of the shapes that fits, at its first origin.</summary>
    public static GenBlockStruct GetFirstFitting(ReadOnlySpan<int> blockIds, WeaponBoard board)
    {
        foreach (int id in blockIds)
        {
            foreach (ref readonly var place in Shapes.Get(id).Placements)
            {
                if (board.Fits(place.Cells))
                    return At(id, place);
            }
        }
        return GenBlockStruct.None;
    }

    /// <summary>Whether a placement of the shape completes a line.</summary>
    public static bool IfBlockCanClearLines(int blockId, WeaponBoard board)
    {
        if (!LineReach.NeededOn(board).IsWithin(blockId))
            return false;
        foreach (ref readonly var place in Shapes.Get(blockId).Placements)
        {
            if (board.Fits(place.Cells) && HasFullLine(board.Filled | place.Cells))
                return true;
        }
        return false;
    }

    /// <summary>The shapes that cannot complete a line, among them those that fit nowhere.</summary>
    public static List<int> GetNotClearLineBlock(
        WeaponBoard board, ReadOnlySpan<int> blockIds, int offerCount, ReadOnlySpan<int> excludeArr = default)
    {
        var found = new List<int>(offerCount);
        foreach (int id in blockIds)
        {
            if (excludeArr.Contains(id) || IfBlockCanClearLines(id, board))
                continue;
            found.Add(id);
            if (found.Count == offerCount)
                break;
        }
        return found;
    }

    /// <summary>Whether the shape fits somewhere and completes a line nowhere.</summary>
    public static bool CanPutWithoutClearing(int blockId, WeaponBoard board) =>
        BlockCanPut(blockId, board) && !IfBlockCanClearLines(blockId, board);

    public static List<int> GetNotClearLineCanPutBlock(WeaponBoard board, ReadOnlySpan<int> blockIds)
    {
        var found = new List<int>();
        foreach (int id in blockIds)
        {
            if (CanPutWithoutClearing(id, board))
                found.Add(id);
        }
        return found;
    }

    /// <summary>The placement that completes most lines. Seven or more do not count.</summary>
    /// <param name="smallBlock">Of equal placements the last wins, which is the smaller shape when ids go down.</param>
    public static GenBlockStruct GetBlockCanClearMost(
        ReadOnlySpan<int> blockIds, WeaponBoard board, out int clearLineMost, ReadOnlySpan<int> excludeArr = default, bool smallBlock = false)
    {
        const int tooMany = 7;
        clearLineMost = 0;
        var best = GenBlockStruct.None;
        foreach (int id in blockIds)
        {
            if (excludeArr.Contains(id))
                continue;
            foreach (ref readonly var place in Shapes.Get(id).Placements)
            {
                if (!board.Fits(place.Cells))
                    continue;
                int lines = board.Mask.With(place.Cells).FullLineCount;
                if ((lines > clearLineMost && lines < tooMany) || (smallBlock && lines == clearLineMost))
                {
                    clearLineMost = lines;
                    best = At(id, place);
                }
            }
        }
        return best;
    }

    /// <summary>The first placement that completes so many lines.</summary>
    public static GenBlockStruct GetBlockCanClearGreater(
        ReadOnlySpan<int> blockIds, WeaponBoard board, int minClearNum, ReadOnlySpan<int> excludeArr = default)
    {
        foreach (int id in blockIds)
        {
            if (excludeArr.Contains(id))
                continue;
            foreach (ref readonly var place in Shapes.Get(id).Placements)
            {
                if (board.Fits(place.Cells) && board.Mask.With(place.Cells).FullLineCount >= minClearNum)
                    return At(id, place);
            }
        }
        return GenBlockStruct.None;
    }

    /// <summary>Whether some row and some column are entirely empty.</summary>
    public static (bool Row, bool Column) HasEmptyLine(WeaponBoard board)
    {
        var empty = new BoardMask(~board.Filled);
        return (empty.FullRows != 0, empty.FullColumns != 0);
    }

    internal static bool HasFullLine(ulong filled)
    {
        var mask = new BoardMask(filled);
        return (mask.FullRows | mask.FullColumns) != 0;
    }

    private static GenBlockStruct At(int blockId, in Placement place) => new(blockId, place.Origin.X, place.Origin.Y);
}
