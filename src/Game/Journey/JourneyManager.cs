using Lumaret.Core;

namespace Lumaret.Journey;

/// <summary>Opens the journey to the player. There are no levels yet, so it stays closed.</summary>
public sealed class JourneyManager : SingletonScript<JourneyManager>, IRoundCompanion
{
    public GameData? classicGameData { get; set; }

    public void InitJourneyData(RazazorArov razazorArov, JGameData jGameData) { }

    /// <summary>Called after each round until the journey is open.</summary>
    public void FirstCheckJourneyOpen() { }

    public void GuidanceComplete() { }

    void IRoundCompanion.OnRoundOver(bool isWon)
    {
        if (!GlobalPlayerData.LTData.IsJourneyOpen)
            FirstCheckJourneyOpen();
    }

    /// <summary>Whether the player has done what opens the journey.</summary>
    public bool CheckJourneyUnlock() => GlobalPlayerData.LTData.IsJourneyOpen;

    public bool IsShowHomePageGuidance() => GlobalPlayerData.LTData is { HomePageGuidanceShowed: false, IsJourneyLevelAllPassed: false };

    /// <summary>Whether the time of the present levels is over.</summary>
    public bool CheckChangeJourneyLevelConfig() => false;
}
