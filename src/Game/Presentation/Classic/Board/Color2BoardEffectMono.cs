using Lumaret.Presentation.Shared;

namespace Lumaret.Presentation.Classic;

/// <summary>A round ends with the board turning grey, row by row from below.</summary>
public sealed class Color2BoardEffectMono : FlareBoardEffectMono
{
    public override float PlayGameOverEffect(ChessBoardBlocks blocks)
    {
        GreyRows(blocks, secondsARow: 0.05f, fromTop: false);
        return base.PlayGameOverEffect(blocks);
    }

    /// <summary>The tip for an empty board brings an effect of its own.</summary>
    public override float PlayClearScreenEffect(float delay, ChessBoardBlocks blocks) => 0;
}
