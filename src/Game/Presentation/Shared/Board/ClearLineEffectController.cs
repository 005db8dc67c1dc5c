using System.Numerics;
using Lumaret.Core;
using Lumaret.Engine.Drawing;
using Lumaret.Engine.Motion;
using Lumaret.Platform;

namespace Lumaret.Presentation.Shared;

/// <summary>Plays an effect over each cleared line, as the level of the screen has it. One that has ended is used again.</summary>
public sealed class ClearLineEffectController : Component
{
    private SingleEffectAutoInstance<BaseClearLineEffect>[] levels = [];

    /// <summary>Where a line's middle lies, from the board's.</summary>
    public static Vector2 GetChessLinePos(int line)
    {
        float place = (LineId.Position(line) - (GameConfig.chessRank - 1) / 2f) * Look.Current.BlockSize;
        return LineId.IsRow(line) ? new Vector2(0, place) : new Vector2(place, 0);
    }

    /// <summary>Makes the first of each: no clear shall wait for it.</summary>
    public void Init() =>
        levels = [.. EffectResourceManager.Instance.GetLevels(EffectRow.ClearLine).Select(info => new SingleEffectAutoInstance<BaseClearLineEffect>(Object, info))];

    /// <param name="textureId">The colour of the group that has filled the lines.</param>
    /// <param name="destroyChessBlock">Takes the block off a cell and tells whether it bursts there.</param>
    public void ShowEffect(IReadOnlyList<int> lines, int textureId, GameUILevel level, Func<int, int, bool> destroyChessBlock)
    {
        var effects = levels[Math.Min((int)level, levels.Length - 1)];
        foreach (int line in lines)
        {
            if (effects.GetCurStatePrefab() is not BaseClearLineEffect effect)
            {
                BaseClearLineEffect.DestroyLine(line, destroyChessBlock);
                continue;
            }
            effect.Object.Position = GetChessLinePos(line);
            effect.Show(line, textureId, destroyChessBlock);
        }
    }
}

/// <summary>What plays over one cleared line, whose blocks burst one after the other.</summary>
public abstract class BaseClearLineEffect : AutoInstanceEffectBase
{
    private const float Seconds = 1.7f;

    /// <summary>For each cell of the line a block that bursts there. In a column, too, they stand upright: they keep their light.</summary>
    public ClearLineCell[] Cells { get; set; } = [];

    /// <summary>How long a burst takes to its neighbour.</summary>
    public float SecondsACell { get; set; } = 0.028f;

    /// <summary>Where it begins, in cells from the line's start.</summary>
    public float FirstBurst { get; set; } = (GameConfig.chessRank - 1) / 2f;

    /// <param name="textureId">The colour of the group that has filled the line.</param>
    /// <param name="destroyChessBlock">Takes the block off a cell and tells whether it bursts there.</param>
    public void Show(int line, int textureId, Func<int, int, bool> destroyChessBlock)
    {
        Object.Active = true;
        Object.Rotation = LineId.IsRow(line) ? 0 : 90;
        bool[] bursts = DestroyLine(line, destroyChessBlock); // what stays on a cell is not covered
        foreach (var (i, cell) in Cells.Index())
        {
            cell.Object.Position = new((i - (GameConfig.chessRank - 1) / 2f) * Look.Current.BlockSize, 0);
            cell.Object.Rotation = -Object.Rotation;
            cell.Object.Active = bursts[i];
            if (bursts[i])
                cell.Show(textureId, MathF.Abs(i - FirstBurst) * SecondsACell);
        }
        Play(textureId);
        Host.Tweens.Sequence(this).Wait(Seconds).Call(() => Object.Active = false);
    }

    /// <returns>For each cell of the line, whether it bursts.</returns>
    public static bool[] DestroyLine(int line, Func<int, int, bool> destroyChessBlock) =>
        [.. LineId.CellsOf(line).Select(cell => destroyChessBlock(cell.X, cell.Y))];

    protected abstract void Play(int textureId);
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
