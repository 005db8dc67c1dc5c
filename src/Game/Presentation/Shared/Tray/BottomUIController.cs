using Lumaret.Core;
using Lumaret.Features;
using Lumaret.Platform;

namespace Lumaret.Presentation.Shared;

/// <summary>The tray follows the round's events.</summary>
public sealed class BottomUIController : Component
{
    public required BottomBlockGroupMono BottomBlockGroupMono { get; set; }

    /// <summary>The groups by slot; an empty slot is null.</summary>
    public IReadOnlyList<BlockGroupEntity?> GetBlockGroups() => BottomBlockGroupMono.CurBlockGroupEntities;

    protected override void OnEnable()
    {
        GameEntry.Event.Subscribe<GameStartEvent>(Empty);
        GameEntry.Event.Subscribe<GameOverEvent>(OnGameOver);
        GameEntry.Event.Subscribe<BlockGroupReGeneratorEvent>(OnNewTray);
        GameEntry.Event.Subscribe<GuidanceBlockGroupGenEvent>(OnTutorialTray);
        GameEntry.Event.Subscribe<BlockGroupRemoveEvent>(OnRemove);
        GameEntry.Event.Subscribe<GameReleaseEvent>(Empty);
        GameEntry.Event.Subscribe<GameReplayEvent>(Empty);
        GameEntry.Event.Subscribe<StartNewGameEvent>(Empty);
        GameEntry.Event.Subscribe<BlockGroupStateChangeEvent>(OnStateChange);
        GameEntry.Event.Subscribe<BlockGroupPutEndEvent>(OnPut);
        GameEntry.Event.Subscribe<RotateBoosterSelectedEvent>(OnRotateClicked);
        GameEntry.Event.Subscribe<RotateBoosterUnSelectedEvent>(OnRotateUnClicked);
        GameEntry.Event.Subscribe<JBlockGroupEntityGetEvent>(OnAsked);
    }

    protected override void OnDisable()
    {
        GameEntry.Event.Unsubscribe<GameStartEvent>(Empty);
        GameEntry.Event.Unsubscribe<GameOverEvent>(OnGameOver);
        GameEntry.Event.Unsubscribe<BlockGroupReGeneratorEvent>(OnNewTray);
        GameEntry.Event.Unsubscribe<GuidanceBlockGroupGenEvent>(OnTutorialTray);
        GameEntry.Event.Unsubscribe<BlockGroupRemoveEvent>(OnRemove);
        GameEntry.Event.Unsubscribe<GameReleaseEvent>(Empty);
        GameEntry.Event.Unsubscribe<GameReplayEvent>(Empty);
        GameEntry.Event.Unsubscribe<StartNewGameEvent>(Empty);
        GameEntry.Event.Unsubscribe<BlockGroupStateChangeEvent>(OnStateChange);
        GameEntry.Event.Unsubscribe<BlockGroupPutEndEvent>(OnPut);
        GameEntry.Event.Unsubscribe<RotateBoosterSelectedEvent>(OnRotateClicked);
        GameEntry.Event.Unsubscribe<RotateBoosterUnSelectedEvent>(OnRotateUnClicked);
        GameEntry.Event.Unsubscribe<JBlockGroupEntityGetEvent>(OnAsked);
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
            ChessBoardUIController.Instance?.PutBlockGroupOnChess(happened.XyIndex, group.BlockEntityIndex);
    }
}
