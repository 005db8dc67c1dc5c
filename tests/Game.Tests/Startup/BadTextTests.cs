/*
 * Feeds the game unusable text and impossible values and checks that it can still be played. The
 * first test puts the same text into every listed setting under every topic and plays a round to
 * its end. The other two damage the saved values: one lets a host write a real store and then
 * spoils it, the other writes a store by hand with a single impossible value. Settings and files
 * are prepared before the host that has to cope with them starts.
 */
using System.Reflection;
using Lumaret.Core;
using Lumaret.Platform;
using Lumaret.Startup;
using Lumaret.Studio;
using Newtonsoft.Json;

namespace Lumaret.Tests.Startup;

/// <summary>Whatever the settings say and whatever has become of saved values, the game begins and rounds are played.</summary>
public class BadTextTests
{
    // All that play reads.
    private static readonly string[] Variations =
    [
        "difficulty_drama", "difficulty_user_layering", "difficulty_drama_segment", "when_drama", "endless_mode_rule", "endless_mode", "novice_protection",
        "drama_score", "case_id", "protection_case_id", "revive_case_id", "initial_board_layout", "switch", "inter_lv_macro_strategy", "script_list", "module_list", "lv_difficulty_base", "weight_case_id",
        "revive_switch", "popup_strategy", "classic_revive_strategy", "journey_revive_strategy", "collection_distribute_rule", "collection_reward",
        "collection_rule_adj", "collection_switch", "collection_rv_rule", "rotate_booster", "block_booster", "booster_case_id", "weapon_experiment", "weapon_timeout_limit",
        "colorui_trigger_condition", "colorui_trigger_component", "colorui_style_id", "colorui_basic_handling", "interstitial_begin", "interstitial_cooldown",
        "interstitial_entrance", "build_strategy", "build_auto", "build_feature_switch", "build_produce", "homepage_button", "audio", "laugh", "vibration_android",
    ];

    [Theory]
    [InlineData("no JSON")]
    [InlineData("{")]
    [InlineData("[]")]
    [InlineData("{}")]
    [InlineData("null")]
    [InlineData("-7")]
    [InlineData("[null, {}, 3]")]
    [InlineData("""{"difficulty_script": 5, "user_layering": {}, "difficulty_strategy": [{}], "when_drama": [null], "endless_mode_rule": [{"When": 3}], "BoardData": [{"When": {"round_count": "x"}}], "block_weight": [{}], "selectRuleId": 4, "When": [], "collectionReward": [{}], "optimized_items_list": 1, "laugh_in_classic": {"streak_times": 3}}""")]
    public void A_round_is_played_to_its_end(string text)
    {
        using var host = new HeadlessHost(LumaretGame.Setup with { Seed = 3, Clock = new ReadingClock() });
        var settings = host.Single<RemoteConfiguration>();
        // The topics are constants found by reflection, so a new one is covered without a change
        // here. GetRawConstantValue works for constants alone and would throw on an ordinary
        // static field.
        foreach (var topic in typeof(NavrelTopic).GetFields(BindingFlags.Public | BindingFlags.Static))
            foreach (string variation in Variations)
                settings.Set((string)topic.GetRawConstantValue()!, variation, text);
        LumaretGame.Start(host);
        var round = host.Procedures.GetProcedure<ProcedureGameMain>().GetGameData();
        // Marks the tutorial as done before the first frame, so that the hand enters an ordinary
        // round.
        round.PlayerData.GuideLevel = PlayerData.MaxGuideLevel;
        var hand = new ClassicHand(host);
        hand.EnterClassic();
        // The condition does the work: Play makes a move and returns false when there is none. The
        // limit of 500 ends a round that some setting has made endless, and the check for the
        // game-over form then fails.
        for (int moves = 0; moves < 500 && hand.Play(); moves++)
        {
        }
        host.Run(8);
        Assert.True(GameEntry.UI.HasUIForm(UIFormId.CollectionGameOverForm));
    }

    [Theory]
    [InlineData("[\"2026-")]
    [InlineData("null")]
    [InlineData("{}")]
    [InlineData("[null]")]
    public void A_player_goes_on_without_the_values_that_are_damaged(string text)
    {
        using var folder = new TemporaryFolder();
        // Both hosts get the same setup and so the same folder. The second finds what the first
        // has saved.
        var setup = LumaretGame.Setup with { Seed = 3, DataFolder = folder.Path, Clock = new ReadingClock() };
        // The block ends before the file is read, since the host has to be disposed and its store
        // written by then.
        using (var host = new HeadlessHost(setup))
        {
            LumaretGame.Start(host);
            host.Procedures.GetProcedure<ProcedureGameMain>().GetGameData().PlayerData.GuideLevel = PlayerData.MaxGuideLevel;
            host.Run(1.5f);
        }
        string file = Path.Combine(folder.Path, Host.StoreFile);
        var saved = JsonConvert.DeserializeObject<Dictionary<string, string>>(File.ReadAllText(file))!;
        saved.Remove("checksum"); // else the file would not be believed at all
        // The player's own data stay whole, so that the tutorial still counts as done. Values of
        // existing keys may be replaced during this loop, whereas a new key would break the
        // enumeration.
        foreach (string key in saved.Keys.Where(static key => key != "GameData_PlayerData"))
            saved[key] = text;
        File.WriteAllText(file, JsonConvert.SerializeObject(saved));

        using var next = new HeadlessHost(setup);
        Assert.True(ClassicHand.Start(next).Play());
        // Gives steps that come after the first placement time to trip over a damaged value.
        next.Run(1);
    }

    /// <summary>
    /// These values can be parsed but lie outside what play produces: negative indices and levels,
    /// and numbers at the ends of int, where one more step or a negation overflows.
    /// </summary>
    [Theory]
    [InlineData("GameData_PlayerData", """{"GuideLevel":-1}""")]
    [InlineData("UserLayeringManager.CurUserLayerRoundOverCount", "-2147483648")] // one more than the greatest
    [InlineData("CollectRewardRule_SettingIndexKey", "-1")]
    [InlineData("JourneyThemeBuildingData_JourneyThemeBuildingData", """{"CurIslandId":-1,"CurBuildingIndex":-1,"IsCompleteAllIsland":true}""")]
    [InlineData("GlobalPlayerData_GlobalPlayerDataClass", """{"IsJourneyOpen":true,"IsJourneyEventMode":true,"EventDurationDays":2147483647}""")]
    public void A_player_goes_on_with_values_that_no_game_can_have_saved(string key, string value)
    {
        using var folder = new TemporaryFolder();
        // The entries are assigned in order, so in the case whose key is GameData_PlayerData the
        // level -1 replaces the 200. In the other cases both entries stand side by side.
        var saved = new Dictionary<string, string> { ["GameData_PlayerData"] = """{"GuideLevel":200}""", [key] = value };
        folder.Write(Host.StoreFile, JsonConvert.SerializeObject(saved));
        using var host = new HeadlessHost(LumaretGame.Setup with { Seed = 3, DataFolder = folder.Path, Clock = new ReadingClock() });
        var hand = ClassicHand.Start(host);
        hand.SkipTutorial();
        for (int placed = 0; placed < 4; placed++) // until another tray has come
            Assert.True(hand.Play());
    }
}
