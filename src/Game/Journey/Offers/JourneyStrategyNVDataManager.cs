using Lumaret.Platform;

namespace Lumaret.Journey;

/// <summary>The texts by which the journey deals, as this player's experiments have them.</summary>
internal static class JourneyStrategyNVDataManager
{
    private const string NoRules = "[]";

    /// <summary>Pools of shapes, by how many trays the attempt has had.</summary>
    public static readonly Parameter BlockWeights =
        new(NavrelTopic.JOURNEY_LV_DIFFICULTY, "lv_difficulty_base") { File = "journey_block_weight" };

    /// <summary>Which weapon deals on which board.</summary>
    public static readonly Parameter Modules = new(NavrelTopic.JOURNEY_SCRIPT_LIB, "module_list") { File = "journey_module_list" };

    /// <summary>Plans, which name a module for each part of the way to the goal.</summary>
    public static readonly Parameter Plans = new(NavrelTopic.JOURNEY_SCRIPT_LIB, "script_list") { File = "journey_script_list" };

    /// <summary>The targets of all levels.</summary>
    public static readonly Parameter Levels = new(NavrelTopic.JOURNEY_INTER_LV_DIFFICULTY, "journey_inter_lv_macro_strategy",
        """[{"journey_lv_number": 96, "fuuu_target": [0], "default_script": "12100_qd_journey_hard"}]""");

    /// <summary>Other targets for some levels of a series.</summary>
    public static readonly Parameter LevelAdjustments =
        new(NavrelTopic.JOURNEY_INTER_LV_DIFFICULTY, "journey_inter_lv_macro_streatgy_adj", NoRules);

    /// <summary>What each further attempt changes.</summary>
    public static readonly Parameter Attempts = new(NavrelTopic.JOURNEY_SINGLE_LV_DIFFICULTY_STRATEGY, "journey_single_lv_macro_strategy",
        """{"single_lv_fuuu_target_cycle": [0]}""");

    /// <summary>What changes for players who have fared in a certain way.</summary>
    public static readonly Parameter Players =
        new(NavrelTopic.JOURNEY_SINGLE_LV_DIFFICULTY_STRATEGY, "journey_single_lv_micro_strategy", NoRules);

    /// <summary>The plans that belong to a target.</summary>
    public static readonly Parameter PlansByTarget = new(NavrelTopic.JOURNEY_INTER_LV_DIFFICULTY, "journey_inter_lv_script_strategy",
        """[{"fuuu_range": [-99, 99], "script": ["12100_qd_journey_hard"]}]""");

    /// <summary>What changes for single trays.</summary>
    public static readonly Parameter SingleTrays =
        new(NavrelTopic.JOURNEY_SINGLE_LV_DIFFICULTY_STRATEGY, "journey_single_step_micro_strategy", NoRules);

    /// <summary>In which variants the player is. While they stay, so do the texts.</summary>
    public static (int, int, int, int) Cases
    {
        get
        {
            var settings = NVDataManager.Instance;
            return (settings.GetJourneyLvDifficultyBaseCase(), settings.GetJourneyScriptLibCase(), settings.JourneyInterLVDifficultyCaseId(), settings.GetJourneySingleLvDifficultyStrategyCase());
        }
    }
}
