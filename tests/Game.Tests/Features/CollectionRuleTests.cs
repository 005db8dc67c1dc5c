/*
 * Checks the rules behind stars and gift boxes without a screen: how DistributionRule spreads
 * stars over trays, which box CollectRewardRule gives next, how settings are read, what the dial
 * shows and which levels bring hammers. The rules keep their progress in the host's saved data, so
 * a second object in the same test stands for a restart. The field round holds the scores that the
 * conditions are matched against, and tests change it to reach another rule.
 */
using Lumaret.Features;
using Lumaret.Generation;
using Lumaret.Platform;

namespace Lumaret.Tests.Features;

/// <summary>How many stars the trays bring, and what the gift boxes need and hold.</summary>
public sealed class CollectionRuleTests : IDisposable
{
    /// <summary>
    /// The host reads the same object, so a test lets a day pass by moving Now.
    /// </summary>
    private readonly ReadingClock clock = new();
    private readonly HeadlessHost host;
    private readonly BlockGeneratorData round = new() { HistoryBestScore = 1000, CurScore = 500 };

    public CollectionRuleTests() => host = new HeadlessHost(new HostSetup { Components = [typeof(Program).Assembly], Clock = clock });

    public void Dispose() => host.Dispose();

    /// <summary>
    /// The first number is the length of the window in trays, the second the stars in it. A tray
    /// brings the stars divided by the trays, rounded up, until none are left: 4 stars in 3 trays
    /// come as 2 2 0, and 5 in 2 as 3 2. A window of no trays behaves like one of a single tray.
    /// </summary>
    [Theory]
    [InlineData("5, 2", "1 1 0 0 0 1 1 0")]
    [InlineData("3, 4", "2 2 0 2 2 0 2 2")]
    [InlineData("2, 5", "3 2 3 2 3 2 3 2")]
    [InlineData("1, 1", "1 1 1 1 1 1 1 1")]
    [InlineData("1, 0", "0 0 0 0 0 0 0 0")]
    [InlineData("0, 1", "1 1 1 1 1 1 1 1")]
    public void A_window_of_trays_brings_its_stars_first(string frequency, string stars)
    {
        var rule = new DistributionRule();
        rule.Init(Distribution($$"""{"When": {}, "FreqStepNum": [{{frequency}}]}"""));
        Assert.Equal(stars, string.Join(' ', Enumerable.Range(0, 8).Select(_ => rule.GetCollectNeedShowCount(round))));
    }

    [Fact]
    public void A_window_outlives_the_game_but_not_its_rule()
    {
        // Both conditions include 2000, which the last part of the test needs. The -1 leaves the
        // second without an upper limit, so 3000 matches it.
        const string rules = """{"When": {"HisBestScore": [0, 2000]}, "FreqStepNum": [5, 2]}, {"When": {"HisBestScore": [2000, -1]}, "FreqStepNum": [5, 2]}""";
        var rule = new DistributionRule();
        rule.Init(Distribution(rules));
        // Three of five trays are dealt and both stars given. The new object therefore owes two
        // trays without a star before the next window starts with one.
        Deal(rule, 3, 2);

        var next = new DistributionRule();
        next.Init(Distribution(rules));
        next.OnGameStart(round);
        Deal(next, 2, 0);
        Deal(next, 1, 1);

        // One tray of the window has been dealt by now. Going on in it would bring just one more
        // star in four trays, so two stars show that a new window has begun.
        round.HistoryBestScore = 3000; // another rule with the same numbers
        Deal(next, 4, 2);
        next.Init(Distribution(rules));
        Deal(next, 4, 2);

        // Both rules match: entering the game looks at the last, a deal at the first.
        round.HistoryBestScore = 2000;
        next.OnGameStart(round);
        Deal(next, 1, 1);

        void Deal(DistributionRule from, int trays, int stars) =>
            Assert.Equal(stars, Enumerable.Range(0, trays).Sum(_ => from.GetCollectNeedShowCount(round)));
    }

    [Fact]
    public void New_players_get_easy_boxes_before_the_cycle_of_their_best_score()
    {
        var rule = new CollectRewardRule();
        // These are the game's own settings, so the expected numbers below have to change with
        // them.
        var rewards = Read<CollectionRewardBean>("collection_reward");
        rule.Init(rewards, Read<CollectionRuleAdj>("collection_rule_adj"));
        Assert.Equal([5, 10, 15, 20, 20, 25, 25, 25, 35, 20], Draw(10));
        round.HistoryBestScore = 5000;
        Assert.Equal([30, 30, 35], Draw(3));
        rule.Init(rewards, Read<CollectionRuleAdj>("collection_rule_adj"));
        Assert.Equal([30, 30], Draw(2));
        // No condition matches this score, and the answer is an empty setting instead of an
        // exception.
        round.HistoryBestScore = -1;
        Assert.Equal(default, rule.GetNextRewardSetting(round));

        int[] Draw(int boxes) => [.. Enumerable.Range(0, boxes).Select(_ => rule.GetNextRewardSetting(round).NeedCount)];
    }

    [Fact]
    public void Each_box_of_a_day_makes_the_next_greater_up_to_a_limit()
    {
        var rule = new CollectRewardRule();
        // The need grows by 0.1 in 5 boxes, at most 5 of them: 1000 x 0.1 / 5 = 20 for each box,
        // up to 1100. The reward grows by 0.1 in 3 boxes, at most 6: 30 x 0.1 / 3 = 1 for each, up
        // to 36.
        rule.Init(
            RecordJson.Read<CollectionRewardBean>("""{"collectionReward": [{"When": {}, "ConditionsCycle": [1000], "RewardTypeCycle": [4], "RewardNumCycle": [30]}]}""")!,
            RecordJson.Read<CollectionRuleAdj>("""{"DailyConditionsNumAdj": [5, 0.1, 5], "DailyCollectionNumAdj": [3, 0.1, 6]}""")!);
        Assert.Equal([1020, 1040, 1060, 1080, 1100, 1100, 1100], Fill(7).Select(static box => box.NeedCount));
        Assert.Equal(36, rule.GetNextRewardSetting(round).RewardNum);
        clock.Now += TimeSpan.FromHours(23);
        Assert.Equal(1100, Fill(1)[0].NeedCount);
        // The box filled an hour ago has not put off the end of the day. The count starts over,
        // and the first box of the new day asks for 1020 and holds 31.
        clock.Now += TimeSpan.FromHours(1);
        Assert.Equal([new(1020, 4, 31), new(1040, 4, 32)], Fill(2));

        CollectRewardSetting[] Fill(int boxes) => [.. Enumerable.Range(0, boxes).Select(_ =>
        {
            // Counts the box as filled. It has to come first, since the next setting grows with
            // the boxes counted so far.
            rule.GetReward();
            return rule.GetNextRewardSetting(round);
        })];
    }

    [Theory]
    [InlineData("collection_distribute_rule", """{"collection_distribute_rule": [{"When": {}, "FreqStepNum": [5]}]}""", "too short")]
    [InlineData("collection_distribute_rule", """{"collection_distribute_rule": [{"When": {}, "FreqStepNum": [7, 7]}""", "broken off")]
    [InlineData("collection_rule_adj", """{"DailyConditionsNumAdj": [5, 0.1], "DailyCollectionNumAdj": []}""", "too short")]
    [InlineData("collection_switch", "on", "no JSON")]
    public void Bad_settings_change_nothing(string variation, string text, string why)
    {
        var settings = new CollectionNV();
        settings.Init();
        var before = (settings.CollectionSwitch, settings.CollectionDistributeRuleBean.WhenFrequencies.Count, settings.CollectionRuleAdj.DailyConditionsNumAdj.Count);
        host.Single<RemoteConfiguration>().Set(NavrelTopic.BlockBooster, variation, text);
        settings.Init();
        // Compared by hand and not with Assert.Equal, so that a failure can say which kind of bad
        // text was let through.
        Assert.True(before == (settings.CollectionSwitch, settings.CollectionDistributeRuleBean.WhenFrequencies.Count, settings.CollectionRuleAdj.DailyConditionsNumAdj.Count), why);
    }

    [Theory]
    [InlineData(new[] { 1, 2, 1, 3 }, "1 2 1 3 1 2 1")]
    [InlineData(new[] { 5, 6 }, "1 2 1 3 1 2 1")]
    public void The_dial_is_the_same_from_both_ends(int[] multiples, string slots)
    {
        var dial = new CollectDial();
        dial.Set(multiples);
        // Looks at the middle of each of the seven slots, which come from four multiples mirrored
        // at the last. Two multiples are not accepted, and the dial keeps 1 2 1 3.
        Assert.Equal(slots, string.Join(' ', Enumerable.Range(0, 7).Select(slot => dial.MultipleAt((slot + 0.5f) / 7))));
        // The far end would fall into an eighth slot by plain multiplication and has to count as
        // the seventh.
        Assert.Equal(1, dial.MultipleAt(1));
    }

    [Theory]
    [InlineData(4, 20)]
    [InlineData(29, 40)]
    [InlineData(5, 0)]
    public void Some_levels_of_the_journey_bring_hammers(int level, int hammers)
    {
        var manager = new HammerCoinManager();
        manager.SetWaitBuildCollectionCount(7);
        Assert.Equal(hammers, manager.GetHammerCountWhenJourneyOver(level));
        var reloaded = new HammerCoinManager();
        reloaded.Init();
        // What a level brings replaces the 7 that were waiting, so 20 are saved and not 27. A
        // level without hammers leaves the 7 alone.
        Assert.Equal(hammers == 0 ? 7 : hammers, reloaded.GetWaitBuildCollectionCount());
    }

    private static CollectionDistributeRuleBean Distribution(string rules) =>
        RecordJson.Read<CollectionDistributeRuleBean>($$"""{"collection_distribute_rule": [{{rules}}]}""")!;

    private T Read<T>(string name) => RecordJson.Read<T>(host.Assets.Text($"config/{name}.json"))!;
}
