/*
 * Checks how remotely configured settings steer journey levels: when an interstitial ad is due,
 * and whether a dealt tray carries stars. The tests create a host, put a setting as text into its
 * RemoteConfiguration, build a JGameData at a chosen level and only then call Init or OnEnterGame,
 * so the text is in place before the game logic starts. The gift box test sets no text and follows
 * stars from the tray to the collection count. Ad pacing and that count are reached through
 * Instance singletons, while JourneyStars is made anew and driven through IRoundCompanion.
 */
using Lumaret.Core;
using Lumaret.Features;
using Lumaret.Journey;
using Lumaret.Platform;

namespace Lumaret.Tests.Journey;

public sealed class PacingTests
{
    /// <summary>
    /// Two covers 0 to 10 passed levels and Three 12 to 999, which leaves 11 to neither. Three has
    /// no cooldown_time, and the cool-down then comes out as 0.
    /// </summary>
    private const string Two = """{"journey_pass_level": [0, 10], "inter_round": 2, "cooldown_time": 30}""",
        Three = """{"journey_pass_level": [12, 999], "inter_round": 3}""";

    /// <summary>A letter for each end of a level: whether an ad is due.</summary>
    [Theory]
    [InlineData(4, $"[{Two}, {Three}]", "-----", 30)]
    [InlineData(5, $"[{Two}, {Three}]", "x-x-x", 30)]
    [InlineData(12, $"[{Two}, {Three}]", "x--x-", 0)]
    [InlineData(11, $"[{Three}, {Two}]", "x-x-x", 30)] // nobody knows of 11, so the last one counts
    [InlineData(50, "[]", "-----", 0)]
    public void Ads_come_at_every_so_many_levels(int wins, string rows, string expected, float coolDown)
    {
        using var host = TestHost.Create();
        host.Single<RemoteConfiguration>().Set(NavrelTopic.InterstitialStrategy, "interstitial_cooldown", $$"""{"interstitial_cooldown_journey": {{rows}}}""");
        var data = new JGameData();
        data.JPlayerData.JourneyLevelTotalPass = wins;
        var pacing = JourneyInterstitialStrategyManager.Instance;
        pacing.Init(data);
        Assert.Equal(coolDown, pacing.GetCoolDownTime());
        // Asking changes the state: the five calls stand for five level ends in a row. With
        // inter_round 2 they give x-x-x and with 3 x--x-, the first ad being due at once. At 4
        // wins no ad comes, though the row applies and its cool-down of 30 is reported.
        Assert.Equal(expected, string.Concat(Enumerable.Range(0, 5).Select(_ => pacing.IsNeedShowInterstitial() ? 'x' : '-')));
    }

    [Theory]
    [InlineData("", true)]
    [InlineData("""{"interstitial_begin_round": 1}""", false)] // speaks of classic rounds alone
    public void Ads_begin_with_the_fifth_level_or_never(string begin, bool expected)
    {
        using var host = TestHost.Create();
        host.Single<RemoteConfiguration>().Set(NavrelTopic.InterstitialStrategy, "interstitial_begin", begin);
        var data = new JGameData();
        data.JPlayerData.JourneyLevelTotalPass = 5;
        JourneyInterstitialStrategyManager.Instance.Init(data);
        Assert.Equal(expected, JourneyInterstitialStrategyManager.Instance.IsNeedShowInterstitial());
    }

    /// <summary>The player is at level 3. "Stars" and "None" stand for what a rule brings with the first tray.</summary>
    [Theory]
    [InlineData("""{"When": {"level_count": [0, 2]}, None}, {"When": {"level_count": [3, -1]}, Stars}, {"When": {}, None}""", true)]
    [InlineData("""{"When": {"level_count": [4, -1]}, Stars}""", false)]
    [InlineData("""{"When": {"level_count": [0, 9], "round_count": {"from": 1}}, Stars}""", true)] // which only the classic game knows
    [InlineData("""{"When": {"level_count": "all"}, None}, 7, {"When": {}, Stars}""", true)]
    [InlineData("""{"When": {}, Stars}, {None}""", true)]
    [InlineData("""{None}, {"When": {}, Stars}""", false)] // nothing before has brought any
    public void The_first_rule_that_fits_brings_the_stars(string rules, bool expected)
    {
        // Replace heeds case, so the key distribute_stars is not taken for the word "Stars". In
        // the ranges, -1 as upper end means no end: level 3 fits [3, -1] but not [4, -1].
        rules = rules.Replace("Stars", """ "step_length": 1, "distribute_stars": [1]""").Replace("None", """ "step_length": 1, "distribute_stars": [0]""");
        Assert.Equal(expected, HasStars($$"""{"journey_collection_distribute_rule": [{{rules}}]}"""));
    }

    [Theory]
    [InlineData("", true)]
    [InlineData("""{"collection_distribute_rule": []}""", false)] // speaks of classic rounds alone
    [InlineData("no JSON", false)]
    public void Levels_have_stars_unless_the_settings_leave_them_out(string text, bool expected) => Assert.Equal(expected, HasStars(text));

    /// <summary>Whether the first tray of level 3 brings one.</summary>
    private static bool HasStars(string text)
    {
        using var host = TestHost.Create();
        host.Single<RemoteConfiguration>().Set(NavrelTopic.BlockBooster, "collection_distribute_rule", text);
        var data = new JGameData();
        data.JLevelData.CurLevel = 3;
        IRoundCompanion stars = new JourneyStars(data);
        stars.OnEnterGame();
        var group = BlockGroupData.Create(0, 9, -1, -1, 0);
        // The star is looked for in the same group that is handed over here, so the dealing has to
        // change its blocks in place.
        stars.OnTrayDealt([group]);
        return group.Blocks.Exists(static block => block.BlockId == BlockIds.Star);
    }

    [Fact]
    public void Stars_of_levels_fill_the_gift_box()
    {
        using var host = TestHost.Create();
        var data = new JGameData();
        GameEntry.GameMode = GameMode.Journey;
        CollectionManager.Instance.CollectionData.CollectSwitch = true;
        IRoundCompanion stars = new JourneyStars(data);
        stars.OnEnterGame();
        BlockGroupData[] tray = [.. Enumerable.Range(0, 3).Select(static slot => BlockGroupData.Create(slot, 9, -1, -1, slot))];
        stars.OnTrayDealt(tray);
        // The default rule, with no setting given, puts one star into the whole tray, not one into
        // each of its three groups.
        Assert.Single(tray.SelectMany(static group => group.Blocks), static block => block.BlockId == BlockIds.Star);

        data.GetChessBoard()[0, 0] = data.GetChessBoard()[5, 0] = BlockIds.Star;
        stars.BeforeClearLines([0, 100]);
        Assert.Equal(3, CollectionManager.Instance.CollectionData.CollectedCount); // one lies on both lines
    }
}
