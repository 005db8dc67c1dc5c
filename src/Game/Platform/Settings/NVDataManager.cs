namespace Lumaret.Platform;

/// <summary>What several files ask of the experiments. All else stands where it is asked.</summary>
public sealed class NVDataManager : SingletonScript<NVDataManager>
{
    private static readonly Parameter
        Look = new(NavrelTopic.ColorUIStyle, "colorui_style_id", """{"colorui_style_id": 1002}"""),
        Building = new(NavrelTopic.BUILD_TOPIC, "build_strategy", """{"build_display_ratio": 10}""");

    public int GetColorUIStyleId() => Look.Int("colorui_style_id", 0);

    /// <summary>The hammers that a star brings.</summary>
    public int GetBuildDisplayRatio() => Building.Int("build_display_ratio", 10);

    public bool IsShowHomePage() => PlatformBridge.GetBoolToTestNow(NavrelTopic.HOMEPAGE_EXPERIENCE, "show_homepage", false);

    public bool JourneySwitch() => PlatformBridge.GetBoolToTestNow(NavrelTopic.BLOCK_JOURNEY_STRATEGY, "switch", false);

    // The variants that the player's levels come from
    public int JourneyInterLVDifficultyCaseId() => Case(NavrelTopic.JOURNEY_INTER_LV_DIFFICULTY);

    public int GetJourneySingleLvDifficultyStrategyCase() => Case(NavrelTopic.JOURNEY_SINGLE_LV_DIFFICULTY_STRATEGY);

    public int GetJourneyLvDifficultyBaseCase() => Case(NavrelTopic.JOURNEY_LV_DIFFICULTY);

    public int GetJourneyScriptLibCase() => Case(NavrelTopic.JOURNEY_SCRIPT_LIB);

    private static int Case(string topic) => (int)PlatformBridge.GetDoubleToTestNow(topic, "case", 0);
}
