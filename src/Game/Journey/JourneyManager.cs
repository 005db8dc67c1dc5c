using Lumaret.Core;

namespace Lumaret.Journey;

/// <summary>Opens the journey to the player, and tells others how far he has come there.</summary>
public sealed class JourneyManager : SingletonScript<JourneyManager>, IRoundCompanion
{
    private RazazorArov? journey;
    private GameData? classic;

    private static GlobalPlayerDataClass Player => GlobalPlayerData.LTData;

    public void InitJourneyData(RazazorArov razazorArov) => journey = razazorArov;

    public void SetGameData(GameData game) => classic = game;

    /// <summary>Whether the player's classic rounds open the journey.</summary>
    public bool CheckJourneyUnlock() =>
        classic != null && JourneyNVManager.Instance.IsJourneyUnlock(classic.PlayerData.RoundCount, classic.ScoreData.BestScore);

    public void GuidanceComplete()
    {
        if (JourneyNVManager.Instance.IsJourneyUnlockOnGudianceComplete())
            Open();
    }

    void IRoundCompanion.OnRoundOver(bool isWon)
    {
        if (Player.IsJourneyOpen || !CheckJourneyUnlock())
            return;
        Player.IsJourneyFirstOpen = true;
        Open();
    }

    /// <summary>Whether the home page has still to point at the journey.</summary>
    public bool IsShowHomePageGuidance() => !Player.HomePageGuidanceShowed && !Player.IsJourneyLevelAllPassed;

    /// <summary>The number of the next level as the player sees it.</summary>
    public int GetCurLevelNameId() => journey is { GameData.JLevelData.CurLevel: var level } ? level + 1 : 1;

    /// <summary>How far the player is in the series.</summary>
    /// <param name="level">The next level, from 1.</param>
    /// <param name="count">How many there are; 0 before they have been read.</param>
    public float GetCurLevelProgress(out int level, out int count)
    {
        (level, count) = journey?.GameData.JLevelData is { } data ? (data.ConfigLevelId + 1, data.LevelIdMax) : (1, 0);
        return count == 0 ? 0 : (float)level / count;
    }

    /// <summary>Looks at the clock of the event mode.</summary>
    /// <returns>Whether another series has begun.</returns>
    public bool CheckChangeJourneyLevelConfig() => journey?.Levels.CheckIsEventTimeOut() == true;

    private void Open()
    {
        Player.IsJourneyOpen = true;
        journey?.Levels.FirstOpenJourney();
    }
}
