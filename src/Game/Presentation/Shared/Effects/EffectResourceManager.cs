using Lumaret.Platform;

namespace Lumaret.Presentation.Shared;

/// <summary>The effects of a look by the rows of its table. Those from 101 on have a row for each level of the screen.</summary>
public enum EffectRow
{
    TipScore = 1,
    TipNewBest = 2,
    TipCompliment = 3,
    TipUnbelievable = 4,
    TipNoPlaceLeft = 6,

    /// <summary>The streak's number.</summary>
    Combo = 101,

    /// <summary>What plays over a cleared line.</summary>
    ClearLine = 111,

    /// <summary>The sky.</summary>
    Background = 121,

    /// <summary>What lies behind the score.</summary>
    TopScore = 131,

    /// <summary>A frame about the board.</summary>
    BoardStreak = 141,

    /// <summary>Meteors that fall when a streak goes on.</summary>
    StreakMeteor = 151,

    /// <summary>Meteors that always fall.</summary>
    Meteor = 161,

    /// <summary>Behind the board, for several lines at once.</summary>
    BackgroundFlash = 171,

    /// <summary>The light on the board's edge.</summary>
    BoardOutline = 181,
}

/// <summary>The effects of the look in use. Its table is read when the first of them is asked for.</summary>
public sealed class EffectResourceManager : SingletonScript<EffectResourceManager>
{
    private const int MostLevels = (int)GameUILevel.EndSign;

    private readonly HashSet<string> read = [];

    public EffectInfo Get(EffectRow row)
    {
        if (Find((int)row) is { } info)
            return info;
        Logging.LogError($"The look {Look.Current.Name} has no effect {row}.");
        return EffectInfo.None;
    }

    /// <summary>The effect as each level has it, from the first on. Those above the last have that.</summary>
    public IReadOnlyList<EffectInfo> GetLevels(EffectRow first)
    {
        var levels = new List<EffectInfo> { Get(first) };
        while (levels.Count < MostLevels && Find((int)first + levels.Count) is { } info)
            levels.Add(info with { Level = (GameUILevel)levels.Count });
        return levels;
    }

    private EffectInfo? Find(int id)
    {
        string look = Look.Current.Name, table = $"EffectResource_{look}";
        if (read.Add(look))
            GameEntry.DataTable.LoadDataTable(table, AssetUtility.GetDataTableAsset(table));
        return GameEntry.DataTable.GetDataRow<DREffectResource>(id, look) is { } row ? new EffectInfo(id, row.EffectPath, row.EffectDuration) : null;
    }
}
