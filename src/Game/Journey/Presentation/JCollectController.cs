/*
 * Each collected item gets a view that flies from its cell to its goal, and is counted there on
 * arrival. The views in the air are kept in a list, so that a new level can take them back before
 * they arrive.
 */
using Lumaret.Core;
using Lumaret.Engine.Drawing;
using Lumaret.Platform;
using Lumaret.Presentation.Shared;

namespace Lumaret.Journey.Presentation;

/// <summary>Sends collected items to their goals, which count them when they arrive.</summary>
public sealed class JCollectController : Component
{
    private readonly List<JCollectFlyItemEntity> flying = [];

    protected override void OnCreate()
    {
        Listen<JTopInitEvent>(OnLevel);
        Listen<JShowCollectItemFlay>(OnCollected);
    }

    /// <summary>What is still in the air belongs to the attempt before: its goals are gone.</summary>
    private void OnLevel(object? sender, JTopInitEvent level)
    {
        // Hiding stops the flight, so its callback neither counts the item for the new level nor
        // changes the list during this loop.
        foreach (var item in flying)
            GameEntry.Entity.HideEntity(item);
        flying.Clear();
    }

    private void OnCollected(object? sender, JShowCollectItemFlay collected)
    {
        int id = collected.ItemId;
        var top = JTopController.Required;
        var kind = JBlockHelper.Instance.GetBlockSettingData(id);
        // The goal is looked up first, so no view is taken when there is none. Without goal or
        // view the item is counted at once.
        if (top.GetCollectItemTransform(id) is not { } goal || GameEntry.Entity.Show<JCollectFlyItemEntity>(new FlyData(), kind.CollectPrefabName, "JCollectFlyItem") is not { } item)
        {
            top.CollectedItem(id, 1);
            return;
        }
        var board = IBlockGroupScreen.Of(Object).Board;
        item.Object.AttachTo(Object);
        item.Object.Position = Object.FromWorld(board.ToWorld(ChessBoardBlocks.BlockPosition(collected.Position.X, collected.Position.Y)));
        flying.Add(item);
        item.Item.Fly(Host.Assets.Get<Sprite>(kind.TargetImageName), goal.ToWorld(default), collected.FlyDelayTime, () =>
        {
            flying.Remove(item);
            GameEntry.Entity.HideEntity(item);
            top.CollectedItem(id, 1);
        });
    }

    private sealed class FlyData : EntityData;
}
