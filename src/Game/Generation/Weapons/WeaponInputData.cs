using Lumaret.Core;

namespace Lumaret.Generation.Weapons;

/// <summary>What a weapon may know of the round. The game writes it anew before every offer.</summary>
public sealed class WeaponInputData
{
    private const int MostRescues = 100;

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

    /// <summary>The game's own list, see <see cref="NoteRescue"/>. Null where nobody keeps one.</summary>
    public List<float>? RandomRescueComplexity { get; set; }

    /// <summary>The round's own count of limited offers by weapon. Null where nobody keeps one: nothing is limited then.</summary>
    public Dictionary<int, int>? WeaponInRoundTotal { get; set; }

    /// <summary>The complexity that the game has noted for this offer.</summary>
    public float CurGenComplexity { get; set; }

    /// <summary>
    /// Notes at which complexity this offer comes to the rescue. The last ones will do for an average, and they are saved with
    /// every tray.
    /// </summary>
    public void NoteRescue()
    {
        if (RandomRescueComplexity is not { } rescues)
            return;
        rescues.Add(CurComplexity);
        rescues.RemoveRange(0, Math.Max(rescues.Count - MostRescues, 0));
    }
}
