namespace Lumaret.Core;

/// <summary>What a clear is worth, and how clears that follow each other multiply it.</summary>
public sealed record StreakScoreRule
{
    /// <summary>A streak survives two placements without a clear; the third ends it.</summary>
    public const int ComboMaxStepsLeft = 3;

    private static readonly int[] LineScores = [0, 10, 20, 60, 120, 200, 300];

    /// <summary>-1 without a streak, 0 after a first clear, one more after each that follows in time.</summary>
    public int SequenceStep { get; set; }

    /// <summary>Placements until the streak breaks.</summary>
    public int ComboLeftStep { get; set; }

    /// <summary>How many streaks have been broken since the last reset.</summary>
    public int CurComboStepCount { get; set; }

    /// <summary>The numbers of those streaks together.</summary>
    public int CurComboSum { get; set; }

    public bool IsInCombo => SequenceStep > 0;

    public int InStreakLeftStep => IsInCombo ? ComboLeftStep : 0;

    public void Reset() => (SequenceStep, ComboLeftStep, CurComboStepCount, CurComboSum) = (-1, 0, 0, 0);

    /// <summary>Counts a placement, after its lines have been cleared.</summary>
    public void AddOneStep(bool isClearLine)
    {
        if (isClearLine)
        {
            SequenceStep++;
            ComboLeftStep = ComboMaxStepsLeft;
            return;
        }
        ComboLeftStep--;
        if (ComboLeftStep > 0)
            return;
        if (IsInCombo)
        {
            CurComboStepCount++;
            CurComboSum += SequenceStep;
        }
        (SequenceStep, ComboLeftStep) = (-1, 0);
    }

    /// <summary>The points for lines cleared at once, asked after the step that cleared them.</summary>
    public ClearScore GetScore(int lineCount)
    {
        // A booster can clear more lines than any placement; that gives no points.
        int lines = lineCount >= 0 && lineCount < LineScores.Length ? LineScores[lineCount] : 0;
        return new ClearScore(lines, lines * Math.Max(SequenceStep, 0), lineCount);
    }

    /// <summary>Takes over the state of another streak.</summary>
    public void CopyFrom(StreakScoreRule other) =>
        (SequenceStep, ComboLeftStep, CurComboStepCount, CurComboSum) = (other.SequenceStep, other.ComboLeftStep, other.CurComboStepCount, other.CurComboSum);
}

/// <param name="Lines">For the lines alone.</param>
/// <param name="Streak">On top, for the streak.</param>
public readonly record struct ClearScore(int Lines, int Streak, int LineCount)
{
    public int Total => Lines + Streak;

    /// <summary>The part that counts as a combo: all of it, when several lines went at once.</summary>
    public int Combo => LineCount >= 2 ? Total : 0;
}
