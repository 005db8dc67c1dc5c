using Lumaret.Platform;

namespace Lumaret.Journey;

/// <summary>Which series of levels the map shows, how far its line has been drawn, and which drawings the player has won.</summary>
public sealed class JourneyMap : SingletonPrefsData<JourneyMap>
{
    private const string SaveKey = "JourneyMap";

    private MapRecord data = new();

    /// <summary>Null when newer files have taken it away.</summary>
    public DRJourney? Series => GetSeries(data.SeriesId);

    /// <summary>Whether the player has gone on to the next series, or would if there were one.</summary>
    public bool IsOver => data.SeriesId <= GlobalPlayerData.LTData.CurJourneyLevelParaId;

    /// <summary>An event's series can also be over because its time is.</summary>
    public bool IsWon => data.WonSeries.Contains(data.SeriesId);

    /// <summary>The level up to which the line has been drawn.</summary>
    public int ShownLevel
    {
        get => data.ShownLevel;
        set
        {
            data.ShownLevel = value;
            SaveData(SaveKey, data);
        }
    }

    /// <summary>The souvenirs of all series: first those that the player has, in the order in which he won them.</summary>
    public (IReadOnlyList<DRJourneyMapSouvenir> Obtained, IReadOnlyList<DRJourneyMapSouvenir> Missing) GetSouvenirs()
    {
        List<DRJourneyMapSouvenir> obtained = [.. data.WonSeries.Select(GetSouvenir).OfType<DRJourneyMapSouvenir>()], missing = [];
        for (int id = 1, last = 0; id > last && GetSeries(id) is { } series; (last, id) = (id, series.NextJourneyId)) // a table that leads back would never end
            if (!data.WonSeries.Contains(id) && GetSouvenir(id) is { } souvenir)
                missing.Add(souvenir);
        return (obtained, missing);
    }

    public DRJourneyMapSouvenir? GetSouvenir(int seriesId) =>
        GetSeries(seriesId) is { } series ? GameEntry.DataTable.GetDataRow<DRJourneyMapSouvenir>(series.JourneyMapSouvenirId) : null;

    /// <summary>The player has won the last level of the present series.</summary>
    public void Win()
    {
        int id = GlobalPlayerData.LTData.CurJourneyLevelParaId + 1; // rows count from 1
        if (data.WonSeries.Contains(id))
            return;
        data.WonSeries.Add(id);
        SaveData(SaveKey, data);
    }

    /// <summary>Shows the next series from now on.</summary>
    public void GoOn()
    {
        data.SeriesId = Series?.NextJourneyId ?? data.SeriesId;
        ShownLevel = 0;
    }

    public override string GetModuleKey() => SaveKey;

    protected override void OnSingletonInit() => data = GetData(SaveKey, data);

    private static DRJourney? GetSeries(int id) => GameEntry.DataTable.GetDataRow<DRJourney>(id);

    /// <summary>Saved by the names of its members.</summary>
    private sealed class MapRecord
    {
        public int SeriesId { get; set; } = 1;

        public int ShownLevel { get; set; }

        public List<int> WonSeries { get; set; } = [];
    }
}
