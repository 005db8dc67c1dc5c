namespace Lumaret.Generation.Weapons;

/// <summary>The roughest pair, and the shape that can roughen the board most by itself.</summary>
public sealed class AddEdgeMax(GameStrategyEntry entry) : AddEdgePair(entry, 1, "1_add_edge_3")
{
    protected override void InternalGenBlock()
    {
        int[] ids = [.. ShuffledPool().Where(id => id != 1)];
        FindRoughestPair(ids);
        if (TargetEdgeId.Length == 0)
            return;

        StartTime();
        int most = int.MinValue;
        foreach (int id in ids)
        {
            int edges = RoughestAfter(id, Board);
            if (edges > most)
                (most, TargetEdgeId[2]) = (edges, id);
            if (IsTimeOut())
                break;
        }
        Offer(TargetEdgeId);
        Success = most >= WeaponData.CurBoardOutEdge;
    }
}

/// <summary>The roughest pair, and one of the two again.</summary>
public sealed class AddEdgeCopy(GameStrategyEntry entry) : AddEdgePair(entry, 104, "104_add_edge_copy")
{
    protected override void InternalGenBlock()
    {
        Success = FindRoughestPair(ShuffledPool()) >= WeaponData.CurBoardOutEdge;
        if (TargetEdgeId is [int first, int second, _])
            Offer(first, second, TargetEdgeId[DefaultRandomHelper.Range(0, 2)]);
    }
}

/// <summary>The roughest pair, and a shape by chance.</summary>
public sealed class AddEdgeRandom1(GameStrategyEntry entry) : AddEdgePair(entry, 105, "105_add_edge_random")
{
    protected override void InternalGenBlock()
    {
        Success = FindRoughestPair(ShuffledPool()) >= WeaponData.CurBoardOutEdge;
        if (TargetEdgeId is [int first, int second, _])
            Offer(first, second);
    }
}
