/*
 * Checks the two ways of matching conditions against a game's state. Strategies go through
 * ComparatorComponent, which makes conditions from JSON text and tests them against the data it
 * was given; rules go through DramaComparatorFactory, which takes lists of floats and tests a
 * BlockGeneratorData passed to IsMatch. Running the same ranges through both shows where they
 * differ.
 */
using Lumaret.Generation;

namespace Lumaret.Tests.Generation;

/// <summary>The conditions of strategies and those of rules are written alike and do not mean quite the same.</summary>
public sealed class ConditionTests : IDisposable
{
    private readonly HeadlessHost host = TestHost.Create();
    private readonly LumaretStrategyData data = new();
    private readonly ComparatorComponent comparators = new();

    /// <summary>
    /// Runs anew for each case, as xUnit makes a new instance every time. The tests change data
    /// afterwards, and the comparators must see those changes.
    /// </summary>
    public ConditionTests()
    {
        comparators.Init(new LumaretConditionHelper());
        comparators.UpdateData(data);
    }

    public void Dispose() => host.Dispose();

    /// <summary>
    /// One number must be met exactly, two are inclusive bounds, and -1 as the upper bound means no
    /// limit. Reversed bounds match nothing, and a third number is ignored.
    /// </summary>
    [Theory]
    [InlineData("[5]", 5, true, true)]
    [InlineData("[5]", 6, false, false)]
    [InlineData("[5, 7]", 5, true, true)]
    [InlineData("[5, 7]", 7, true, true)]
    [InlineData("[5, 7]", 8, false, false)]
    [InlineData("[5, -1]", 5000, true, true)]
    [InlineData("[7, 5]", 6, false, false)]
    [InlineData("[5, 7, 1]", 6, true, true)]
    [InlineData("[]", 0, false, true)] // "-1 to 0" in a rule, never in a strategy
    [InlineData("[]", 1, false, false)]
    public void A_list_of_numbers_is_a_range(string numbers, int roundCount, bool inStrategy, bool inRule)
    {
        data.LumaretConditionData.RoundCount = roundCount;
        Assert.Equal(inStrategy, comparators.IsMatch(comparators.CreateCondition("round_count", numbers)));
        var when = new Dictionary<string, List<float>> { ["round_count"] = RecordJson.Read<List<float>>(numbers)! };
        Assert.Equal(inRule, DramaComparatorFactory.CreateMultiComparator(0, when).IsMatch(new BlockGeneratorData { RoundCount = roundCount }));
    }

    /// <summary>
    /// The two are not interchangeable: a rule left empty applies to every round, while an empty
    /// strategy would never be used.
    /// </summary>
    [Fact]
    public void Without_conditions_a_rule_always_holds_and_a_strategy_never()
    {
        Assert.True(DramaComparatorFactory.CreateMultiComparator(0, new Dictionary<string, List<float>>()).IsMatch(new BlockGeneratorData()));
        Assert.False(comparators.IsMatch(comparators.CreateMultiCondition(new Dictionary<string, List<float>>())));
    }

    /// <summary>
    /// The score is 500 of 1000, a share of 0.5. A block count needs the block's number in its key:
    /// block12 finds the 2 stored for 12, and the key without a number fails even for an open
    /// range. Unknown keys fail with or without numbers.
    /// </summary>
    [Theory]
    [InlineData("ScoreRate", new[] { 0.5f }, true)]
    [InlineData("cur_score_pcnt_range", new[] { 0.5f, 1 }, true)]
    [InlineData("cur_score_pcnt_range", new[] { 0.5f }, false)] // a single number is not taken as a share
    [InlineData("cur_score_pcnt_range", new[] { 500f }, true)]
    [InlineData("Complexity", new[] { 0f, 10 }, true)] // an almost empty board lies below 0
    [InlineData("block12_used_num_range", new[] { 2f, -1 }, true)]
    [InlineData("block_used_num_range", new[] { 0f, -1 }, false)]
    [InlineData("ava_weapon", new[] { 77f }, true)]
    [InlineData("no_such_thing", new[] { 0f, -1 }, false)]
    [InlineData("no_such_thing", new float[0], false)]
    public void Rules_ask_for_numbers_of_the_round(string key, float[] numbers, bool matches)
    {
        var round = new BlockGeneratorData { CurScore = 500, HistoryBestScore = 1000, CurGenComplexity = -14.8f, BlocksCount = { [12] = 2 } };
        Assert.Equal(matches, DramaComparatorFactory.CreateMultiComparator(0, new Dictionary<string, List<float>> { [key] = [.. numbers] }).IsMatch(round));
    }

    /// <summary>
    /// A lower bound of 0 lets the complexity of -5 through, but -3 is taken literally and shuts it
    /// out. Read as a range, [93, 500] would hold 400; as a list it does not. A target may be a
    /// bare number or a quoted name.
    /// </summary>
    [Theory]
    [InlineData("board_complexity", "[0, 50]", true)]
    [InlineData("board_complexity", "[-3, 50]", false)]
    [InlineData("step_num_range", "[0, 3]", true)]
    [InlineData("weapon_id", "[93, 400]", true)]
    [InlineData("weapon_id", "[93, 500]", false)] // a list of allowed ids, no range
    [InlineData("contains_gray_block", "[0]", true)]
    [InlineData("target_streak", "9", true)]
    [InlineData("target_streak", "\"streak_best\"", true)]
    [InlineData("target_streak", "\"best_score\"", false)]
    public void Strategies_ask_for_the_classic_games_numbers(string key, string value, bool matches)
    {
        var classic = data.LumaretConditionData;
        (classic.CurComplexity, classic.StepNum, classic.CurWeaponId, classic.StreakBest) = (-5, 3, 400, 7);
        var condition = comparators.CreateCondition(key, value);
        condition!.SetMultiple(0.5f); // the goals of a streak are half of what is named
        Assert.Equal(matches, comparators.IsMatch(condition));
    }

    [Fact]
    public void A_name_means_what_it_means_in_the_game_whose_condition_it_is()
    {
        var condition = comparators.CreateCondition("target_streak", "\"streak_best\"");
        condition!.SetMultiple(1);
        // Set up after the condition was made, so a helper shared by all components would now be
        // the wrong one and the name would no longer be understood.
        new ComparatorComponent().Init(new DefaultConditionsHelper()); // another game's, which knows no such name
        data.LumaretConditionData.StreakBest = 7;
        Assert.True(comparators.IsMatch(condition));
    }

    /// <summary>
    /// The open range for round_count would hold by itself, so it is the unknown key that makes the
    /// whole fail; conditions are joined by "and", and a misspelt one is not skipped.
    /// </summary>
    [Fact]
    public void A_strategy_with_an_unknown_condition_is_never_chosen() =>
        Assert.False(comparators.IsMatch(comparators.CreateMultiCondition(JsonTree.Parse("""{"round_count": [0, -1], "no_such_thing": [0, -1]}"""))));
}
