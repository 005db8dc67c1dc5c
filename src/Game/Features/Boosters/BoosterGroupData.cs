using Lumaret.Core;
using Lumaret.Platform;

namespace Lumaret.Features;

/// <summary>The boosters of the player. All modes of the game share them.</summary>
public sealed class BoosterGroupData : DataPrefs
{
    private const string WatchedKey = "DailyWatchedRVCount"; // it counts rounds, whatever its name says

    private readonly Dictionary<BoosterType, BoosterDataBase> boosters = [];
    private BoosterDataBase? serving;
    private int dealsLeft;

    public IReadOnlyDictionary<BoosterType, BoosterDataBase> BoosterDataArray => boosters;

    /// <summary>Videos watched for boosters in this round.</summary>
    public int RoundWatchedRVCount
    {
        get => Kept(0, WatchedKey);
        set => Keep(value, WatchedKey);
    }

    public override string GetModuleKey() => $"{GameMode.Common}BoosterGroupData";

    public BoosterDataBase? GetBoosterData(BoosterType type) => boosters.GetValueOrDefault(type);

    /// <summary>Takes up what the player has of a booster, or what everybody has at first.</summary>
    public T RegisterBooster<T>(BoosterNvBase settings) where T : BoosterDataBase, new()
    {
        var fresh = new T();
        var type = fresh.boosterType;
        var stored = GetData<T?>(KeyOf(type), null);
        var booster = stored ?? fresh;
        booster.Register(settings, isNew: stored == null, () => SaveBooster(type));
        boosters[type] = booster;
        SaveBooster(type);
        return booster;
    }

    public void SaveBooster(BoosterType type)
    {
        if (boosters.TryGetValue(type, out var booster))
            SaveData<object>(KeyOf(type), booster); // as what it is, not as its base
    }

    public void SaveAllBooster()
    {
        foreach (var type in boosters.Keys)
            SaveBooster(type);
    }

    /// <summary>A round begins or is taken up again.</summary>
    public void GameStart()
    {
        foreach (var booster in boosters.Values)
            booster.LastUsedPutId = BoosterDataBase.NeverUsed;
    }

    public void StartNewGame()
    {
        (serving, dealsLeft) = (null, 0);
        RoundWatchedRVCount = 0;
        SaveAllBooster();
    }

    /// <summary>From now on the booster's chapters deal, for as many trays as it says.</summary>
    public void UseBooster(BoosterType type)
    {
        serving = GetBoosterData(type);
        dealsLeft = serving?.GetRefreshCount() ?? 0;
    }

    /// <summary>The chapter for the next deal, which counts as dealt; -1 when no booster asks for one.</summary>
    public int TakeChapter(int putBlockCount)
    {
        if (serving == null || dealsLeft <= 0)
            return -1;
        dealsLeft--;
        return serving.GetChapterId(putBlockCount);
    }

    private static string KeyOf(BoosterType type) => $"BoosterData{type}";
}
