using Lumaret.Core;
using Lumaret.Features;
using Lumaret.Platform;
using Lumaret.Presentation.Shared;

namespace Lumaret.Journey;

/// <summary>
/// The islands that the player builds up, one after another, each building by building, with the hammers that rounds and levels
/// bring. Every hammer is saved as it is spent, together with those that are left.
/// </summary>
public sealed class ThemeIslandManager : SingletonPrefsData<ThemeIslandManager>
{
    public const string ComingSoon = "Coming Soon", NoIsland = "No Island";

    private const string DataKey = "JourneyThemeBuildingData";
    private const int FewHammers = 15;

    private static readonly Parameter
        Costs = new(NavrelTopic.BUILD_TOPIC, "build_strategy", """{"build_resource": [30, 50, 50, 50, 50]}"""),
        Auto = new(NavrelTopic.BUILD_TOPIC, "build_auto", """{"build_auto": false}""");

    private ThemeIslandData data = new();
    private List<BeanIsLand> islands = [];
    private float hammersPerSecond, interpolation;
    private bool canAddIslandProcess = true; // not while a complete island is celebrated

    /// <summary>Called with the number of the building that stands now.</summary>
    public event Action<int>? OnBuildingComplete;

    /// <summary>Hammers in hand during a visit.</summary>
    public int ItemHaveCount { get; private set; }

    /// <summary>Those with which the visit has begun.</summary>
    public int ItemHaveCountMax { get; private set; }

    /// <summary>Whether hammers build without the player. A copy, as it is asked in every frame.</summary>
    public bool IsAutoBuildIsland { get; private set; }

    private bool HasIsland => data.CurIslandId < islands.Count;

    public override string GetModuleKey() => DataKey;

    public void Init()
    {
        HammerCoinManager.Instance.IsAllBuilt = IsAllIslandComplete;
        RefreshNV();
    }

    public void RefreshNV()
    {
        IsAutoBuildIsland = Auto.Bool("build_auto", false);
        EsCustomBaseDataManager.Instance.SetIslandName(GetIslandName());
    }

    /// <summary>Reads the islands. Hammers that the last run has left are built in without a word.</summary>
    public void OnResourceLoaded()
    {
        var rows = JourneyAssetUtility.ReadRows<BeanIsLand>("Island/IslandSetting") ?? [];
        if (rows.Count == 0 || rows.Index().Any(static row => !row.Item.IsSound(row.Index)))
        {
            Logging.LogError("There are no islands: their settings are missing or not sound.");
            return; // what has been built comes back with them
        }
        islands = rows;
        if (!HasKey(DataKey) || (data.IsCompleteAllIsland && HasIsland)) // the latter: an update has brought more
            StartIsland(data.CurIslandId);
        else if (HasIsland && data.CurBuildingIndex >= islands[data.CurIslandId].BuildingOrder.Count)
            GoToBuilding(islands[data.CurIslandId].BuildingOrder.Count - 1); // an update has taken some away
        CountAnew(NVDataManager.Instance.GetBuildDisplayRatio());
        SpendLastGetNotUsedHummer();
        EsCustomBaseDataManager.Instance.SetIslandName(GetIslandName());
    }

    /// <summary>The tutorial has brought the settings of this player; nothing has been built before.</summary>
    public void OnGuidanceComplete()
    {
        if (data is { CurIslandId: 0, CurIslandItemUsed: 0 } && HasIsland)
            StartIsland(0);
    }

    /// <summary>Takes the player to the island to build there. With nothing to build it is over at once.</summary>
    public void ShowIslandBuilder()
    {
        if (!HasIsland)
        {
            OnBuildEndBackToGame();
            return;
        }
        ItemHaveCount = ItemHaveCountMax = HammerCoinManager.Instance.GetWaitBuildCollectionCount();
        hammersPerSecond = ItemHaveCount < FewHammers ? 5 : 20;
        (canAddIslandProcess, interpolation) = (true, 0); // a visit that was cut short leaves nothing behind
        GameEntry.Event.Fire(this, ShowIslandEvent.Create());
        GameEntry.Event.Fire(this, ShowIslandBuilderEvent.Create());
        IslandReports.Instance.ReportBuildStart(ItemHaveCount);
    }

    /// <summary>Builds for a frame.</summary>
    /// <returns>False when no hammer is left; the visit ends by itself then.</returns>
    public bool AddBuildingProcess()
    {
        if (!canAddIslandProcess)
            return true;
        if (ItemHaveCount <= 0)
        {
            OnItemNotEnough();
            return false;
        }
        interpolation = Math.Min(interpolation + Host.Current.Time.Delta * hammersPerSecond, 1);
        if (interpolation >= 1)
        {
            interpolation = 0;
            data.CurBuildingItemUsed++;
            data.CurIslandItemUsed++;
            HammerCoinManager.Instance.SetWaitBuildCollectionCount(--ItemHaveCount);
            Save();
        }
        if (data.CurBuildingItemUsed >= data.CurBuildingItemNeed)
            OnCurBuildingComplete();
        return true;
    }

    /// <summary>The player has built with all he had: it goes on in a moment.</summary>
    public void OnItemNotEnough()
    {
        Host.Current.Timers.Register(0.8f, OnBuildEndBackToGame);
        IslandReports.Instance.ReportBuildEnd(GetIslandName());
    }

    /// <summary>
    /// The player has built enough: the next round begins. Who has not seen yet that the journey is open, or has come to its end,
    /// chooses on the home page.
    /// </summary>
    public void OnBuildEndBackToGame()
    {
        bool isHintDue = JourneyManager.Instance.CheckJourneyUnlock() && JourneyManager.Instance.IsShowHomePageGuidance();
        if (NVDataManager.Instance.IsShowHomePage() && (isHintDue || GlobalPlayerData.LTData.IsJourneyLevelAllPassed))
        {
            ShowHomePage();
            return;
        }
        Host.Current.Timers.Register(0.5f, () =>
        {
            GameEntry.Event.Fire(this, HideIslandBuilderEvent.Create());
            GameEntry.Event.Fire(this, HideIslandEvent.Create());
            GameEntry.Event.Fire(this, HideHomePageEvent.Create());
            GameEntry.Event.Fire(this, StartNewGameEvent.Create());
        });
    }

    /// <summary>The player knows how to build.</summary>
    public void SetIslandGuidance()
    {
        if (data.IsCompleteGuidance)
            return;
        data.IsCompleteGuidance = true;
        Save();
    }

    public bool IsGuidanceDue() => !data.IsCompleteGuidance && !IsAutoBuildIsland;

    public bool IsAllIslandComplete() => islands.Count > 0 && !HasIsland;

    public IReadOnlyList<int> GetCompleteIslandId() => data.CompletedBuildingIds;

    /// <summary>Null when there is no such island, or none any more.</summary>
    public BeanIsLand? GetIslandSetting(int islandId) => islands.ElementAtOrDefault(islandId);

    /// <summary>Null when all are complete.</summary>
    public BeanIsLand? GetCurIslandSetting() => GetIslandSetting(data.CurIslandId);

    public int GetCurBuildingIndex() => data.CurBuildingIndex;

    /// <summary>From 0 to 1, with what has been done for the next hammer.</summary>
    public float GetCurBuildingProcess() => Share(data.CurBuildingItemUsed + interpolation, data.CurBuildingItemNeed);

    /// <summary>From 0 to 1.</summary>
    public float GetCurIslandProgress() => Share(data.CurIslandItemUsed, data.CurIslandItemNeedTotal);

    public string GetIslandName() => GetIslandName(data.CurIslandId);

    /// <param name="islandId">One that does not exist is still to come.</param>
    public string GetIslandName(int islandId) =>
        islands.Count == 0 ? NoIsland : GetIslandSetting(islandId)?.IslandDisplayName ?? ComingSoon;

    protected override void OnSingletonInit() => data = GetData(DataKey, data);

    /// <summary>What costs nothing is complete.</summary>
    private static float Share(float used, int need) => need > 0 ? Math.Min(used / need, 1) : 1;

    private void Save() => SaveData(DataKey, data);

    private void StartIsland(int islandId)
    {
        // What each island costs; those behind the last entry cost as much.
        var costs = Costs.Ints("build_resource", 20) is { Count: > 0 } read ? read : [20];
        data.CurIslandId = islandId;
        data.IsCompleteAllIsland = !HasIsland;
        data.CurIslandItemUsed = 0;
        data.HammersPerStar = NVDataManager.Instance.GetBuildDisplayRatio();
        data.CurIslandItemNeedTotal = costs[Math.Min(islandId, costs.Count - 1)] * data.HammersPerStar;
        if (HasIsland)
            GoToBuilding(0);
    }

    /// <summary>The last building takes what is left of the island's costs, so that nothing is lost by rounding.</summary>
    private void GoToBuilding(int index)
    {
        var weights = islands[data.CurIslandId].BuildingWeight;
        data.CurBuildingIndex = index;
        data.CurBuildingItemUsed = 0;
        data.CurBuildingItemNeed = index == weights.Count - 1
            ? data.CurIslandItemNeedTotal - data.CurIslandItemUsed
            : (int)((float)weights[index] / weights.Sum() * data.CurIslandItemNeedTotal);
    }

    /// <summary>An update can let a star bring fewer hammers or more. What is left to build takes no more stars than before.</summary>
    private void CountAnew(int hammersPerStar)
    {
        int before = data.HammersPerStar;
        data.HammersPerStar = hammersPerStar;
        if (before == data.HammersPerStar)
            return;
        int islandLeft = Convert(data.CurIslandItemNeedTotal - data.CurIslandItemUsed);
        int buildingLeft = Convert(data.CurBuildingItemNeed - data.CurBuildingItemUsed);
        data.CurIslandItemNeedTotal = Convert(data.CurIslandItemNeedTotal);
        data.CurBuildingItemNeed = Convert(data.CurBuildingItemNeed);
        data.CurIslandItemUsed = data.CurIslandItemNeedTotal - islandLeft;
        data.CurBuildingItemUsed = data.CurBuildingItemNeed - buildingLeft;
        HammerCoinManager.Instance.SetWaitBuildCollectionCount(Convert(HammerCoinManager.Instance.GetWaitBuildCollectionCount()));
        Save();

        int Convert(int hammers) => (hammers * data.HammersPerStar + before - 1) / before;
    }

    private void SpendLastGetNotUsedHummer()
    {
        int hammers = HammerCoinManager.Instance.GetWaitBuildCollectionCount();
        if (hammers <= 0 || !HasIsland)
            return;
        while (hammers > 0 && HasIsland)
        {
            int used = Math.Min(hammers, data.CurBuildingItemNeed - data.CurBuildingItemUsed);
            hammers -= used;
            data.CurBuildingItemUsed += used;
            data.CurIslandItemUsed += used;
            if (data.CurBuildingItemUsed < data.CurBuildingItemNeed)
                break;
            if (data.CurBuildingIndex < islands[data.CurIslandId].BuildingOrder.Count - 1)
            {
                GoToBuilding(data.CurBuildingIndex + 1);
                continue;
            }
            data.CompletedBuildingIds.Add(data.CurIslandId);
            StartIsland(data.CurIslandId + 1);
        }
        HammerCoinManager.Instance.SetWaitBuildCollectionCount(hammers);
        Save();
    }

    private void OnCurBuildingComplete()
    {
        int built = data.CurBuildingIndex;
        if (built < islands[data.CurIslandId].BuildingOrder.Count - 1)
            GoToBuilding(built + 1);
        else
            OnCurIslandComplete();
        Save();
        OnBuildingComplete?.Invoke(built);
    }

    private void OnCurIslandComplete()
    {
        string name = GetIslandName();
        canAddIslandProcess = false;
        data.CompletedBuildingIds.Add(data.CurIslandId);
        StartIsland(data.CurIslandId + 1);
        var reports = IslandReports.Instance;
        reports.ReportIslandComplete(name);
        EsCustomBaseDataManager.Instance.SetIslandName(GetIslandName());
        if (!HasIsland)
        {
            reports.ReportIslandComplete(ComingSoon);
            reports.ReportBuildEnd(ComingSoon);
        }
        GameEntry.Event.FireNow(this, IslandBuildCompleteEvent.Create(AfterFeast));
    }

    private void AfterFeast()
    {
        if (HasIsland)
        {
            GameEntry.Event.Fire(this, ChangeToNextIslandEvent.Create());
            Host.Current.Timers.Register(1, () => canAddIslandProcess = true);
            return;
        }
        GameEntry.Event.Fire(this, ShowComingSoonIslandEvent.Create());
        ShowHomePage();
    }

    private void ShowHomePage()
    {
        GameEntry.Event.Fire(this, HideIslandBuilderEvent.Create());
        GameEntry.Event.Fire(this, ShowIslandEvent.Create());
        GameEntry.Event.Fire(this, ShowHomePageEvent.Create());
    }
}
