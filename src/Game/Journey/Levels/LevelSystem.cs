using Lumaret.Platform;
using Newtonsoft.Json;

namespace Lumaret.Journey;

/// <summary>
/// Leads the player from level to level, through all series. In the event mode a series lasts some days, and the levels count
/// from 1 in each.
/// </summary>
public sealed class LevelSystem(JGameData data) : ILevelSource
{
    private static readonly Setting<JourneyMode> Mode =
        new(new(NavrelTopic.BLOCK_JOURNEY_STRATEGY, "journey_mode", """{"mode": "unlimited"}"""), RecordJson.ReadSome<JourneyMode>);

    private bool hasLookedAtLevel;

    private static JLevelManager Levels => JLevelManager.Instance;

    private static GlobalPlayerDataClass Player => GlobalPlayerData.LTData;

    private JLevelData Level => data.JLevelData;

    public DRLevelData? GetLevel()
    {
        hasLookedAtLevel = true;
        CheckIsEventTimeOut();
        if (Levels.GetJourneyLevelCount() is > 0 and var count && Level.ConfigLevelId >= count)
            BeginNextSeries(); // newer files have made this one shorter
        var level = Levels.GetLevelData(Level.ConfigLevelId);
        while (level == null && Levels.GetJourneyLevelCount() > 0 && JBlockHelper.Instance.HasTable)
        {
            Logging.LogError($"The level {Level.ConfigLevelId} cannot be played. The journey goes on behind it.");
            MoveOn();
            level = Levels.GetLevelData(Level.ConfigLevelId);
        }
        Level.CurHardLevelType = JourneyHardLevelManager.Instance.GetLevelType(Level.CurLevel + 1);
        return level;
    }

    /// <summary>Asked once a run: newer files do not take a level from the player who is in the middle of it.</summary>
    public bool IsStillTheSame(DRLevelData? begun)
    {
        bool isSame = hasLookedAtLevel || Levels.GetLevelData(Level.ConfigLevelId)?.IsSameConfig(begun) == true;
        hasLookedAtLevel = true;
        return isSame;
    }

    public void MoveOn()
    {
        Level.CurLevel++;
        Level.CurLevelState = LevelState.Restart;
        if (CheckIsEventTimeOut())
            return;
        // Without a count the files could not be read, and the series may well go on.
        if (Level.ConfigLevelId + 1 < Levels.GetJourneyLevelCount() || Levels.GetJourneyLevelCount() == 0)
            Level.ConfigLevelId++;
        else
        {
            JourneyMap.Instance.Win();
            BeginNextSeries();
        }
    }

    /// <summary>The journey opens to the player, with its first level.</summary>
    public void FirstOpenJourney()
    {
        StartEventClock();
        Level.CurLevel = 0;
        BeginSeries(0);
    }

    /// <summary>Starts the clock anew when its time is over. In the event mode that begins the next series.</summary>
    /// <returns>Whether it has.</returns>
    public bool CheckIsEventTimeOut()
    {
        if ((TimeTools.Now - Player.EventStartTime).TotalDays <= Player.EventDurationDays)
            return false;
        StartEventClock();
        if (!Player.IsJourneyEventMode)
            return false;
        bool isWaiting = Player.IsJourneyLevelAllPassed; // for a series that is still to come, and counts from 1, too
        BeginSeries(Player.CurJourneyLevelParaId + (isWaiting ? 0 : 1));
        return !isWaiting;
    }

    /// <summary>All levels of a series have been won. In the event mode the next one has its whole time.</summary>
    private void BeginNextSeries()
    {
        BeginSeries(Player.CurJourneyLevelParaId + 1);
        if (Player.IsJourneyEventMode)
            StartEventClock();
    }

    private void BeginSeries(int id)
    {
        (Level.ConfigLevelId, Level.CurLevelState) = (0, LevelState.Restart);
        if (Player.IsJourneyEventMode)
        {
            Level.CurLevel = 0;
            Player.HomePageGuidanceShowed = false;
        }
        GlobalPlayerData.Instance.SetJourneyParaId(id);
        Levels.FirstLoadLevel();
        data.SaveData();
    }

    private static void StartEventClock()
    {
        Player.IsJourneyEventMode = Mode.Value.Name.Contains("event", StringComparison.Ordinal);
        if (Player.IsJourneyEventMode)
            Player.EventDurationDays = Mode.Value.Days;
        Player.EventStartTime = TimeTools.Now;
        GlobalPlayerData.Instance.Save();
    }

    private sealed record JourneyMode([property: JsonProperty("mode")] string Name = "", [property: JsonProperty("event_day_period")] int Days = 7);
}
