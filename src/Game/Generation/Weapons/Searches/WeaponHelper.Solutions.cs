using Lumaret.Core;

namespace Lumaret.Generation.Weapons;

/// <summary>Looks some moves ahead: which shapes make room for others, and which tempting placement takes it away.</summary>
public static partial class WeaponHelper
{
    private static readonly (int, int, int)[] Orders = [(0, 1, 2), (0, 2, 1), (1, 0, 2), (1, 2, 0), (2, 1, 0), (2, 0, 1)];

    /// <summary>Whether B fits once A has been put somewhere and full lines are cleared.</summary>
    public static bool CanClearBlock(int blockIdA, int blockIdB, WeaponBoard board)
    {
        var shapeB = Shapes.Get(blockIdB);
        foreach (ref readonly var place in Shapes.Get(blockIdA).Placements)
        {
            if (board.Fits(place.Cells) && board.With(place.Cells).Clear().Mask.HasRoomFor(shapeB))
                return true;
        }
        return false;
    }

    /// <summary>The first way to put A, then B, then C, with full lines cleared in between; empty when there is none.</summary>
    public static List<GenBlockStruct> CanClearBlock(int blockIdA, int blockIdB, int blockIdC, WeaponBoard board)
    {
        foreach (ref readonly var a in Shapes.Get(blockIdA).Placements)
        {
            if (!board.Fits(a.Cells))
                continue;
            var afterA = board.With(a.Cells).Clear();
            foreach (ref readonly var b in Shapes.Get(blockIdB).Placements)
            {
                if (!afterA.Fits(b.Cells))
                    continue;
                var c = GetFirstFitting([blockIdC], afterA.With(b.Cells).Clear());
                if (c.IsFound)
                    return [At(blockIdA, a), At(blockIdB, b), c];
            }
        }
        return [];
    }

    /// <summary>A way to put the first three shapes in some order, or an empty list.</summary>
    public static List<GenBlockStruct> BoardHasSolution(IReadOnlyList<int> blockIds, WeaponBoard board)
    {
        if (blockIds.Count < 3)
            return [];
        foreach (var (first, second, third) in Orders)
        {
            var solution = CanClearBlock(blockIds[first], blockIds[second], blockIds[third], board);
            if (solution.Count > 0)
                return solution;
        }
        return [];
    }

    /// <summary>Whether the shape looks better elsewhere: some placement leaves fewer in-edges than this one.</summary>
    public static bool HasMoreReduceEdge(int blockId, int x, int y, WeaponBoard board)
    {
        int edges = Roughness.InEdges(board.Filled | CellsOf(blockId, x, y));
        foreach (ref readonly var place in Shapes.Get(blockId).Placements)
        {
            if (board.Fits(place.Cells) && Roughness.InEdges(board.Filled | place.Cells) < edges)
                return true;
        }
        return false;
    }

    /// <summary>Whether a placement of A that looks better than this one leaves no way to put B and then the grey shape.</summary>
    public static bool HasDirectJudgeDeath(int blockAId, int x, int y, int blockBId, int blockGrayId, WeaponBoard board)
    {
        int edges = Roughness.InEdges(board.Filled | CellsOf(blockAId, x, y));
        foreach (ref readonly var place in Shapes.Get(blockAId).Placements)
        {
            if (board.Fits(place.Cells) && Roughness.InEdges(board.Filled | place.Cells) < edges
                && !CanClearBlock(blockBId, blockGrayId, board.With(place.Cells)))
                return true;
        }
        return false;
    }
}
