using Lumaret.Core;
using Lumaret.Platform;

namespace Lumaret.Presentation.Shared;

/// <summary>The board as others see it: it follows the round's events and shows what the held group would do.</summary>
public sealed class ChessBoardUIController : SceneSingleton<ChessBoardUIController>
{
    public required ChessBoardMono ChessBoardMono { get; set; }

    public required ClearLineEffectController ClearLineEffectMono { get; set; }

    private ChessBoardBlocks Blocks => ChessBoardMono.ChessBoardBlocks;

    public void InitBoard()
    {
        ChessBoardMono.ResetAllChessBlock();
        ClearLineEffectMono.Init();
    }

    /// <summary>Clears lines with a burst in the colour of the group that has filled them.</summary>
    public void OnChessBlockClearLine(IReadOnlyList<int> clearLines, int textureId, int curStreakNum)
    {
        if (clearLines.Count == 0)
            return;
        var level = ColorEffectSetting.Instance.IsClearLineEffectChange && GameUIController.Instance is { } screen
            ? screen.CurUILevel
            : GameUILevel.Level1;
        ClearLineEffectMono.ShowEffect(clearLines, textureId, level, HideCleared);
        AudioManager.Instance.PlayDestroyAudio(curStreakNum);
    }

    /// <returns>The seconds it takes.</returns>
    public float ShowClearScreenEffect(float delay) => ChessBoardMono.BoardEffect.PlayClearScreenEffect(delay, Blocks);

    public void ShowUnbelievableDissolve() => ChessBoardMono.ShowUnbelievableDissolve();

    public void ShowHighStreakEffect()
    {
        if (ColorEffectSetting.Instance.IsDissolveOpen)
            ChessBoardMono.ShowBoardDissolveHalfAlpha();
    }

    public void ShowWarningEffect(bool isShow)
    {
        if (ColorEffectSetting.Instance.IsNearDeathOpen)
            ChessBoardMono.ShowWarningEffect(isShow);
    }

    protected override void Init()
    {
        Listen<ChessBlockInitEvent>(OnBoardInit);
        Listen<GameStartEvent>(Empty);
        Listen<GameOverEvent>(OnGameOver);
        Listen<GameStartAnimatorStartEvent>(OnRoundPresented);
        Listen<ChessBlockResetEvent>(Empty);
    }

    /// <summary>Lines burst after the rules have emptied them. A fast hand has filled a cell again by then.</summary>
    private bool HideCleared(int x, int y)
    {
        if (!IBlockGroupScreen.Of(Object).BoardMask[x, y])
            Blocks.HideBlockEntity(x, y);
        return true;
    }

    private void OnBoardInit(object? sender, ChessBlockInitEvent happened) => Blocks.ReloadChessData(happened.ChessBoardArr);

    private void Empty(object? sender, GameEvent happened) => Blocks.HideAll();

    private void OnGameOver(object? sender, GameOverEvent happened) =>
        ChessBoardMono.PlayGameOverEffect(() => GameEntry.Event.Fire(this, GameOverEffectShowEndEvent.Create()));

    private void OnRoundPresented(object? sender, GameStartAnimatorStartEvent happened)
    {
        Blocks.HideAll();
        ChessBoardMono.PlayRestartAnimation(happened.BoardArr, () => GameEntry.Event.Fire(this, GameStartAnimatorEndEvent.Create()));
    }
}
