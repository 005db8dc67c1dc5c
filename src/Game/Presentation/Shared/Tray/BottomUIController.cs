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
        Listen<GameOverEvent>(OnGameOver);
        Listen<BlockGroupReGeneratorEvent>(OnNewTray);
        Listen<GuidanceBlockGroupGenEvent>(OnTutorialTray);
        Listen<BlockGroupRemoveEvent>(OnRemove);
        Listen<GameReleaseEvent>(Empty);
        Listen<GameReplayEvent>(Empty);
        Listen<StartNewGameEvent>(Empty);
        Listen<BlockGroupStateChangeEvent>(OnStateChange);
        Listen<BlockGroupPutEndEvent>(OnPut);
        Listen<RotateBoosterSelectedEvent>(OnRotateClicked);
        Listen<RotateBoosterUnSelectedEvent>(OnRotateUnClicked);
        Listen<JBlockGroupEntityGetEvent>(OnAsked);
    }

    private void Empty(object? sender, GameEvent happened) => BottomBlockGroupMono.RemoveAllBlockGroup();

    private void OnGameOver(object? sender, GameOverEvent happened) => BottomBlockGroupMono.GameOver();

    private void OnNewTray(object? sender, BlockGroupReGeneratorEvent happened) => BottomBlockGroupMono.ReGeneratorBlock(happened.BlockGroupData);

    private void OnTutorialTray(object? sender, GuidanceBlockGroupGenEvent happened) => BottomBlockGroupMono.GeneratorGuidanceBlockGroup(happened.BlockGroupData);

    private void OnRemove(object? sender, BlockGroupRemoveEvent happened) => BottomBlockGroupMono.RemoveBlockGroup(happened.BaseBlockGroupEntityData.Id);

    private void OnStateChange(object? sender, BlockGroupStateChangeEvent happened) => BottomBlockGroupMono.GreyBlockGroup(happened.BlockGroupData);

    private void OnRotateClicked(object? sender, RotateBoosterSelectedEvent happened)
    {
        foreach (var group in GetBlockGroups())
            group?.OnRotateClicked();
    }

    private void OnRotateUnClicked(object? sender, RotateBoosterUnSelectedEvent happened)
    {
        foreach (var group in GetBlockGroups())
            group?.OnRotateUnClicked();
    }

    private void OnAsked(object? sender, JBlockGroupEntityGetEvent happened)
    {
        if (GetBlockGroups()[happened.Index] is { } group)
            happened.CallBack(group);
    }

    /// <summary>The board takes over the blocks of the group that has been placed.</summary>
    private void OnPut(object? sender, BlockGroupPutEndEvent happened)
    {
        if (BottomBlockGroupMono.CurBlockGroupEntities[happened.BaseBlockGroupEntityData.GroupData.Index] is { } group)
            IBlockGroupScreen.Of(Object).Blocks.TakeBlocks(happened.XyIndex, group.BlockEntityIndex);
    }
}
