/*
 * Turns the events of a level into what is seen and felt on its board. A new level replaces all
 * blocks, a hit swaps or removes a single one, and a placed group brings vibration and, if lines
 * were cleared, their effect and sound. Apart from these events, a looped timer started in OnStart
 * lets one block at a time play its idle clip.
 */
using Lumaret.Core;
using Lumaret.Platform;
using Lumaret.Presentation.Shared;

namespace Lumaret.Journey.Presentation;

/// <summary>The board of a level. What has hit points stays on it when a line bursts.</summary>
public sealed class JChessBoardUIController : Component
{
    private const float SecondsBetweenMoves = 0.9f;

    public required ChessBoardBlocks Blocks { get; set; }

    public required ClearLineEffectController Lines { get; set; }

    public required BaseBoardEffect Effect { get; set; }

    protected override void OnCreate()
    {
        Listen<ChessBlockInitEvent>(OnLevel);
        Listen<JChessBlockDestroyEvent>(OnHit);
        Listen<ShowClearLinesEffectEvent>(OnPlaced);
        Listen<JGameOverEvent>(OnLevelOver);
    }

    protected override void OnStart()
    {
        Lines.Init();
        this.AttachTimer(SecondsBetweenMoves, MoveOne, isLooped: true);
    }

    /// <summary>Now and then something on the board moves, or it would seem to be a picture.</summary>
    private void MoveOne()
    {
        int start = Host.EffectRandom.Next(BoardMask.Size * BoardMask.Size);
        // Goes through each cell once from a random start and wraps at the end, so a block is
        // found if any can move. With a Size of 8, i = 63 is cell (7, 7) and i = 64 is (0, 0)
        // again.
        for (int i = start; i < start + BoardMask.Size * BoardMask.Size; i++)
            if (Blocks.BlockAt(i % BoardMask.Size, i / BoardMask.Size % BoardMask.Size) is JItemBlockMono { CanMove: true } item)
            {
                item.Idle();
                return;
            }
    }

    private void OnLevel(object? sender, ChessBlockInitEvent level)
    {
        TipsUIController.Instance?.HideAll();
        Blocks.HideAll();
        Blocks.ReloadChessData(level.ChessBoardArr);
    }

    private void OnHit(object? sender, JChessBlockDestroyEvent hit)
    {
        var (x, y) = (hit.PositionData.X, hit.PositionData.Y);
        // Any other id is that of the block now to stand there, so it is shown first and then
        // plays its hit.
        if (hit.TargetBlockId == JChessBlockDestroyEvent.BlockDestroyId)
            Blocks.ClearBlockEntity(x, y);
        else
            Blocks.ShowBlockEntity(x, y, hit.TargetBlockId)?.OnHit();
    }

    private void OnPlaced(object? sender, ShowClearLinesEffectEvent placed)
    {
        int count = placed.ClearLines.Count;
        GameEntry.Event.Fire(this, VibrationEvent.Create(count == 0 ? VibrationTypeEnum.PlaceBlockInBoard : VibrationTypeEnum.ClearCount).SetTriggerTimes(count));
        if (count == 0)
            return;
        // The last argument is true only for cells that are empty when it is called; a block that
        // outlasts the line makes it false.
        Lines.ShowEffect(placed.ClearLines, placed.ColorId, GameUILevel.Level1, (x, y) => Blocks.BlockAt(x, y) == null);
        AudioManager.Instance.PlayDestroyAudio(placed.StreakNum);
    }

    private void OnLevelOver(object? sender, JGameOverEvent level)
    {
        if (level.IsWin)
            return;
        GameEntry.Event.Fire(this, VibrationEvent.Create(VibrationTypeEnum.RoundOver));
        Effect.PlayGameOverEffect(Blocks);
    }
}
