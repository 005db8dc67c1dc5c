using Lumaret.Core;

namespace Lumaret.Studio;

/// <summary>The best of the places that a search has tried. A lower score is better.</summary>
internal struct BestPlace()
{
    private const float None = int.MaxValue;

    private int stuck;
    private bool hasSeenAny;

    public float Score { get; private set; } = None;

    public ChessPositionData Cell { get; private set; }

    public readonly bool IsFound => Score < None;

    /// <summary>Lets further places compete with each other alone; what the last winner has left stuck still counts.</summary>
    public void ForgetScore() => Score = None;

    /// <param name="stuckGroups">How many of the waiting groups would fit nowhere. Fewer than the last winner's is enough to win; the first place of all is taken for one that leaves none.</param>
    /// <returns>Whether this is the best place now.</returns>
    public bool Judge(ChessPositionData cell, float score, int stuckGroups)
    {
        if (!hasSeenAny)
            (hasSeenAny, stuck, stuckGroups) = (true, stuckGroups, 0);
        bool isBetter = stuckGroups < stuck || score < Score || (score == Score && cell.X + cell.Y < Cell.X + Cell.Y);
        if (isBetter)
            (Score, Cell, stuck) = (score, cell, stuckGroups);
        return isBetter;
    }
}
