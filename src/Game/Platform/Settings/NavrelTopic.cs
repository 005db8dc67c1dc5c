/*
 * Gives the topics of the experiments as constants, which Parameter and the PlatformBridge queries
 * pair with a variation name to ask for a setting. Nearly all take their text from nameof, so the
 * identifier itself is the id. Renaming a constant therefore changes what is looked up, and a
 * setting under the old name is no longer found.
 */
namespace Lumaret.Platform;

/// <summary>The ids of the experiments, as the settings file names them.</summary>
public static class NavrelTopic
{
    /// <summary>
    /// The whole identifier is the id, its suffix included: the settings must say
    /// "DIFFICULTY_DRAMA_TOPIC_ID".
    /// </summary>
    public const string DIFFICULTY_DRAMA_TOPIC_ID = nameof(DIFFICULTY_DRAMA_TOPIC_ID);
    public const string PROTECTION_STRATEGY_TOPIC_ID = nameof(PROTECTION_STRATEGY_TOPIC_ID);
    public const string NOVICE_GUIDANCE_TOPIC_ID = nameof(NOVICE_GUIDANCE_TOPIC_ID);
    /// <summary>
    /// RemoteConfiguration compares topics by exact case, so the mixed spellings in this list must
    /// stay as they are.
    /// </summary>
    public const string UIStyleTopic = nameof(UIStyleTopic);
    public const string WeaponExperiment = nameof(WeaponExperiment);
    public const string WATERFALL_CUSTOMIZATION = nameof(WATERFALL_CUSTOMIZATION);
    public const string BlockBooster = nameof(BlockBooster);
    public const string DifficultyStrategyTopic = nameof(DifficultyStrategyTopic);
    public const string RoundPlanTopic = nameof(RoundPlanTopic);
    public const string GameReviveTopic = nameof(GameReviveTopic);
    public const string BlockWeightTopic = nameof(BlockWeightTopic);
    public const string InterstitialStrategy = nameof(InterstitialStrategy);
    public const string ColorUIStyle = nameof(ColorUIStyle);
    /// <summary>
    /// Holds "InterstitialStrategy" and not its own name, so a value set for that topic is seen
    /// through both constants; nameof here would make a second topic.
    /// </summary>
    public const string InterstitialStrategyTopic = InterstitialStrategy; // one topic under two names
    public const string WeaponStrategy = nameof(WeaponStrategy);
    public const string TestCaseTopic = nameof(TestCaseTopic);
    public const string JOURNEY_LV_DIFFICULTY = nameof(JOURNEY_LV_DIFFICULTY);
    public const string JOURNEY_INTER_LV_DIFFICULTY = nameof(JOURNEY_INTER_LV_DIFFICULTY);
    public const string JOURNEY_SINGLE_LV_DIFFICULTY_STRATEGY = nameof(JOURNEY_SINGLE_LV_DIFFICULTY_STRATEGY);
    public const string JOURNEY_SCRIPT_LIB = nameof(JOURNEY_SCRIPT_LIB);
    public const string BUILD_TOPIC = nameof(BUILD_TOPIC);
    public const string VIBRATION_CONTROL = nameof(VIBRATION_CONTROL);
    public const string HOMEPAGE_EXPERIENCE = nameof(HOMEPAGE_EXPERIENCE);
    public const string BLOCK_JOURNEY_STRATEGY = nameof(BLOCK_JOURNEY_STRATEGY);
    public const string AUDIO_IN_GAME_TOPIC = nameof(AUDIO_IN_GAME_TOPIC);
    public const string CHARACTER_STRATEGY_TOPIC = nameof(CHARACTER_STRATEGY_TOPIC);
    public const string HARD_LEVEL_SIGN_STRATEGY_TOPIC = nameof(HARD_LEVEL_SIGN_STRATEGY_TOPIC);
}
