namespace Lumaret.Platform;

/// <summary>
/// Settings of earlier versions. The game asks none of them any more; they answer those who still look at an installation
/// by these names.
/// </summary>
public sealed class EarlierSettings : SingletonScript<EarlierSettings>
{
    private const string Difficulty = "Application.DifficultPartten.";
    private const string Topic = "Application.NavrelTopic.";

    private string resources = "";

    // An earlier pattern of difficulty; the path is spelled so.
    public int GetLSDifficultType() => PlatformBridge.getConfigInt(Difficulty + "DifficultType", 0);
    public float getFirstRoundStart() => PlatformBridge.getConfigFloat(Difficulty + "FirstNRound.start", 0);
    public float getFirstRoundEnd() => PlatformBridge.getConfigFloat(Difficulty + "FirstNRound.end", 5);
    public string getFirstRound_n() => PlatformBridge.getConfigString(Difficulty + "FirstNRound.round", "1,2,3,4,5");
    public string getConfigFirstRound_n() => PlatformBridge.getConfigString(Difficulty + "FirstNRound.round", "1,2,3,4,5");
    public string getNormalRound() => PlatformBridge.getConfigString(Difficulty + "NormalRound.normal", "1:20;2:20;3:20;4:20;5:20");
    public string getConfigNormalRound_n() => PlatformBridge.getConfigString(Difficulty + "NormalRound.normal", "1:20;2:20;3:20;4:20;5:20");
    public float getNormalRoundStart() => PlatformBridge.getConfigFloat(Difficulty + "NormalRound.start", 5);
    public float getNormalRoundEnd() => PlatformBridge.getConfigFloat(Difficulty + "NormalRound.end", 3000);
    public float getSugar() => PlatformBridge.getConfigFloat(Difficulty + "sugar", 80);
    public float getDifficultClearRandom() => PlatformBridge.getConfigFloat(Difficulty + "Clear.DifficultClearRandom", 1);
    public float getDifficultHelpRandom() => PlatformBridge.getConfigFloat(Difficulty + "Help.DifficultHelpRandom", 0.8f);
    public float getDifficultNoClearRandom() => PlatformBridge.getConfigFloat(Difficulty + "NoClear.DifficultNoClearRandom", 0);
    public float getDifficultMutualExclusionRandom() => PlatformBridge.getConfigFloat(Difficulty + "MutualExclusion.DifficultMutualExclusionRandom", 0);
    public int getDifficultClearCount() => RandomCount("Clear.DifficultClearCount");
    public int getDifficultHelpCount() => RandomCount("Help.DifficultHelpCount");
    public int getDifficultNoClearCount() => RandomCount("NoClear.DifficultNoClearCount");
    public int getDifficultMutualExclusionCount() => RandomCount("MutualExclusion.DifficultMutualExclusionCount");

    // The feel of dragging
    public int GetChessRank() => PlatformBridge.getConfigInt(Topic + "chessRank", 8);
    public int GetMinChessRank() => PlatformBridge.getConfigInt(Topic + "minChessRank", 1);
    public int GetUIType() => PlatformBridge.getConfigInt(Topic + "UIType", 0);
    public int GroupClickYAdd() => PlatformBridge.getConfigInt(Topic + "GroupClickYAdd", 280);
    public float GroupClickYAddTime() => PlatformBridge.getConfigFloat(Topic + "ClickYAddTime", 0);
    public float GroupMoveSpeed() => PlatformBridge.getConfigFloat(Topic + "GroupMoveSpeed", 1);
    public float BackMoveTime() => PlatformBridge.getConfigFloat(Topic + "BackMoveTime", 0.1f);
    public float ScaleTargetTime() => PlatformBridge.getConfigFloat(Topic + "ScaleTargetTime", 0);
    public float FadeOutTime() => PlatformBridge.getConfigFloat(Topic + "FadeOutTime", 0);
    public float DelayPlayEndTouchTime() => PlatformBridge.getConfigFloat(Topic + "DelayPlayEndTouchTime", 0);

    // Single keys
    public bool getHotfixModelEnable() => PlatformBridge.getConfigBoolean("Application.Hotfix.enable", true);
    public bool startLayerShow() => PlatformBridge.getConfigBoolean("Application.Game.startLayerShow", false);
    public float getResurgenceCancleDelayTime() => PlatformBridge.getConfigFloat("Application.SecondChance.CloseDelay", 1);
    public int getBlackListSecondTime() => PlatformBridge.getConfigInt("Application.AdConfig.IVT.Interval", 300);
    public int getBlackListClickAdsCount() => PlatformBridge.getConfigInt("Application.AdConfig.IVT.Threshold", 10);
    public int getBlackListAddDay() => PlatformBridge.getConfigInt("Application.BlackListAds.Day", 3);
    public int GetRandomBlockMaxId() => PlatformBridge.getConfigInt("Application.RandomBlock.MaxId", 19);
    public int RestartBonusLevel() => PlatformBridge.getConfigInt("Application.Bonus.RestartID", 1);
    public int GetPuzzleSlideAngle() => PlatformBridge.getConfigInt("Application.Puzzle.SlideAngle", 15);
    public int GetPuzzleTouchHeight() => PlatformBridge.getConfigInt("Application.Puzzle.TouchHeight", 150);
    public string getIQData() => PlatformBridge.getConfigMap("Application.IQ");
    public string getBlackListInterstitialAds() => PlatformBridge.getConfigList("Application.AdConfig.IVT.Adunit.Interstitial");
    public string getBlackListRewardAds() => PlatformBridge.getConfigList("Application.AdConfig.IVT.Adunit.Reward");
    public string getSurveyData() => PlatformBridge.getConfigMap("Application.Survey");

    // Experiments
    public bool IsShowGreyBlock() => new Parameter(NavrelTopic.UIStyleTopic, "block_grey_style", """{"block_grey_style": 1}""").IsOn("block_grey_style", 1);
    public bool IsShowStreakBuffEffect() => new Parameter(NavrelTopic.UIStyleTopic, "streak_buff_effect", """{"switch": 0, "effect_streak_num": 8}""").IsOn("switch");
    public int MinShowStreakBuffEffectNum() => new Parameter(NavrelTopic.UIStyleTopic, "streak_buff_effect", """{"switch": 0, "effect_streak_num": 8}""").Int("effect_streak_num", 8);
    public int BlockPickUpStyle() => new Parameter(NavrelTopic.UIStyleTopic, "block_pick_up_style", """{"block_pick_up_style": 1}""").Int("block_pick_up_style", 1);
    public bool IsFirstGameOverShowNewBest() => new Parameter(NavrelTopic.UIStyleTopic, "gameover_show_style", """{"gameovershow_style": 1}""").IsOn("gameovershow_style", 1);
    public int GetClearEffectStyle() => new Parameter(NavrelTopic.UIStyleTopic, "clear_effect_style", """{"clear_effect_style": 0}""").Int("clear_effect_style", 0);
    public int GetPraiseWord() => new Parameter(NavrelTopic.UIStyleTopic, "praise_word", """{"praise_word": 0}""").Int("praise_word", 0);
    public int GetComboWord() => new Parameter(NavrelTopic.UIStyleTopic, "combo_word", """{"combo_word": 0}""").Int("combo_word", 0);
    public int GetPlaceTipEffectStyle() => new Parameter(NavrelTopic.UIStyleTopic, "block_projection", """{"block_projection": 0}""").Int("block_projection", 0);
    public int AudioStyle() => new Parameter(NavrelTopic.UIStyleTopic, "audio_style", """{"sound_effect": 1}""").Int("sound_effect", 1);
    public string GetBlockColorRule() => new Parameter(NavrelTopic.UIStyleTopic, "block_color_rule", """{"color_exclusion": 1, "color_category": 1}""").Text;
    public int GetGuidanceStyle() => new Parameter(NavrelTopic.NOVICE_GUIDANCE_TOPIC_ID, "guidance_style", """{"guidance_style": 1}""").Int("guidance_style", 1);
    public string GetScoreLimit() => new Parameter(NavrelTopic.PROTECTION_STRATEGY_TOPIC_ID, "score_limit", """{"MaxScoreOnce": -1, "MaxStreakCount": -1}""").Text;
    public List<int> GetBoosterId() => new Parameter(NavrelTopic.BlockBooster, "block_booster", """{"booster_id": []}""").Ints("booster_id");
    public List<int> GetBoosterInitialQuantity() => new Parameter(NavrelTopic.BlockBooster, "block_booster", """{"initial_quantity": []}""").Ints("initial_quantity");
    public int GetBoosterUseInterval() => new Parameter(NavrelTopic.BlockBooster, "block_booster", """{"use_interval": 0}""").Int("use_interval", 0);
    public List<int> GetBoosterRVRewardCount() => new Parameter(NavrelTopic.BlockBooster, "block_booster", """{"rv_reward": []}""").Ints("rv_reward");
    public int GetUndoBoosterScoreDeduction() => new Parameter(NavrelTopic.BlockBooster, "block_booster", """{"score_deduction": 1}""").Int("score_deduction", 1);
    public int GetRandomBoosterStrategyUse() => new Parameter(NavrelTopic.BlockBooster, "random_booster", """{"strategy_use": -1}""").Int("strategy_use", -1);
    public int GetRandomBoosterStrategyOwr() => new Parameter(NavrelTopic.BlockBooster, "random_booster", """{"strategy_owr": -1}""").Int("strategy_owr", -1);
    public List<int> GetRandomBoosterRefreshCount() => new Parameter(NavrelTopic.BlockBooster, "random_booster", """{"refresh_count": []}""").Ints("refresh_count");
    public int GetMagnetBoosterStrategyOwr() => new Parameter(NavrelTopic.BlockBooster, "magnet_booster", """{"strategy_owr": -1}""").Int("strategy_owr", -1);

    public int GetBoosterMultiplyCount() => new Parameter(NavrelTopic.BlockBooster, "collection_rv_rule", """{"reward_multiply_in_round_over": {"multiply_num": 2}}""").In("reward_multiply_in_round_over").Int("multiply_num", 2);
    public int GetEndlessScore() => new Parameter(NavrelTopic.PROTECTION_STRATEGY_TOPIC_ID, "endless_mode", """{"endless_mode": 100000000}""").Int("endless_mode", 3000);
    public int GetProtectionScore() => new Parameter(NavrelTopic.PROTECTION_STRATEGY_TOPIC_ID, "novice_protection", """{"history_best_score_novice_protection": 720}""").Int("history_best_score_novice_protection", 1);
    public bool GetStrategySwitch() => new Parameter(NavrelTopic.DifficultyStrategyTopic, "switch", """{"switch": 0}""").IsOn("switch");
    public int GetWeaponCaseId() => new Parameter(NavrelTopic.WeaponStrategy, "weapon_case_id", """{"weapon_case_id": 1}""").Int("weapon_case_id", 1);
    public string GetBuildStrategyJsonConfig() => new Parameter(NavrelTopic.BUILD_TOPIC, "build_strategy", """{"build_type":"star","build_display_ratio":10,"build_resource":[3,5,5,5,5]}""").Text;
    public string BuildFeatureSwitch() => new Parameter(NavrelTopic.BUILD_TOPIC, "build_feature_switch", """{"build_feature_switch": {"classic": true, "journey": true}}""").Text;
    public string GetMainButtonColor() => new Parameter(NavrelTopic.HOMEPAGE_EXPERIENCE, "homepage_button", """{"main_button_color": "yellow"}""").String("main_button_color", "yellow");
    public string GetJourneyLevelConfig() => new Parameter(NavrelTopic.JOURNEY_LV_DIFFICULTY, "lv_difficulty_base", """{"level_config": "JourneyLevel_list_1"}""").String("level_config", "");

    // Fixed answers
    public bool navrelDiffEnable() => true;
    public bool EnableCandy() => false;
    public bool GetDailyChallengeSwitch() => false;
    public bool GetDailyChallengeGuideSwitch() => false;
    public bool getChestAutoOpen() => true;
    public bool HomePageEnter() => false;
    public bool InterfaceEnter() => true;
    public bool IsShowStore() => false;
    public bool getLastOnePlaceTipsSwitch() => true;
    public bool getBOXSwitch() => true;
    public bool getHINTSwitch() => false;
    public bool getMainInterface() => true;
    public bool GetLevelTopicSwitch() => false;
    public int GetDailyChallengeCache() => 1;
    public int GetExchangestars() => 2000;
    public int getBonusSwitch() => 0;
    public int GetBonusInterstitialType() => 0;
    public int GetBonusMode() => 0;
    public int BonusRewardsOut() => 0;
    public int BonusDiff() => 0;
    public int FreeRotatePerRound() => 10;
    public int VipFreerotatePerDay() => 3;
    public int WaitingTimeNextRotate() => 30;
    public int NoAdsForeverPrice() => 1;
    public int getScoreplan() => 0;
    public int getBgm() => 0;
    public int getFrirstShowNoAds() => 1;
    public int oneDayMaxShowNoAds() => 1;
    public int userMaxShowNoAds() => 1;
    public int densityShowNoAds() => 1;
    public int case1_active_days() => 3;
    public int case1_after_n_round() => 2;
    public int case2_used_n_rotate_total() => 10;
    public int show_case() => 0;
    public int getPuzzleUnlockFirstScore() => 4000;
    public int getPuzzleUnlockSecondScore() => 2000;
    public int getPuzzleUnlockTime() => 120;
    public int getSpecialintervalTime() => 240;
    public int getColdTime() => 5;
    public double getInterAdsRoundEdge() => 1;
    public double getBannerRoundEdge() => 2;
    public string GetPuzzleGuideMoment() => "account";
    public string GetPuzzleGuidePopupPlan() => """{ "dailyrate": 2, "firstopen": "true", "newcooling": 1, "switch": "true", "lifetime": 10 }""";
    public string GetUIDesignChessboardBlocks() => "";
    public string getShowEndLevelScore() => "8000,4000";
    public string GetDailyChallengeDaysAward() => """{ "bronze":{"type":"props","num":3}, "silver":{"type":"props","num":3}, "gold":{"type":"props","num":3},"month":{"type":"props","num":5} }""";
    public string GetDailyChallengeLevelArray() => "easy_1pcs";
    public string GetDailyChallengeLevelAward() => "low1";
    public string GetDailyChallengeMilestone() => """{ "bronze":{"days":7}, "silver":{"days":15}, "gold":{"days":31} }""";
    public string GetDailyChallengeLevelID() => "0,10,16,1,7,12,2,9,3,8,14,4,11,19,5,13,18,6,15,20,17,21,26,22,25,23,24";
    public string GetDailyChallengeStartTime() => """{"unit":"day","num":2}""";
    public string getProgressBarItem() => "star";
    public string getChestType() => "small+big";
    public string getChestItem() => "rotate";
    public string Purchase1() => "10,1,0";
    public string Purchase2() => "100,2,0";
    public string Purchase3() => "1000,3,79";
    public string getInterAdsEvenscoreEdge() => "0";
    public string getRewardAction() => "old";
    public string getWriting() => "old";
    public string getSpecialeType() => "static";
    public string getCelebrate() => "fireworks";
    public string getCongratulationWriting() => "old";
    public string getScoremode() => "new";
    public string getTargetWriting() => "old";
    public string getShowBlockPackage() => "none";
    public string getPackageContent() => "10,11,12,13,14,15,16,17,18,19,20,21,22,23,24,25,26,27,28";
    public string getPackagePic() => "Package_pic_1";
    public string getAlertPic() => "popup_pic1";
    public string GameOverUITopic() => "GameOverDialog2";
    public string GetReadDataSession() => """{ "scenes": "LT1nd", "roundset": "jingpin1"}""";
    public string GetReadDataOthercase() => """{"roundover":{"level": 1,"mode": 7},"array":{"level": 1,"mode": 1}}""";
    public string GetLevelConfigurationDataName() => "medium";
    public string GetLevelExpreience() => """{ "formula":"linear", "para":{"a":1,"b":50},"overflow":0.7}""";
    public string GetEndGameGuideOccasion() => "";
    public string GetInterfacePicture() => "none";
    public string GetFontType() => "Techna";

    public bool isFirstDay() => PlatformBridge.isFirstDay();
    public int GetStyleId() => NVDataManager.Instance.GetColorUIStyleId();
    public int getChestRequirePoints(bool bigIs) => bigIs ? 200 : 100;
    public int getChestItemNumber(bool bigIs) => bigIs ? 2 : 1;

    /// <summary>The first text that is there holds for the whole run.</summary>
    public string getHotUpdatePath(string pathKey, string defaultValue)
    {
        if (resources == "")
            resources = PlatformBridge.getConfigMap("Application.Resource");
        return ParseTools.GetConfigString(resources, pathKey, "") is { Length: > 0 } path ? path : defaultValue;
    }

    /// <summary>A number from the map's "first" up to, but not, its "second".</summary>
    private static int RandomCount(string key)
    {
        string map = PlatformBridge.getConfigMap(Difficulty + key);
        int first = ParseTools.GetConfigInt(map, "first", 0);
        return Host.Current.Random.Next(first, Math.Max(first, ParseTools.GetConfigInt(map, "second", first)));
    }
}
