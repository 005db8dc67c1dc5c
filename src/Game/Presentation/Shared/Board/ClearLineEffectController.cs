using System.Numerics;
using Lumaret.Core;

namespace Lumaret.Presentation.Shared;

/// <summary>Shows how cleared lines go, and takes their blocks off the board.</summary>
public abstract class ClearLineEffectController : Component
{
    public virtual void Init() { }

    /// <param name="textureId">The colour of the group that has filled the lines.</param>
    /// <param name="destroyChessBlock">Takes the block off a cell and tells whether it bursts there.</param>
    public abstract void ShowEffect(IReadOnlyList<int> lines, int textureId, GameUILevel level, Func<int, int, bool> destroyChessBlock);

    /// <summary>Where a line's middle lies, from the board's.</summary>
    public static Vector2 GetChessLinePos(int line)
    {
        float place = (LineId.Position(line) - (GameConfig.chessRank - 1) / 2f) * GameConfig.BlockWidth;
        return LineId.IsRow(line) ? new Vector2(0, place) : new Vector2(place, 0);
    }

    /// <returns>For each cell of the line, whether it bursts.</returns>
    protected static bool[] DestroyLine(int line, Func<int, int, bool> destroyChessBlock) =>
        [.. LineId.CellsOf(line).Select(cell => destroyChessBlock(cell.X, cell.Y))];
}
