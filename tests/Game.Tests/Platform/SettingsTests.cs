using System.Reflection;
using Lumaret.Platform;
using Newtonsoft.Json.Linq;

namespace Lumaret.Tests.Platform;

public class SettingsTests
{
    private static RemoteConfiguration Settings => Host.Current.Single<RemoteConfiguration>();

    [Theory]
    [InlineData("", true, 5, 0.5f, "x")]
    [InlineData("yes", false, 0, 0f, "yes")]
    [InlineData("TRUE", true, 0, 0f, "TRUE")]
    [InlineData("7", false, 7, 7f, "7")]
    [InlineData("0.25", false, 0, 0.25f, "0.25")]
    public void A_key_that_is_unset_gives_the_default_and_an_unreadable_one_nothing(string value, bool asBool, int asInt, float asFloat, string asText)
    {
        using var host = TestHost.Create();
        Settings.Set("key", value);
        Assert.Equal(asBool, PlatformBridge.getConfigBoolean("key", true));
        Assert.Equal(asInt, PlatformBridge.getConfigInt("key", 5));
        Assert.Equal(asFloat, PlatformBridge.getConfigFloat("key", 0.5f));
        Assert.Equal(asText, PlatformBridge.getConfigString("key", "x"));
    }

    [Fact]
    public void A_member_that_a_variation_leaves_out_differs_from_no_variation()
    {
        using var host = TestHost.Create();
        var (nv, data) = (NVDataManager.Instance, ConfigDataManager.Instance);
        (int, int, int, float, int, int) Read() =>
            (nv.GetInterstitialBeginRound(), nv.GetJourneyInterstitialBeginRound(), nv.GetColorUIStyleId(), nv.GetCollectSpeed(), data.GetEndlessScore(), data.GetProtectionScore());

        Assert.Equal((1, 5, 1002, 0.7f, 100000000, 720), Read());
        Assert.Equal([1, 2, 1, 3], nv.GetRewardMultiple());
        foreach (var (topic, variation) in new[]
        {
            (NavrelTopic.InterstitialStrategy, "interstitial_begin"), (NavrelTopic.ColorUIStyle, "colorui_style_id"), (NavrelTopic.BlockBooster, "collection_rv_rule"),
            (NavrelTopic.PROTECTION_STRATEGY_TOPIC_ID, "endless_mode"), (NavrelTopic.PROTECTION_STRATEGY_TOPIC_ID, "novice_protection"),
        })
            Settings.Set(topic, variation, "{}");
        Assert.Equal((0, 99999, 0, 1f, 3000, 1), Read());
        Assert.Equal([2, 3, 4, 5], nv.GetRewardMultiple());
        Assert.Equal(("all", 2), (nv.GetCollectionMultiplyType(), nv.GetBoosterMultiplyCount()));
    }

    [Fact]
    public void An_unreadable_variation_gives_its_readers_their_fallbacks()
    {
        using var host = TestHost.Create();
        Settings.Set(NavrelTopic.BlockBooster, "block_booster", "no JSON");
        Settings.Set(NavrelTopic.PROTECTION_STRATEGY_TOPIC_ID, "protection_case_id", "[]");
        Settings.Set(NavrelTopic.ColorUIStyle, "colorui_style_id", """{"colorui_style_id": "blue"}""");
        Assert.False(ConfigDataManager.Instance.GetBoosterSwitch());
        Assert.Equal(0, NVDataManager.Instance.GetColorUIStyleId());
        Assert.Equal((0, 1), (ConfigDataManager.Instance.GetBoosterDailyRVCount(), ConfigDataManager.Instance.GetProtectionCaseId()));
    }

    [Fact]
    public void The_players_file_holds_over_the_shipped_one_and_a_bad_one_changes_nothing()
    {
        using var host = TestHost.Create();
        using var folder = new TemporaryFolder();
        var chance = new Parameter(NavrelTopic.WeaponExperiment, "weapon_experiment", "{}");
        Assert.Equal(0, chance.Float("probability", 1));
        Settings.ReadFile(folder.Write("remote.json", """{"experiments": {"WeaponExperiment": {"weapon_experiment": {"probability": 0.25}}}}"""));
        Assert.Equal(0.25f, chance.Float("probability", 1));
        Settings.ReadFile(folder.Write("remote.json", """{"keys": [1, "x"]}"""));
        Assert.Equal(0.25f, chance.Float("probability", 1));
    }

    [Fact]
    public void A_declared_setting_changes_between_rounds_only_and_in_its_own_game()
    {
        var setting = new Setting<string[]>(new("topic", "words", """["built in"]"""), RecordJson.ReadSome<string[]>);
        using var host = TestHost.Create();
        Assert.Equal(["built in"], setting.Value);
        foreach (var (text, expected) in new[] { ("""["new"]""", "new"), ("no JSON", "new"), ("", "built in") })
        {
            string[] before = setting.Value;
            Settings.Set("topic", "words", text);
            Assert.Same(before, setting.Value);
            host.Single<SettingRefresh>().ReadForNextRound();
            Assert.Equal([expected], setting.Value);
        }
        using var other = TestHost.Create();
        Settings.Set("topic", "words", "no JSON");
        Assert.Equal(["built in"], setting.Value);
    }

    [Fact]
    public void Every_reader_has_a_readable_default()
    {
        using var host = TestHost.Create();
        foreach (object reader in new object[] { NVDataManager.Instance, ConfigDataManager.Instance, EarlierSettings.Instance })
            foreach (var method in reader.GetType().GetMethods(BindingFlags.Public | BindingFlags.Instance | BindingFlags.DeclaredOnly).Where(m => m.GetParameters().Length == 0 && m.ReturnType != typeof(void)))
                if (method.Invoke(reader, null) is string text && text.StartsWith('{'))
                    JToken.Parse(text);
    }
}
