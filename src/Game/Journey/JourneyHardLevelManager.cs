using Lumaret.Features;
using Lumaret.Platform;
using Newtonsoft.Json;

namespace Lumaret.Journey;

/// <summary>Marks hard levels by their numbers. How hard they are is no matter of its.</summary>
public sealed class JourneyHardLevelManager : SingletonScript<JourneyHardLevelManager>
{
    private static readonly Setting<Rule> Strategy = new(new(NavrelTopic.HARD_LEVEL_SIGN_STRATEGY_TOPIC, "show_strategy",
        """{"hard_start_show_level_id": 40, "super_hard_start_show_level_id": 56, "hard_show_level_id_end_with": [5], "super_hard_show_level_id_end_with": [9]}"""),
        RecordJson.ReadSome<Rule>);

    /// <param name="levelNumber">As the player sees it.</param>
    public JourneyHardLevelType GetLevelType(int levelNumber)
    {
        if (!PlatformBridge.GetBoolToTestNow(NavrelTopic.HARD_LEVEL_SIGN_STRATEGY_TOPIC, "switch", false))
            return JourneyHardLevelType.Normal;
        var rule = Strategy.Value;
        bool isHard = rule.HardDigits.Contains(levelNumber % 10), isSuper = rule.SuperDigits.Contains(levelNumber % 10);
        // Whichever begins first has the digits of both until the other begins.
        return levelNumber > rule.SuperStart && (isSuper || (isHard && rule.SuperStart < rule.HardStart)) ? JourneyHardLevelType.Super
            : levelNumber > rule.HardStart && (isHard || (isSuper && rule.HardStart < rule.SuperStart)) ? JourneyHardLevelType.Hard
            : JourneyHardLevelType.Normal;
    }

    private sealed record Rule
    {
        /// <summary>The last level without hard ones.</summary>
        [JsonProperty("hard_start_show_level_id")]
        public int HardStart { get; init; } = 40;

        [JsonProperty("super_hard_start_show_level_id")]
        public int SuperStart { get; init; } = 56;

        /// <summary>The last digits of their numbers.</summary>
        [JsonProperty("hard_show_level_id_end_with")]
        public IReadOnlyList<int> HardDigits { get; init; } = [];

        [JsonProperty("super_hard_show_level_id_end_with")]
        public IReadOnlyList<int> SuperDigits { get; init; } = [];
    }
}
