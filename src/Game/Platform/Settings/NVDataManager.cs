namespace Lumaret.Platform;

/// <summary>
/// Reads the parameters of the experiments. The fallback for a member that a variation leaves out may differ from the value
/// in the default text.
/// </summary>
public sealed class NVDataManager : SingletonScript<NVDataManager>
{
    private const string CollectionRule = """{"PointerSpeed":0.7,"reward_multiple":[1,2,1,3],"reward_rotate_free_num":[1,0,1,0,1,0,0,1]}""";
    private const string FreeRotateRule = """{"PointerSpeed":1,"reward_multiple":[1,2,1,3],"reward_rotate_free_num":[1,0,1,0,1,0,0,1]}""";
    private const string RoundOverRule = """{"reward_multiply_in_round_over":{"multiply_item":"all","multiply_num":2}}""";
    private const string HomePageButton = """{"main_button": "classic","main_button_color":"yellow","inside_button_color":"green"}""";
    private const string JourneyCoolDown = """[{"journey_pass_level":[0,10],"inter_round":2,"cooldown_time":0},{"journey_pass_level":[11,999999],"inter_round":2,"cooldown_time":0}]""";

    // Boosters and collection
    public string GetUndoBoosterNv() => Booster("undo_booster", """{"switch":1,"initial_quantity":1,"score_deduction":1,"rv_reward":30}""").Text;
    public string GetRandomBoosterNv() => Booster("random_booster", """{"switch":1,"use_interval":1,"initial_quantity":1,"rv_reward":30,"strategy_use":9001,"strategy_owr":9002,"refresh_count":[1,3]}""").Text;
    public string GetMagnetBoosterNv() => Booster("magnet_booster", """{"switch":1,"use_interval":1,"initial_quantity":1,"rv_reward":30,"strategy_owr":999,"refresh_count":[3,5]}""").Text;
    public int GetBoosterMultiplyCount() => Booster("collection_rv_rule", RoundOverRule).In("reward_multiply_in_round_over").Int("multiply_num", 2);

    // Pacing of interstitials

    // Colours, weapons, cases
    public int GetColorUIStyleId() => Colors("colorui_style_id", """{"colorui_style_id": 1002}""").Int("colorui_style_id", 0);
    public int GetWeaponCaseId() => Of(NavrelTopic.WeaponStrategy, "weapon_case_id", """{"weapon_case_id": 1}""").Int("weapon_case_id", 1);
    public int GetWeightCaseId() => Of(NavrelTopic.BlockWeightTopic, "weight_case_id", """{"weight_case_id": 1}""").Int("weight_case_id", 1);
    public int GetTestCaseId() => Of(NavrelTopic.TestCaseTopic, "test_case_id", """{"test_case_id": -1}""").Int("test_case_id", -1);

    // Islands and hammers
    public int GetBuildDisplayRatio() => Build("build_strategy", """{"build_display_ratio": 10}""").Int("build_display_ratio", 10);
    public string GetBuildStrategyJsonConfig() => Build("build_strategy", """{"build_type":"star","build_display_ratio":10,"build_resource":[3,5,5,5,5]}""").Text;
    public string BuildFeatureSwitch() => FeatureSwitch.Text;

    // Home page and journey
    public bool IsShowHomePage() => PlatformBridge.GetBoolToTestNow(NavrelTopic.HOMEPAGE_EXPERIENCE, "show_homepage", false);
    public string GetMainButtonColor() => Of(NavrelTopic.HOMEPAGE_EXPERIENCE, "homepage_button", HomePageButton).String("main_button_color", "yellow");
    public bool JourneySwitch() => PlatformBridge.GetBoolToTestNow(NavrelTopic.BLOCK_JOURNEY_STRATEGY, "switch", false);
    public string GetJourneyLevelConfig() => Of(NavrelTopic.JOURNEY_LV_DIFFICULTY, "lv_difficulty_base", """{"event_config": "JourneyPara_list_1", "level_config": "JourneyLevel_list_1"}""").String("level_config", "");


    // Case ids
    public int JourneyStrategyCaseId() => Case(NavrelTopic.BLOCK_JOURNEY_STRATEGY, "journey_case_id");
    public int JourneyInterLVDifficultyCaseId() => Case(NavrelTopic.JOURNEY_INTER_LV_DIFFICULTY);
    public int GetJourneySingleLvDifficultyStrategyCase() => Case(NavrelTopic.JOURNEY_SINGLE_LV_DIFFICULTY_STRATEGY);
    public int GetJourneyLvDifficultyBaseCase() => Case(NavrelTopic.JOURNEY_LV_DIFFICULTY);
    public int GetJourneyScriptLibCase() => Case(NavrelTopic.JOURNEY_SCRIPT_LIB);
    public int GetJourneyHardLevelCase() => Case(NavrelTopic.HARD_LEVEL_SIGN_STRATEGY_TOPIC, "case_id");

    private static Parameter FeatureSwitch => Build("build_feature_switch", """{"build_feature_switch": {"classic": true, "journey": true}}""");


    private static Parameter Booster(string variation, string defaultText) => Of(NavrelTopic.BlockBooster, variation, defaultText);

    private static Parameter Interstitial(string variation, string defaultText) => Of(NavrelTopic.InterstitialStrategy, variation, defaultText);

    private static Parameter Colors(string variation, string defaultText) => Of(NavrelTopic.ColorUIStyle, variation, defaultText);

    private static Parameter Build(string variation, string defaultText) => Of(NavrelTopic.BUILD_TOPIC, variation, defaultText);

    private static Parameter Of(string topic, string variation, string defaultText) => new(topic, variation, defaultText);

    private static int Case(string topic, string variation = "case") => (int)PlatformBridge.GetDoubleToTestNow(topic, variation, 0);
}
