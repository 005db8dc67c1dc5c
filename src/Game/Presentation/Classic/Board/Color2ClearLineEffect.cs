using System.Numerics;
using Lumaret.Core;
using Lumaret.Engine.Drawing;
using Lumaret.Engine.Motion;
using Lumaret.Platform;
using Lumaret.Presentation.Shared;

namespace Lumaret.Presentation.Classic;

/// <summary>A line of blocks that flashes and bursts from its middle outwards.</summary>
public sealed class Color2ClearLineEffect : BaseClearLineEffect
{
    private const float SecondsACell = 0.028f;

    public required Animator Animator { get; set; }

    public required Image Beam { get; set; }

    /// <summary>One for each cell of the line. In a column, too, they stand upright: light comes from above.</summary>
    public required ClearLineCell[] Cells { get; set; }

    protected override void Play(int line, int textureId, Func<int, int, bool> destroyChessBlock)
    {
        bool[] bursts = DestroyLine(line, destroyChessBlock); // what stays on a cell is not covered
        var step = LineId.IsRow(line) ? new Vector2(GameConfig.BlockWidth, 0) : new Vector2(0, GameConfig.BlockWidth);
        for (int i = 0; i < Cells.Length; i++)
        {
            float fromMiddle = i - (Cells.Length - 1) / 2f;
            Cells[i].Object.Position = step * fromMiddle;
            Cells[i].Object.Active = bursts[i];
            if (bursts[i])
                Cells[i].Show(textureId, MathF.Abs(fromMiddle) * SecondsACell);
        }
        Beam.Object.Rotation = LineId.IsRow(line) ? 0 : 90;
        Beam.Sprite = BeamOf(textureId);
        Animator.Play("eli");
    }

    protected override void OnCreate()
    {
        for (int colour = 0; colour < StyleManager.Instance.CurLook.BlockColorCount; colour++)
            BeamOf(colour); // asked for now, it is there when a line bursts
    }

    private Sprite BeamOf(int textureId) => Host.Assets.Get<Sprite>($"effects/beam:{BlockManager.ColourOf(textureId)}");
}

/// <summary>A block of a cleared line.</summary>
public sealed class ClearLineCell : Component
{
    public required Animator Animator { get; set; }

    public required Image Block { get; set; }

    public required Particles Burst { get; set; }

    public void Show(int textureId, float delay)
    {
        Block.Sprite = BlockManager.Instance.GetBlockSpriteById(textureId);
        Burst.Colour = BlockManager.ColourOf(textureId);
        Animator.Play("wait");
        this.AttachTimer(delay, () =>
        {
            Animator.Play("pop");
            Burst.Play();
        });
    }
}
