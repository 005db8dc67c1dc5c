using System.Numerics;
using Lumaret.Core;
using Lumaret.Engine.Motion;
using Lumaret.Platform;

namespace Lumaret.Presentation.Shared;

/// <summary>The tray's three slots and the groups in them.</summary>
public sealed class BottomBlockGroupMono : Component
{
    private readonly BlockGroupEntity?[] groups = new BlockGroupEntity?[GameConfig.DepthCount];
    private readonly BaseBlockGroupEntityData?[] groupsData = new BaseBlockGroupEntityData?[GameConfig.DepthCount];
    private int awaited, shown;

    /// <summary>The groups by slot; an empty slot is null.</summary>
    public IReadOnlyList<BlockGroupEntity?> CurBlockGroupEntities => groups;

    /// <summary>Where a slot lies in the tray.</summary>
    public static Vector2 GetBlockGroupLocation(int index) => new((index - 1) * Look.Current.TrayWidth / 3f, 0);

    public void RemoveAllBlockGroup()
    {
        for (int i = 0; i < groups.Length; i++)
        {
            groups[i]?.RecycleAll();
            Remove(i);
        }
    }

    /// <summary>Shows another tray in place of this one.</summary>
    public void ReGeneratorBlock(IReadOnlyList<BlockGroupData?> tray)
    {
        RemoveAllBlockGroup();
        (shown, awaited) = (0, tray.Count); // a tray with a gap is a resumed one, for whose end nobody waits
        for (int i = 0; i < tray.Count; i++)
            if (tray[i] is { } group)
                Show<ColorBlockGroupEntity>(i, BaseBlockGroupEntityData.Create(group, Object, GetBlockGroupLocation(i)));
    }

    /// <summary>Shows groups of the tutorial, of which there may be fewer than slots.</summary>
    public void GeneratorGuidanceBlockGroup(IReadOnlyList<MainGuidanceBlockGroupData?> tray)
    {
        RemoveAllBlockGroup();
        (shown, awaited) = (0, tray.Count(group => group != null));
        for (int i = 0; i < tray.Count; i++)
            if (tray[i] is { } group)
                Show<ColorGuidanceBlockGroupEntity>(i, GuidanceBlockGroupEntityData.CreateGuidance(group, Object, GetBlockGroupLocation(i)));
    }

    /// <summary>All groups go back and turn grey.</summary>
    public void GameOver()
    {
        foreach (var group in groups)
            group?.SetGameOver();
    }

    /// <summary>All groups shrink out of sight. They still have to be removed.</summary>
    public void ShrinkAll()
    {
        foreach (var group in groups)
            group?.Object.ScaleTo(0, 0.22f).Eased(Ease.InBack);
    }

    /// <summary>A placed group leaves its slot. Its blocks belong to the board by now.</summary>
    public void RemoveBlockGroup(int id)
    {
        int slot = Array.FindIndex(groupsData, data => data?.Id == id);
        if (slot >= 0)
            Remove(slot);
    }

    /// <summary>Takes over which groups fit nowhere.</summary>
    public void GreyBlockGroup(IReadOnlyList<BlockGroupData?> tray)
    {
        var screen = IBlockGroupScreen.Of(Object);
        for (int i = 0; i < tray.Count; i++)
        {
            if (tray[i] is not { } group || groupsData[i] is not { } data)
                continue;
            // The round judges groups as they were dealt, the player sees them as they are turned.
            bool isGrey = data.IsUsedRotateBooster ? !screen.BoardMask.HasRoomFor(Shapes.Get(data.GroupData.ShapeId)) : group.IsGrey;
            if (data.IsGrey == isGrey)
                continue;
            data.IsGrey = isGrey;
            groups[i]?.RefreshGrey(isGrey);
        }
    }

    private void Show<T>(int slot, BaseBlockGroupEntityData data) where T : BlockGroupEntity
    {
        groupsData[slot] = data;
        groups[slot] = GameEntry.Entity.ShowBlockGroup<T>(data);
        if (groups[slot] == null || ++shown != awaited)
            return;
        IBlockGroupScreen.Of(Object).IsDownTarget = false;
        GameEntry.Event.Fire(this, BlockGroupGeneratorEndEvent.Create());
    }

    private void Remove(int slot)
    {
        if (groups[slot] is { } group)
            GameEntry.Entity.HideEntity(group);
        (groups[slot], groupsData[slot]) = (null, null);
    }
}
