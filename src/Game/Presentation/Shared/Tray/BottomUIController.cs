/*
 * Turns the round's events into calls on the tray's slots, which hold the state; nothing is stored
 * here. Several events empty the tray, two fill it, and others grey, turn or remove groups. A
 * placement needs two events in order: the board takes over the blocks first, and then the group
 * leaves its slot.
 */
using Lumaret.Core;

namespace Lumaret.Presentation.Shared;

/// <summary>The tray follows the round's events.</summary>
public sealed class BottomUIController : Component
{
    public required BottomBlockGroupMono BottomBlockGroupMono { get; set; }

    /// <summary>The groups by slot; an empty slot is null.</summary>
    public IReadOnlyList<BlockGroupEntity?> GetBlockGroups() => BottomBlockGroupMono.CurBlockGroupEntities;

    protected override void OnCreate()
    {
        Listen<GameStartEvent>(Empty);
        Listen<GameOverEvent>((_, _) => BottomBlockGroupMono.GameOver());
        Listen<BlockGroupReGeneratorEvent>((_, dealt) => BottomBlockGroupMono.ReGeneratorBlock(dealt.BlockGroupData));
        Listen<GuidanceBlockGroupGenEvent>((_, dealt) => BottomBlockGroupMono.GeneratorGuidanceBlockGroup(dealt.BlockGroupData));
        // Removal goes by the group's id and not by its slot, so an id that is no longer in the
        // tray changes nothing.
        Listen<BlockGroupRemoveEvent>((_, removed) => BottomBlockGroupMono.RemoveBlockGroup(removed.BaseBlockGroupEntityData.Id));
        Listen<GameReplayEvent>(Empty);
        Listen<StartNewGameEvent>(Empty);
        Listen<GameStartAnimatorStartEvent>(Empty); // or the last tray could still be played, before the round begins
        Listen<BlockGroupRemoveAllEvent>(Empty);
        Listen<BlockGroupStateChangeEvent>((_, judged) => BottomBlockGroupMono.GreyBlockGroup(judged.BlockGroupData));
        Listen<BlockGroupPutEndEvent>(OnPut);
        Listen<RotateBoosterSelectedEvent>((_, _) => Each(static group => group.OnRotateClicked()));
        Listen<RotateBoosterUnSelectedEvent>((_, _) => Each(static group => group.OnRotateUnClicked()));
        Listen<JBlockGroupEntityGetEvent>(OnAsked);
    }

    private void Empty(object? sender, GameEvent happened) => BottomBlockGroupMono.RemoveAllBlockGroup();

    private void Each(Action<BlockGroupEntity> action)
    {
        foreach (var group in GetBlockGroups())
            if (group != null)
                action(group);
    }

    private void OnAsked(object? sender, JBlockGroupEntityGetEvent asked)
    {
        // The index has to lie within the slots, as one outside throws.
        if (GetBlockGroups()[asked.Index] is { } group)
            asked.CallBack(group);
    }

    /// <summary>The board takes over the blocks of the group that has been placed.</summary>
    private void OnPut(object? sender, BlockGroupPutEndEvent happened)
    {
        // The group is looked up by slot, and removal sets that slot to null. If the removal came
        // first, nothing would be found here and the board would get no blocks.
        if (BottomBlockGroupMono.CurBlockGroupEntities[happened.BaseBlockGroupEntityData.GroupData.Index] is { } group)
            IBlockGroupScreen.Of(Object).Blocks.TakeBlocks(happened.XyIndex, group.BlockEntityIndex);
    }
}
