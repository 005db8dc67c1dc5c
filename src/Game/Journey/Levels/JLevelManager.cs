using Lumaret.Network;
using Lumaret.Platform;

namespace Lumaret.Journey;

/// <summary>The levels of the series that the player has come to. Their files may be replaced while the game runs.</summary>
public sealed class JLevelManager : SingletonScript<JLevelManager>
{
    private const string UsualSeries = "JourneyPara";

    private static readonly Parameter Series = new(NavrelTopic.JOURNEY_LV_DIFFICULTY, "lv_difficulty_base", $$"""{"event_config": "{{UsualSeries}}"}""");
    private static readonly Setting<GemSettings> Gems =
        new(new(NavrelTopic.JOURNEY_LV_DIFFICULTY, "tovrin_show_strategy", "{}"), RecordJson.ReadSome<GemSettings>);

    private List<DRLevelData?> levels = []; // null: it cannot be read
    private string seriesFile = UsualSeries, levelFile = "";

    /// <summary>Levels are read at the first visit. Who has won them all needs to know before whether there are new ones.</summary>
    public void Init()
    {
        GameEntry.Event.Subscribe<RefreshJourneyDataEvent>((_, _) => FirstLoadLevel());
        if (GlobalPlayerData.LTData.IsJourneyLevelAllPassed)
            FirstLoadLevel();
    }

    /// <summary>Reads the player's series. The journey is over when there is none, not when a file cannot be read.</summary>
    public void FirstLoadLevel()
    {
        levels = [];
        string named = Series.String("event_config", "");
        seriesFile = JourneyAssetUtility.Has(SeriesAsset(named)) ? named : UsualSeries;
        if (JourneyAssetUtility.ReadRows<DRJourneyLevelPara>(SeriesAsset(seriesFile)) is not { } series)
        {
            Logging.LogError($"There are no series of levels in {seriesFile}.");
            return;
        }
        var player = GlobalPlayerData.LTData;
        levelFile = series.Find(row => row.JourneyId == player.CurJourneyLevelParaId)?.LevelConfig ?? "";
        string levelAsset = $"JourneyLevelData/Level/{levelFile}";
        bool isOver = !JourneyAssetUtility.Has(levelAsset);
        if (!isOver && JourneyAssetUtility.ReadEachRow<DRLevelData>(levelAsset) is { } read && read.Exists(static level => level != null))
            levels = read;
        else if (!isOver)
            return;
        if (player.IsJourneyLevelAllPassed && !isOver)
            player.EventStartTime = TimeTools.Now; // a series that has come late has its whole time
        player.IsJourneyLevelAllPassed = isOver;
        GlobalPlayerData.Instance.Save();
        if (!isOver)
            GameEntry.Event.Fire(this, JourneyLevelInitEndEvent.Create());
    }

    /// <summary>How many levels the series has; 0 when they could not be read.</summary>
    public int GetJourneyLevelCount() => levels.Count;

    /// <param name="level">Its number in the series, from 0.</param>
    /// <returns>Null when there is no such level, or none that can be won.</returns>
    public DRLevelData? GetLevelData(int level)
    {
        var report = JourneyReportDataManager.Instance.JReportData;
        (report.JourneyParaConfigName, report.JourneyLevelConfigName) = (seriesFile, levelFile);
        return levels.Find(known => known?.LevelId == level) is { HasGoal: true } found ? ApplySettings(found) : null;
    }

    /// <summary>Makes the level what it is for this player.</summary>
    public static DRLevelData ApplySettings(DRLevelData level) => Gems.Value.Apply(level, Host.Current.Random);

    private static string SeriesAsset(string name) => $"JourneyLevelData/LevelPara/{name}";
}
