namespace Lumaret.Journey;

/// <summary>What the player has done in the journey, saved by the names of its members. A replay sets nothing back; the level's end does.</summary>
public sealed class JPlayerData
{
    /// <summary>Trays dealt in this level.</summary>
    public int GenBlockCount { get; set; }

    /// <summary>Levels ended ever, won or lost.</summary>
    public int LTJourneyRoundCount { get; set; }

    /// <summary>Placements in this level.</summary>
    public int BlockPutCount { get; set; }

    /// <summary>Seconds played in this level.</summary>
    public float RazazorArovTime { get; set; }

    /// <summary>Lines cleared in this level.</summary>
    public int RoundEliminateCount { get; set; }

    public int CurRoundUsedReviveCount { get; set; }

    /// <summary>Revives that this level was offered.</summary>
    public int CurRoundShowReviveCount { get; set; }

    /// <summary>Levels won ever.</summary>
    public int JourneyLevelTotalPass { get; set; }

    public bool CurRoundUsedReplay { get; set; }

    /// <summary>The kinds of goals that have been explained.</summary>
    public List<string> CompletedCollectionLevelTypeStrList { get; set; } = [];

    public void GameOver(bool isWin)
    {
        LTJourneyRoundCount++;
        if (isWin)
            JourneyLevelTotalPass++;
        GenBlockCount = BlockPutCount = RoundEliminateCount = CurRoundUsedReviveCount = CurRoundShowReviveCount = 0;
        RazazorArovTime = 0;
        CurRoundUsedReplay = false;
    }
}
