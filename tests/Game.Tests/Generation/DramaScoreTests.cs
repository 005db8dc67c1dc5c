/*
 * Pins down how DramaScoreManager turns a best score into the target of a round under each of its
 * five rules. A test puts a rule text into the remote configuration with Set, then calls Init, and
 * asks GetScore with the state of a round. Begin does the first two steps for the built-in text
 * with another rule selected. The manager keeps what it learned at its last refresh, so the order
 * of the calls within a test matters.
 */
using Lumaret.Generation;
using Lumaret.Platform;

namespace Lumaret.Tests.Generation;

/// <summary>How far the target of a round follows the player's best score.</summary>
public sealed class DramaScoreTests : IDisposable
{
    /// <summary>
    /// The host is given this same clock, so advancing it moves the time that the fourth rule
    /// measures.
    /// </summary>
    private readonly ManualClock clock = new(new DateTimeOffset(2030, 5, 1, 12, 0, 0, TimeSpan.Zero));
    private readonly HeadlessHost host;

    public DramaScoreTests() => host = new HeadlessHost(new HostSetup { Clock = clock, Seed = 1 });

    public void Dispose() => host.Dispose();

    [Theory]
    [InlineData(500, 999)]
    [InlineData(1500, 1500)]
    public void By_default_the_best_score_is_the_target(int best, int target) => Assert.Equal(target, Begin(1, best).GetScore(new(best)));

    /// <summary>
    /// Init sees a best of 1000, so the cap is 1000 * 1.5 = 1500: 2000 is cut to it and 1400
    /// passes. One change today exceeds the scoreChangeMax of 0 and keeps the earlier target,
    /// unless that is -1. 900 is lifted to the least target, 999.
    /// </summary>
    [Theory]
    [InlineData(2000, 0, 1800, 1500)] // 1.5 times the 1000 of the last refresh
    [InlineData(1400, 1, 1300, 1300)] // changed today, the target stays
    [InlineData(1400, 1, -1, 1400)]   // there is none that could stay
    [InlineData(1400, 0, 1300, 1400)]
    [InlineData(900, 0, 1300, 999)]
    public void The_second_rule_limits_the_rise(int best, int changesToday, int targetBefore, int target)
    {
        Set("""{"selectRuleId": 2, "rule2": {"newbieProtectionScore": 999, "scoreChangeMax": 0, "scoreIncreaseMaxRate": 1.5, "refreshDayRules": [{"refreshCount": 1, "daysInterval": 0}]}}""");
        var scores = Init(new(1000));
        Assert.Equal(target, scores.GetScore(new(best, DramaScore: targetBefore, TodayBestScoreChangeCount: changesToday)));
    }

    [Fact]
    public void The_third_rule_grows_with_the_rounds_and_varies()
    {
        Set("""{"selectRuleId": 3, "rule3": {"newbieProtectionScore": 1000, "maxScoreIncreaseOnce": 100, "RandomRange": {"percentage": 0.15, "max": 100}, "growthRules": [{"scoreIncreaseCount": 0, "stagesInterval": 5, "percentageIncrease": 0.2}]}}""");
        var scores = Init(new(5000, RoundCount: 10));
        // Four rounds after Init the interval of five is not yet full, so the target has not grown
        // from 1000 and only the random part can lift it.
        Assert.InRange(scores.GetScore(new(5000, RoundCount: 14)), 1000, 1100);
        // In round 15 the growth is due: 20 % of 1000 would be 200, but a single step is limited
        // to 100.
        int[] grown = [.. Enumerable.Range(0, 100).Select(_ => scores.GetScore(new(5000, RoundCount: 15)))];
        Assert.All(grown, target => Assert.InRange(target, 1000, 1200)); // 1100, up by no more than 100, down by 15 % but not below the least
        Assert.True(grown.Distinct().Count() > 10);
    }

    [Fact]
    public void The_fourth_rule_takes_the_best_anew_when_its_time_has_come()
    {
        var scores = Begin(4, 1000); // the first start is always a refresh
        Assert.Equal(1500, scores.GetScore(new(1800)));
        // With the refresh made at the start these are four, the last ones that need no waiting.
        for (int refresh = 0; refresh < 3; refresh++)
            scores.AfterRoundOver(new(2000));
        Assert.Equal(2000, scores.GetScore(new(2000)));

        clock.Advance(TimeSpan.FromHours(23)); // from the fifth refresh on it takes a day
        scores.AfterRoundOver(new(9000));
        // The 23 hours were too short for a refresh, so the 9000 is still held down. In the next
        // line a second change of the best score keeps the target given with it.
        Assert.Equal(5000, scores.GetScore(new(9000, BestScoreChangeCount: 1)));
        Assert.Equal(3333, scores.GetScore(new(9000, DramaScore: 3333, BestScoreChangeCount: 2)));
        clock.Advance(TimeSpan.FromHours(2));
        scores.AfterRoundOver(new(9000));
        Assert.Equal(9000, scores.GetScore(new(9000)));
    }

    [Fact]
    public void The_fifth_rule_goes_by_stages_without_chance_at_first()
    {
        Set("""
            {"selectRuleId": 5, "rule5": {"newbieProtectionScore": 1000, "noRandomRounds": 5, "growthRules": [{
                "scoreIncreaseCount": [0, -1], "refreshInterval": {"activeDay": -1, "hour": -1, "coldStart": -1, "round": 3},
                "percentageIncrease": 0.2, "maxScoreIncreaseOnce": 150, "RandomRange": {"percentage": 0.2, "max": 200}}]}}
            """);
        var scores = Init(new(1));
        // Round 3 completes the first stage: 20 % of 1000 is 200, cut to 150. Rounds 2 to 4 lie
        // within noRandomRounds, so exact numbers can be expected.
        Assert.Equal([1000, 1150, 1150], new[] { 2, 3, 4 }.Select(round => scores.GetScore(new(1, RoundCount: round))));
    }

    [Theory]
    [InlineData(5)] // its default is written in another rule's form
    [InlineData(4, """{"selectRuleId": 4, "rule4": {"newbieProtectionScore": 999, "refreshDayRules": []}}""")]
    [InlineData(4, """{"selectRuleId": 4}""")]
    public void Without_a_usable_rule_the_best_score_is_the_target(int rule, string? text = null)
    {
        if (text != null)
            Set(text);
        // Begin writes a configuration text of its own and would overwrite the one set above,
        // hence Init alone in that case.
        Assert.Equal(2000, (text == null ? Begin(rule, 2000) : Init(new(2000))).GetScore(new(2000)));
    }

    [Fact]
    public void A_target_is_never_below_1() => Assert.Equal(1, DramaScoreManager.Instance.GetScore(new(0)));

    private static DramaScoreManager Begin(int rule, int best)
    {
        // The search text must match the built-in table to the blank. If it does not, Replace
        // changes nothing and the test silently runs with the table's own rule.
        Set(ConfigTexts.Get("drama_score").Replace("\"selectRuleId\": 1", $"\"selectRuleId\": {rule}"));
        return Init(new(best));
    }

    private static DramaScoreManager Init(DramaScoreData data)
    {
        DramaScoreManager.Instance.Init(data);
        return DramaScoreManager.Instance;
    }

    private static void Set(string text) => Host.Current.Single<RemoteConfiguration>().Set(NavrelTopic.PROTECTION_STRATEGY_TOPIC_ID, "drama_score", text);
}
