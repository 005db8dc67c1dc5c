namespace Lumaret.Platform;

/// <summary>
/// Configuration and experiment parameters by name, each with its built-in default.
/// </summary>
public sealed class ConfigDataManager : SingletonScript<ConfigDataManager>
{

    public bool getBlackListSwitch() => PlatformBridge.getConfigBoolean("Application.AdConfig.IVT.Switch", false);
    public string GetBannerLocation() => "bottom";
    public string GetADRevenuEvent() => PlatformBridge.getConfigList("Application.Revenue");
    public string getBlackListInterstitialAds() => PlatformBridge.getConfigList("Application.AdConfig.IVT.Adunit.Interstitial");
    public string getBlackListRewardAds() => PlatformBridge.getConfigList("Application.AdConfig.IVT.Adunit.Reward");

    public int GetDramaNavrelId() => Drama("case_id", """{"navrel_id": 1}""").Int("navrel_id", 1);
    public int GetEndlessScore() => Protection("endless_mode", """{"endless_mode": 100000000}""").Int("endless_mode", 3000);
    public int GetProtectionScore() => Protection("novice_protection", """{"history_best_score_novice_protection": 720}""").Int("history_best_score_novice_protection", 1);
    public int GetProtectionCaseId() => Protection("protection_case_id", """{"protection_case_id": 1}""").Int("protection_case_id", 1);
    public bool GetStrategySwitch() => new Parameter(NavrelTopic.DifficultyStrategyTopic, "switch", """{"switch": 0}""").IsOn("switch");
    public int GetReviveCaseId() => new Parameter(NavrelTopic.GameReviveTopic, "revive_case_id", """{"revive_case_id": 0}""").Int("revive_case_id", 0);
    public int GetBoosterCaseId() => Booster("booster_case_id", """{"booster_case_id": 0}""").Int("booster_case_id", 0);
    public bool GetBoosterSwitch() => Booster("block_booster", """{"classic_switch": 0}""").IsOn("classic_switch");
    public List<int> GetMagnetBoosterRefreshCount() => Booster("magnet_booster", """{"refresh_count": []}""").Ints("refresh_count");

    // Whole texts, which the caller parses

    private static Parameter Drama(string variation) => FromFile(NavrelTopic.DIFFICULTY_DRAMA_TOPIC_ID, variation);

    private static Parameter Drama(string variation, string defaultText) => new(NavrelTopic.DIFFICULTY_DRAMA_TOPIC_ID, variation, defaultText);

    private static Parameter Protection(string variation) => FromFile(NavrelTopic.PROTECTION_STRATEGY_TOPIC_ID, variation);

    private static Parameter Protection(string variation, string defaultText) => new(NavrelTopic.PROTECTION_STRATEGY_TOPIC_ID, variation, defaultText);

    private static Parameter Booster(string variation, string defaultText) => new(NavrelTopic.BlockBooster, variation, defaultText);

    /// <summary>A long default stands in a file named like its variation.</summary>
    private static Parameter FromFile(string topic, string variation) => new(topic, variation, ConfigTexts.Get(variation));
}
