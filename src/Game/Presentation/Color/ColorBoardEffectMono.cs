using Lumaret.Presentation.Shared;

namespace Lumaret.Presentation.Color;

/// <summary>A round begins while the sky cools down, and ends with the board turning grey from above.</summary>
public sealed class ColorBoardEffectMono : BaseBoardEffect
{
    public override float PlayRestartAnimation(ChessBoardBlocks blocks) => 1;

    public override float PlayGameOverEffect(ChessBoardBlocks blocks)
    {
        TipsUIController.Instance?.ShowNoPlaceLeft();
        AudioManager.Instance.PlayGameOverAudio();
        GreyRows(blocks, secondsARow: 0.1f, fromTop: true);
        return 1;
    }
}
