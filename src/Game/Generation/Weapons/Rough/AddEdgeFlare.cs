namespace Lumaret.Generation.Weapons;

/// <summary>Three shapes, one after the other, that fit but can complete no line.</summary>
public class AddEdgeFlare(GameStrategyEntry entry, int weaponId = 1001, string strategyName = "1001_add_edge")
    : BaseWeapon(entry, weaponId, strategyName, WeaponType.AddEdge)
{
    protected override void InternalGenBlock() => OfferInAnyOrder(Find([.. BuildBlockIdArr().Where(id => id != 1)]));

    /// <returns>Three entries, of which those that nothing was found for are empty.</returns>
    protected GenBlockStruct[] Find(int[] ids)
    {
        var offer = new GenBlockStruct[OfferCount];
        var found = GetAddEdgeFlareBlockStruct(ids);
        found.CopyTo(offer);
        for (int slot = 0; slot < found.Count; slot++)
            MarkSuccess(slot);
        return offer;
    }

    /// <summary>Slots that get an empty entry keep their random shape.</summary>
    protected void OfferInAnyOrder(GenBlockStruct[] offer)
    {
        ArrayTools.Shuffle(offer);
        for (int slot = 0; slot < OfferCount; slot++)
        {
            if (offer[slot] != default)
                CacheBlockData.SetData(slot, offer[slot]);
        }
    }
}

/// <summary>Two shapes that fit but can complete no line, and one of them again.</summary>
public sealed class AddEdgeFlareCopy(GameStrategyEntry entry) : AddEdgeFlare(entry, 1002, "1002_add_edge_copy")
{
    protected override void InternalGenBlock()
    {
        var offer = Find(BuildBlockIdArr());
        var original = offer[DefaultRandomHelper.Range(0, 2)];
        offer[2] = original == default ? default : new GenBlockStruct(original.Id, -1, -1);
        OfferInAnyOrder(offer);
    }
}
