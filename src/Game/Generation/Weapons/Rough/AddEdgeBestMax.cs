namespace Lumaret.Generation.Weapons;

/// <summary>Shapes that roughen the board even for a player who puts them well. It never calls itself successful.</summary>
public sealed class AddEdgeBestMax(GameStrategyEntry entry) : BaseWeapon(entry, 102, "102_add_edge_hard", WeaponType.AddEdge)
{
    protected override void InternalGenBlock() => Offer(GetWeapon102GenBlock());
}

/// <summary>Shapes that roughen the board for a player who puts them badly; they come with their best places.</summary>
public sealed class AddEdgeWorstMax(GameStrategyEntry entry) : BaseWeapon(entry, 103, "103_add_edge_easy", WeaponType.AddEdge)
{
    protected override void InternalGenBlock()
    {
        int[] ids = BuildBlockIdArr();
        var board = Board;
        for (int slot = 0; slot < OfferCount; slot++)
        {
            ArrayTools.Shuffle(ids);
            var found = WeaponHelper.GetBlockEdgeWorstAddMax(ids, board);
            if (!found.IsFound)
                break;
            board = board.With(found).Clear();
            CacheBlockData.SetData(slot, found);
            MarkSuccess(slot);
        }
    }
}
