namespace Lumaret.Journey;

/// <summary>What the offers remember, saved by the names of its members.</summary>
public sealed class JStrategyData
{
    /// <summary>No target has been chosen.</summary>
    public const float NoFuuuTarget = -100;

    /// <summary>Trays dealt in this attempt.</summary>
    public int JourneyCreateBlockGroupStep { get; set; }

    /// <summary>How much harder than usual the offers are, in tenths of the goal.</summary>
    public float JourneyFuuuTarget { get; set; }

    /// <summary>Revives in this attempt.</summary>
    public int ReviveCountRound { get; set; }

    /// <summary>The target before it was adjusted to the attempt.</summary>
    public float JourneyOriginalFuuuTarget { get; set; } = NoFuuuTarget;

    public float NewJourneyFirstWinFuuu { get; set; }

    /// <summary>Whether the attempt's first tray is still to come.</summary>
    public bool IsNewJourneyFirstStepGame { get; set; } = true;

    /// <summary>When the last level ended.</summary>
    public DateTime GameOverTime { get; set; }

    /// <summary>Losses since the last win.</summary>
    public int RoundLostCount { get; set; }

    /// <summary>Losses before the last win.</summary>
    public int PreLoseCount { get; set; }

    /// <summary>Levels in a row that were lost at the first attempt.</summary>
    public int FirstLoseContinuousCount { get; set; }

    /// <summary>Wins in a row without a revive.</summary>
    public int ScriptContinuousWin { get; set; }

    /// <summary>The weapon of the last offer, or -1.</summary>
    public int CurWeaponId { get; set; }

    public bool CurWeaponSuccess { get; set; }

    /// <summary>The plan of the last offer.</summary>
    public string CurrScriptName { get; set; } = "";

    /// <summary>The rule for single trays that is in force.</summary>
    public JourneySingleStepSchedulerRuleData CachedSingleStepSchedulerRuleData { get; set; } = new();

    /// <summary>An attempt begins.</summary>
    public void ResetData()
    {
        IsNewJourneyFirstStepGame = true;
        CurWeaponId = -1;
        CurWeaponSuccess = false;
        JourneyCreateBlockGroupStep = ReviveCountRound = 0;
        JourneyFuuuTarget = NoFuuuTarget;
    }

    public void OnGameOver(bool isWin)
    {
        GameOverTime = TimeTools.Now;
        if (RoundLostCount == 0)
            FirstLoseContinuousCount = isWin ? 0 : FirstLoseContinuousCount + 1;
        if (!isWin)
        {
            ScriptContinuousWin = 0;
            RoundLostCount++;
            return;
        }
        ScriptContinuousWin = ReviveCountRound == 0 ? ScriptContinuousWin + 1 : 0;
        (PreLoseCount, RoundLostCount) = (RoundLostCount, 0);
    }
}
