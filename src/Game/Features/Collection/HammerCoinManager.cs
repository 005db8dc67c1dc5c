using Lumaret.Core;
using Lumaret.Platform;

namespace Lumaret.Features;

/// <summary>Saved by the names of its members.</summary>
public sealed class BuildingData
{
    public int currWaitingBuildCollectionCount { get; set; }

    public int ClassicCollectStarCount { get; set; }
}

/// <summary>Hammers for building islands, earned with the stars of a classic round and by levels of the journey.</summary>
public sealed class HammerCoinManager : SingletonPrefsData<HammerCoinManager>, IRoundCompanion
{
    private const string DataKey = "BuildingData";

    private static readonly Parameter
        Switch = new Parameter(NavrelTopic.BUILD_TOPIC, "build_feature_switch",
            """{"build_feature_switch": {"classic": true, "journey": true}}""").In("build_feature_switch"),
        Produce = new(NavrelTopic.BUILD_TOPIC, "build_produce",
            """
            {"build_in_classic": {"type": "star"},
            "build_in_journey": {"type": "level", "show_in_level": [5, 0], "produce_num": [50, 100]}}
            """);

    private BuildingData data = new();

    /// <summary>Looks for the member one level too deep, so stars always bring hammers; the texts from outside count on that.</summary>
    private static bool StarsBringHammers =>
        Produce.In("build_in_classic").String("build_in_classic", """{"type": "star"}""").Contains("star", StringComparison.Ordinal);

    /// <summary>Whether hammers are of no use any more. Then there are none.</summary>
    public Func<bool> IsAllBuilt { get; set; } = static () => false;

    public override string GetModuleKey() => "HammerCoinManager";

    public void Init() => data = GetData(DataKey, new BuildingData());

    /// <summary>Hammers that have not been used yet.</summary>
    public int GetWaitBuildCollectionCount() => data.currWaitingBuildCollectionCount;

    public void SetWaitBuildCollectionCount(int count)
    {
        data.currWaitingBuildCollectionCount = count;
        SaveBuildData();
    }

    /// <summary>Stars collected in this round, or in the last one until the next begins.</summary>
    public int GetRoundCollectedCount() => data.ClassicCollectStarCount;

    public void AddClassicCollectCount(int count)
    {
        data.ClassicCollectStarCount += count;
        SaveBuildData();
    }

    void IRoundCompanion.OnNewRound()
    {
        data.ClassicCollectStarCount = 0;
        SaveBuildData();
    }

    void IRoundCompanion.OnRoundOver(bool isWon) => ClassicGameOver();

    /// <summary>The round's stars become hammers, in place of those that were left.</summary>
    public void ClassicGameOver()
    {
        if (!Switch.Bool("classic", true) || !StarsBringHammers)
            return;
        var settings = NVDataManager.Instance;
        int hammersPerStar = settings.IsShowHomePage() && !IsAllBuilt() ? settings.GetBuildDisplayRatio() : 0;
        SetWaitBuildCollectionCount(data.ClassicCollectStarCount * hammersPerStar);
    }

    public void MultiClassicHammor(int multiple) => SetWaitBuildCollectionCount(data.currWaitingBuildCollectionCount * multiple);

    /// <summary>A level of the journey is won: some bring hammers, in place of those that were left.</summary>
    /// <returns>0 for a level that brings none.</returns>
    public int GetHammerCountWhenJourneyOver(int level)
    {
        if (IsAllBuilt() || !Switch.Bool("journey", true)
            || Produce.Object("build_in_journey") is not { } rule || LitJsonTool.GetStringValue(rule, "type", "") != "level")
            return 0;
        var levels = LitJsonTool.GetIntArrayValue(rule, "show_in_level", [5, 0]);
        var hammers = LitJsonTool.GetIntArrayValue(rule, "produce_num", [50, 100]);
        int found = levels.IndexOf((level + 1) % 10);
        if (found < 0 || found >= hammers.Count)
            return 0;
        SetWaitBuildCollectionCount(hammers[found]);
        return hammers[found];
    }

    private void SaveBuildData() => SaveData(DataKey, data);
}
