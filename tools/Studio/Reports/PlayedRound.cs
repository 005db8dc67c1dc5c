namespace Lumaret.Studio;

/// <summary>A round that was played for the reports.</summary>
public sealed class PlayedRound
{
    public List<WeaponUse> Weapons { get; } = [];

    public List<PlayedStep> Steps { get; } = [];

    public int Streaks { get; set; }

    /// <summary>The complexity of the board that the round has ended on.</summary>
    public int DieComplexity { get; set; }

    public bool IsOver { get; set; }
}

/// <summary>A tray, and what has come of it.</summary>
/// <param name="Complexity">That of the board before.</param>
public sealed record WeaponUse(string Name, bool IsSuccess, float Complexity, double Milliseconds, IReadOnlyList<int> Shapes)
{
    /// <summary>The complexity when the tray was used up, or the round over.</summary>
    public float ComplexityAfter { get; set; }

    /// <summary>Placements that have cleared three lines or more.</summary>
    public int Combo3Number { get; set; }

    public bool IsDeath { get; set; }
}

/// <summary>A placement.</summary>
/// <param name="Complexity">That of the board afterwards.</param>
public readonly record struct PlayedStep(string Weapon, int Shape, int X, int Y, int Lines, int Complexity);
