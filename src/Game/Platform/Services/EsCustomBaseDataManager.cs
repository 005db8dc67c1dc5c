namespace Lumaret.Platform;

/// <summary>What each record of the event channel says of the player's game, under these names. Changed in place.</summary>
public sealed class EsCustomBaseData
{
    public int TestCaseID { get; set; }

    public int BoosterCaseID { get; set; }

    public int ProtectionCaseId { get; set; }

    public int DramaCaseID { get; set; }

    public int LTRoundCount { get; set; }

    /// <summary>The island that the player builds on.</summary>
    public string IslandName { get; set; } = "";

    /// <summary>The share of the last puzzles against instinct that the player has solved; -1 before the first.</summary>
    public float Weapon991SolveRate { get; set; } = -1;

    /// <summary>Levels won.</summary>
    public int JourneyTotalPass { get; set; }

    /// <summary>Levels ended, won or lost.</summary>
    public int JourneyTotalPlay { get; set; }

    /// <summary>Journeys that have begun with a first level won.</summary>
    public int JourneyTotalPlayEvent { get; set; }

    public int JourneyCase { get; set; }

    public int JourneyInterLvDifficultyCase { get; set; }

    public int JourneySingleLvDifficultyStrategyCase { get; set; }

    public int JourneyLvDifficultyCase { get; set; }

    public int JourneyScriptLibCase { get; set; }

    public int JourneyHardLevelCase { get; set; }
}

/// <summary>Keeps that record between runs.</summary>
public sealed class EsCustomBaseDataManager : SingletonPrefsData<EsCustomBaseDataManager>
{
    private const string EsCustomBaseDataKey = "EsCustomBaseData";
    private const string NoIsland = "No Island";

    private static readonly Parameter TestCase = new(NavrelTopic.TestCaseTopic, "test_case_id", """{"test_case_id": -1}""");

    private EsCustomBaseData data = new();

    public static EsCustomBaseData CustomData => Instance.data;

    public override string GetModuleKey() => "EsCustomBaseDataManager";

    public void SetRoundCount(int roundCount)
    {
        data.LTRoundCount = roundCount;
        Save();
    }

    /// <summary>Without the home page nobody sees what has been built.</summary>
    public void SetIslandName(string name)
    {
        data.IslandName = NVDataManager.Instance.IsShowHomePage() ? name : NoIsland;
        Save();
    }

    public void SetWeapon991SolveRate(float rate)
    {
        data.Weapon991SolveRate = rate;
        Save();
    }

    /// <summary>Reads anew which variants of the experiments the player is in.</summary>
    public void RefreshNv()
    {
        var (settings, experiments) = (ConfigDataManager.Instance, NVDataManager.Instance);
        data.TestCaseID = TestCase.Int("test_case_id", -1);
        data.BoosterCaseID = settings.GetBoosterCaseId();
        data.ProtectionCaseId = settings.GetProtectionCaseId();
        data.DramaCaseID = settings.GetDramaNavrelId();
        data.JourneyCase = (int)PlatformBridge.GetDoubleToTestNow(NavrelTopic.BLOCK_JOURNEY_STRATEGY, "journey_case_id", 0);
        data.JourneyInterLvDifficultyCase = experiments.JourneyInterLVDifficultyCaseId();
        data.JourneySingleLvDifficultyStrategyCase = experiments.GetJourneySingleLvDifficultyStrategyCase();
        data.JourneyLvDifficultyCase = experiments.GetJourneyLvDifficultyBaseCase();
        data.JourneyScriptLibCase = experiments.GetJourneyScriptLibCase();
        data.JourneyHardLevelCase = (int)PlatformBridge.GetDoubleToTestNow(NavrelTopic.HARD_LEVEL_SIGN_STRATEGY_TOPIC, "case_id", 0);
        if (!experiments.IsShowHomePage())
            data.IslandName = NoIsland; // what has been built there cannot be seen
        Save();
    }

    public void Save() => SaveData(EsCustomBaseDataKey, data);

    protected override void OnSingletonInit() => data = GetData(EsCustomBaseDataKey, data);
}
