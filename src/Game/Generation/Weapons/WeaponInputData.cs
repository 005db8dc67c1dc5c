using Lumaret.Core;

namespace Lumaret.Generation.Weapons;

/// <summary>What a weapon may know of the round. The game writes it anew before every offer.</summary>
public sealed class WeaponInputData
{
    /// <summary>The board as [x, y]. 0 is an empty cell, another value what it takes to empty it.</summary>
    public int[,] BoardArr { get; set; } = new int[BoardMask.Size, BoardMask.Size];

    public int CurScore { get; set; }

    public int CurBoardOutEdge { get; set; }

    public float CurComplexity { get; set; }

    /// <summary>Placements of this round that have cleared a line.</summary>
    public int ClearLineTime { get; set; }

    /// <summary>Trays offered in this round.</summary>
    public int GenBlockCount { get; set; }

    public int InEdgeNum { get; set; }

    public bool IsInStreak { get; set; }

    /// <summary>Lines cleared in this round.</summary>
    public int ClearLineCount { get; set; }

    /// <summary>The round's own list, to which a rescue adds the complexity it came at. Null where nobody keeps one.</summary>
    public List<float>? RandomRescueComplexity { get; set; }

    /// <summary>The round's own count of limited offers by weapon. Null where nobody keeps one: nothing is limited then.</summary>
    public Dictionary<int, int>? WeaponInRoundTotal { get; set; }

    /// <summary>The complexity that the game has noted for this offer.</summary>
    public float CurGenComplexity { get; set; }
}
