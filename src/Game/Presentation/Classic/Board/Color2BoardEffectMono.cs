using Lumaret.Presentation.Shared;

namespace Lumaret.Presentation.Classic;

/// <summary>A round ends with the board turning grey, row by row from below.</summary>
public sealed class Color2BoardEffectMono : FlareBoardEffectMono
{
    private const float RowSeconds = 0.05f;

    public override float PlayGameOverEffect(ChessBoardBlocks blocks)
    {
        for (int row = 0; row < GameConfig.chessRank; row++)
        {
            int y = row;
            Host.Timers.Register((y + 1) * RowSeconds, () =>
            {
                for (int x = 0; x < GameConfig.chessRank; x++)
                    blocks.ChangeBlockState(x, y, BlockVisualState.ToGray);
            });
        }
        return base.PlayGameOverEffect(blocks);
    }

    /// <summary>The tip for an empty board brings an effect of its own.</summary>
    public override float PlayClearScreenEffect(float delay, ChessBoardBlocks blocks) => 0;
}
