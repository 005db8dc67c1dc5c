using System.Numerics;
using Lumaret.Engine.Drawing;
using Lumaret.Engine.Motion;
using Lumaret.Engine.Templates;
using Lumaret.Platform;
using Lumaret.Presentation.Shared;
using SkiaSharp;

namespace Lumaret.Presentation.Old;

/// <summary>
/// The lines between the cells can light up. A round begins with light from two corners, which brings a cloth of blocks in
/// all colours; over a cleared board it runs from the upper right to the lower left.
/// </summary>
public sealed class OldBoardEffectMono : BaseBoardEffect
{
    private const float StartSeconds = 1.1f, SecondsADiagonalAtStart = 0.08f, SecondsADiagonal = 0.035f, RiseSeconds = 0.12f, FallSeconds = 0.3f;

    /// <summary>From the corners on, each next diagonal of blocks has another colour.</summary>
    private static readonly int[] Stripes = [2, 5, 3, 4, 6, 0, 1, 2];

    // The sides of cells that lie equally far from the lower left corner light up together.
    private readonly CanvasGroup[] diagonals = new CanvasGroup[2 * GameConfig.chessRank];

    /// <summary>One side of a cell.</summary>
    public required Template GridLine { get; set; }

    public required SceneObject GridParent { get; set; }

    public override float PlayRestartAnimation(ChessBoardBlocks blocks)
    {
        AudioManager.Instance.PlayDefaultStartAudio();
        for (int x = 0; x < GameConfig.chessRank; x++)
            for (int y = 0; y < GameConfig.chessRank; y++)
            {
                int stripe = Math.Min(x + y, 2 * (GameConfig.chessRank - 1) - x - y);
                blocks.ShowGhostBlockFade(x, y, Stripes[stripe], new GhostFadeSetting(stripe * SecondsADiagonalAtStart, 0.14f, Ease.OutQuad, 0.1f, 0.25f, Ease.InQuad));
            }
        for (int i = 0; i < diagonals.Length; i++)
            Light(diagonals[i], Math.Min(i, diagonals.Length - 1 - i) * SecondsADiagonalAtStart);
        return StartSeconds;
    }

    /// <summary>The blocks lose their colour before the words come.</summary>
    public override float PlayGameOverEffect(ChessBoardBlocks blocks)
    {
        const float wordsAfter = 1, seconds = 1.9f;
        GreyRows(blocks, secondsARow: 0.1f, fromTop: true);
        TipsUIController.Instance?.ShowNoPlaceLeft(wordsAfter);
        this.AttachTimer(wordsAfter, AudioManager.Instance.PlayGameOverAudio);
        return seconds;
    }

    public override float PlayClearScreenEffect(float delay, ChessBoardBlocks blocks)
    {
        for (int i = 0; i < diagonals.Length; i++)
            Light(diagonals[i], delay + (diagonals.Length - i) * SecondsADiagonal);
        return 1;
    }

    protected override void OnCreate()
    {
        for (int i = 0; i < diagonals.Length; i++)
        {
            diagonals[i] = GridParent.AddChild($"diagonal{i + 1}").Add<CanvasGroup>();
            diagonals[i].Object.Active = false;
        }
        float side = Look.Current.BlockSize, start = -GameConfig.chessRank / 2f * side;
        for (int x = 0; x <= GameConfig.chessRank; x++)
            for (int y = 0; y <= GameConfig.chessRank; y++)
            {
                var end = new Vector2(start + x * side, start + y * side);
                if (x > 0)
                    GridLine.Place(diagonals[x + y - 1].Object).Position = end - new Vector2(side / 2, 0);
                if (y > 0)
                {
                    var upright = GridLine.Place(diagonals[x + y - 1].Object);
                    (upright.Position, upright.Rotation) = (end - new Vector2(0, side / 2), -90);
                }
            }
    }

    private void Light(CanvasGroup diagonal, float delay)
    {
        diagonal.Object.StopTweens();
        (diagonal.Object.Active, diagonal.Alpha) = (true, 0);
        Host.Tweens.Sequence(diagonal.Object)
            .Wait(delay)
            .Then(diagonal.FadeTo(1, RiseSeconds))
            .Then(diagonal.FadeTo(0, FallSeconds))
            .Call(() => diagonal.Object.Active = false);
    }
}

/// <summary>The cut of a plane along a cleared line, in the colours of the group that has filled it.</summary>
public sealed class OldClearLineEffect : SweepClearLineEffect
{
    // Two for each colour of a group; a cut has one between them.
    private static readonly (SKColor One, SKColor Other)[] Colours =
    [
        (new(0xFF33A6FF), new(0xFFDE2BDE)), (new(0xFFF578B3), new(0xFFB378F5)), (new(0xFFD95769), new(0xFFF78C54)), (new(0xFFFFA659), new(0xFFFFEB59)),
        (new(0xFF3BE891), new(0xFF3BE8DE)), (new(0xFFFFBFBA), new(0xFFFFE0A3)), (new(0xFF3BE8DE), new(0xFF33A6FF)),
    ];

    public required Image Stripe { get; set; }

    protected override void Play(int textureId)
    {
        var (one, other) = ArrayTools.GetValueSafe(Colours, textureId);
        Stripe.Tint = one.Mix(other, Host.EffectRandom.NextSingle());
        base.Play(textureId);
    }
}
