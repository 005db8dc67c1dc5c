using Lumaret.Core;
using Lumaret.Generation.Strategies;

namespace Lumaret.Generation.Weapons;

/// <summary>Looks for two shapes that can leave the board as rough as possible when one is put after the other.</summary>
public abstract class AddEdgePair(GameStrategyEntry entry, int weaponId, string strategyName)
    : BaseWeapon(entry, weaponId, strategyName, WeaponType.AddEdge)
{
    /// <summary>The shapes found last. They stay when a search finds none, and are offered again.</summary>
    protected int[] TargetEdgeId { get; set; } = [];

    /// <returns>The out-edges that the pair leaves at best, or the smallest number when no two shapes fit.</returns>
    protected int FindRoughestPair(int[] blockIds)
    {
        StartTime();
        int most = int.MinValue;
        foreach (int first in blockIds)
        {
            foreach (int second in blockIds)
            {
                if (first == second)
                    continue;
                int edges = RoughestAfter(first, second);
                if (edges > most)
                {
                    most = edges;
                    TargetEdgeId = [first, second, 0];
                }
                if (IsTimeOut())
                    return most;
            }
        }
        return most;
    }

    private int RoughestAfter(int first, int second)
    {
        int most = int.MinValue;
        foreach (ref readonly var place in Shapes.Get(first).Placements)
        {
            if (Board.Fits(place.Cells))
                most = Math.Max(most, RoughestAfter(second, Board.With(place.Cells).Clear()));
        }
        return most;
    }

    protected static int RoughestAfter(int blockId, WeaponBoard board)
    {
        int most = int.MinValue;
        foreach (ref readonly var place in Shapes.Get(blockId).Placements)
        {
            if (board.Fits(place.Cells))
                most = Math.Max(most, WeaponHelper.OutEdges(board.With(place.Cells).Clear().Filled));
        }
        return most;
    }
}
