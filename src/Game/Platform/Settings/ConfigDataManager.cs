namespace Lumaret.Platform;

/// <summary>What several files ask of the classic game's experiments and of the configuration. All else stands where it is asked.</summary>
public sealed class ConfigDataManager : SingletonScript<ConfigDataManager>
{
    private static readonly Parameter
        DramaCase = new(NavrelTopic.DIFFICULTY_DRAMA_TOPIC_ID, "case_id", """{"navrel_id": 1}"""),
        ProtectionCase = new(NavrelTopic.PROTECTION_STRATEGY_TOPIC_ID, "protection_case_id", """{"protection_case_id": 1}"""),
        BoosterCase = new(NavrelTopic.BlockBooster, "booster_case_id", """{"booster_case_id": 0}""");

    public bool getBlackListSwitch() => PlatformBridge.getConfigBoolean("Application.AdConfig.IVT.Switch", false);

    public int GetDramaNavrelId() => DramaCase.Int("navrel_id", 1);

    public int GetProtectionCaseId() => ProtectionCase.Int("protection_case_id", 1);

    public int GetBoosterCaseId() => BoosterCase.Int("booster_case_id", 0);
}
