using Lumaret.Engine.Motion;

namespace Lumaret.Presentation.Shared;

/// <summary>What the board does with all of its cells at once. Each effect tells its seconds.</summary>
public class BaseBoardEffect : Component
{
    public virtual float PlayRestartAnimation(ChessBoardBlocks blocks) => 0;

    public virtual float PlayGameOverEffect(ChessBoardBlocks blocks) => 0;

    public virtual float PlayClearScreenEffect(float delay, ChessBoardBlocks blocks) => 0;

    protected void GreyRows(ChessBoardBlocks blocks, float secondsARow, bool fromTop)
    {
        for (int row = 0; row < GameConfig.chessRank; row++)
        {
            int y = fromTop ? GameConfig.chessRank - 1 - row : row;
            Host.Timers.Register((row + 1) * secondsARow, () =>
            {
                for (int x = 0; x < GameConfig.chessRank; x++)
                    blocks.ChangeBlockState(x, y, BlockVisualState.ToGray);
            });
        }
    }
}

/// <summary>A round begins with a wave of ghosts in all colours.</summary>
public class FlareBoardEffectMono : BaseBoardEffect
{
    /// <summary>Seconds between a row and the one above it.</summary>
    public float PlayInterval { get; set; } = 0.04f;

    public float PlayDuration { get; set; } = 0.15f;

    /// <summary>How long the highest row stays; each lower one stays longer by <see cref="FadeIntervalScale"/>.</summary>
    public float FadeInterval { get; set; } = 0.2f;

    public float FadeIntervalScale { get; set; } = 0.06f;

    public float FadeDuration { get; set; } = 0.2f;

    public override float PlayRestartAnimation(ChessBoardBlocks blocks)
    {
        this.AttachTimer(0.3f, () => ShowWave(blocks));
        return 1.7f;
    }

    public override float PlayGameOverEffect(ChessBoardBlocks blocks)
    {
        TipsUIController.Instance?.ShowNoPlaceLeft();
        AudioManager.Instance.PlayGameOverAudio();
        return 1;
    }

    public override float PlayClearScreenEffect(float delay, ChessBoardBlocks blocks) => 1;

    private void ShowWave(ChessBoardBlocks blocks)
    {
        AudioManager.Instance.PlayDefaultStartAudio();
        for (int x = 0; x < GameConfig.chessRank; x++)
            for (int y = 0; y < GameConfig.chessRank; y++)
                blocks.ShowGhostBlockFade(x, y, BlockManager.Instance.GetRandomBlockSpriteId(), new GhostFadeSetting(
                    PlayInterval * y, PlayDuration, Ease.OutQuad, FadeInterval + FadeIntervalScale * (GameConfig.chessRank - y), FadeDuration, Ease.InQuad));
    }
}
