using Lumaret.Features;

namespace Lumaret.Core;

/// <summary>Shows each kind of view under its name. A view that has no template is reported and not shown.</summary>
public static class EntityExtension
{
    public static BlockEntity? ShowBlock(this Entities entities, BlockEntityData data) =>
        entities.Show<BlockEntity>(data, StyleManager.Instance.BlockResource, "Block");

    /// <param name="shown">Called before this call returns.</param>
    public static T? ShowBlockGroup<T>(this Entities entities, BaseBlockGroupEntityData data, Action<T>? shown = null) where T : BlockGroupEntity
    {
        var group = entities.Show<T>(data, StyleManager.Instance.BlockGroupResource, "BlockGroup");
        if (group != null)
            shown?.Invoke(group);
        return group;
    }

    public static CollectBlockEntity? ShowCollectBlock(this Entities entities, BlockEntityData data) =>
        entities.Show<CollectBlockEntity>(data, "Color2/collectBlock", "CollectBlock");

    /// <param name="assetName">The template among those of entities.</param>
    public static T? Show<T>(this Entities entities, EntityData data, string assetName, string group) where T : EntityLogic =>
        (T?)entities.ShowEntity(data.Id, typeof(T), AssetUtility.GetEntityAsset(assetName), group, data);

    public static void HideEntity(this Entities entities, EntityLogic entity) => entities.HideEntity(entity.Id);
}
