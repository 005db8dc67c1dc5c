using Lumaret.Core;

namespace Lumaret.Generation.Weapons;

/// <summary>Looks for two shapes that can leave the board as rough as possible when one is put after the other.</summary>
public abstract class AddEdgePair(GameStrategyEntry entry, int weaponId, string strategyName)
    : BaseWeapon(entry, weaponId, strategyName, WeaponType.AddEdge)
{
    // By id: a shape that completes no line adds as many out-edges as it has sides, at most.
    private static readonly int[] Sides =
        [.. Enumerable.Range(0, WeaponUtility.MaxBlockId + 1).Select(id => Roughness.OutEdges(Shapes.Get(id).Mask))];

    private readonly record struct Stage(WeaponBoard Board, int OutEdges, LineReach Missing);

    /// <summary>The shapes found last. They stay when a search finds none, and are offered again.</summary>
    protected int[] TargetEdgeId { get; private set; } = [];

    /// <returns>The out-edges that the pair leaves at best, or the smallest number when no two shapes fit.</returns>
    protected int FindRoughestPair(int[] blockIds)
    {
        StartTime();
        int most = int.MinValue;
        Span<Stage> stages = stackalloc Stage[BoardMask.Size * BoardMask.Size];
        foreach (int first in blockIds)
        {
            var afterFirst = stages[..PutEverywhere(first, stages)];
            foreach (int second in blockIds)
            {
                if (first == second)
                    continue;
                int edges = most, sides = Sides[Shapes.Get(second).Id];
                foreach (ref readonly var stage in afterFirst)
                {
                    if (stage.OutEdges + sides > edges || stage.Missing.IsWithin(second))
                        edges = Math.Max(edges, RoughestAfter(second, stage.Board));
                }
                if (edges > most)
                    (most, TargetEdgeId) = (edges, [first, second, 0]);
                if (IsTimeOut())
                    return most;
            }
        }
        return most;
    }

    protected static int RoughestAfter(int blockId, in WeaponBoard board)
    {
        int most = int.MinValue;
        foreach (ref readonly var place in Shapes.Get(blockId).Placements)
        {
            if (board.Fits(place.Cells))
                most = Math.Max(most, Roughness.OutEdges(board.With(place.Cells).Clear().Filled));
        }
        return most;
    }

    private int PutEverywhere(int blockId, Span<Stage> stages)
    {
        int count = 0;
        foreach (ref readonly var place in Shapes.Get(blockId).Placements)
        {
            if (!Board.Fits(place.Cells))
                continue;
            var board = Board.With(place.Cells).Clear();
            stages[count++] = new Stage(board, WeaponHelper.GetOutEdgeNum(board), LineReach.NeededOn(board));
        }
        return count;
    }
}
