using System.Numerics;
using Lumaret.Core;

namespace Lumaret.Presentation.Shared;

/// <summary>Plays an effect over each cleared line, as the level of the screen has it. One that has ended is used again.</summary>
public sealed class ClearLineEffectController : Component
{
    private SingleEffectAutoInstance<BaseClearLineEffect>[] levels = [];

    /// <summary>Where a line's middle lies, from the board's.</summary>
    public static Vector2 GetChessLinePos(int line)
    {
        float place = (LineId.Position(line) - (GameConfig.chessRank - 1) / 2f) * GameConfig.BlockWidth;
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

/// <summary>What plays over one cleared line. It says when the line's blocks go.</summary>
public abstract class BaseClearLineEffect : AutoInstanceEffectBase
{
    private const float Seconds = 1.7f;

    /// <param name="textureId">The colour of the group that has filled the line.</param>
    /// <param name="destroyChessBlock">Takes the block off a cell and tells whether it bursts there.</param>
    public void Show(int line, int textureId, Func<int, int, bool> destroyChessBlock)
    {
        Object.Active = true;
        Play(line, textureId, destroyChessBlock);
        Host.Tweens.Sequence(this).Wait(Seconds).Call(() => Object.Active = false);
    }

    /// <returns>For each cell of the line, whether it bursts.</returns>
    public static bool[] DestroyLine(int line, Func<int, int, bool> destroyChessBlock) =>
        [.. LineId.CellsOf(line).Select(cell => destroyChessBlock(cell.X, cell.Y))];

    protected abstract void Play(int line, int textureId, Func<int, int, bool> destroyChessBlock);
}
