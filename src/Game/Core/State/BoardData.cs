using Newtonsoft.Json;

namespace Lumaret.Core;

/// <summary>The board as the last offer saw it, and the last placement. Saved by the names of its members.</summary>
public sealed class BoardData
{
    /// <summary>A copy of the board at the last offer. It starts empty in each run, so it is not saved.</summary>
    [JsonIgnore]
    public int[,] CurGenBoardArr { get; set; } = new int[BoardMask.Size, BoardMask.Size];

    /// <summary>The shape placed last, or -1.</summary>
    public int CurPutBlockId { get; set; } = -1;

    public int CurPutX { get; set; } = -1;

    public int CurPutY { get; set; } = -1;

    /// <summary>The board's complexity at the last offer.</summary>
    public float CurGenComplexity { get; set; }

    public void SetCurPutBlock(int id, int x, int y) => (CurPutBlockId, CurPutX, CurPutY) = (id, x, y);

    public void ResetData()
    {
        SetCurPutBlock(-1, -1, -1);
        CurGenComplexity = 0;
    }
}
