using Lumaret.Core;
using Lumaret.Platform;

namespace Lumaret.Presentation.Shared;

/// <summary>Shows each kind of view under its name. A view that has no template is reported and not shown.</summary>
public static class EntityExtension
{
    /// <summary>Shows a block of any kind. One that carries something to collect has a view of its own.</summary>
    public static BaseBlockEntity? ShowBlock(this Entities entities, BlockEntityData data) => data.BlockId > BlockIds.LastColour
        ? entities.ShowCollectBlock(data)
        : entities.Show<BlockEntity>(data, Look.Current.BlockResource, "Block");

    public static T? ShowBlockGroup<T>(this Entities entities, BaseBlockGroupEntityData data) where T : BlockGroupEntity =>
        entities.Show<T>(data, Look.Current.BlockGroupResource, "BlockGroup");

    public static CollectBlockEntity? ShowCollectBlock(this Entities entities, BlockEntityData data) =>
        entities.Show<CollectBlockEntity>(data, Look.Current.CollectBlockResource, "CollectBlock");

    /// <param name="assetName">The template among those of entities.</param>
    public static T? Show<T>(this Entities entities, EntityData data, string assetName, string group) where T : EntityLogic =>
        (T?)entities.ShowEntity(data.Id, typeof(T), AssetUtility.GetEntityAsset(assetName), group, data);
}
