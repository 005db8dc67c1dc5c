/*
 * Wires the parts of a GameStrategyEntry together from the built-in tables and checks each step
 * from round number to weapon name. The scheduler picks a plan and its target, the plan names a
 * module by the score, and the module yields a weapon; shape weights come from pools chosen by the
 * score. Each test changes the shared round data or initialises one component again with a small
 * table. The last two tests cover the JSON readers, which fall back when a type does not fit.
 */
using Lumaret.Generation;
using Lumaret.Platform;

namespace Lumaret.Tests.Generation.Strategies;

/// <summary>From the round's number over its plan to the weapon's name.</summary>
public sealed class StrategyTests : IDisposable
{
    private readonly HeadlessHost host = TestHost.Create();
    private readonly LumaretStrategyData data = new();
    private readonly GameStrategyEntry entry = new();

    public StrategyTests()
    {
        entry.ComparatorComponent.Init(new LumaretConditionHelper());
        // The data is handed over once and later changed through Round, so the comparator has to
        // keep this very object; a copy would miss the scores set by the tests.
        entry.ComparatorComponent.UpdateData(data);
        entry.BlockWeightComponent.Init(ConfigTexts.Get("block_weight"), "", new DefaultBlockWeightHelper(entry));
        entry.WeaponPickerComponent.Init(ConfigTexts.Get("module_list"), new DefaultWeaponPickerHelper(entry));
        entry.RoundPlanComponent.Init(ConfigTexts.Get("script_list"), new DefaultRoundPlanHelper(entry));
        InitScheduler();
    }

    private LumaretConditionData Round => data.LumaretConditionData;

    public void Dispose() => host.Dispose();

    [Fact]
    public void Rounds_go_through_the_rules_in_a_circle_and_on_after_a_restart()
    {
        Round.BestScore = 1000;
        var targets = new List<float>();
        for (Round.RoundCount = 1; Round.RoundCount <= 7; Round.RoundCount++)
        {
            targets.Add(entry.SchedulerComponent.GetRoundPlanSetting(data).Ts);
            // Starting the scheduler again must not change the answer for the same round. The
            // position in the circle therefore has to follow from RoundCount and not from a
            // counter inside the scheduler.
            InitScheduler();
            Assert.Equal(targets[^1], entry.SchedulerComponent.GetRoundPlanSetting(data).Ts);
        }
        // There are five rules in the circle: round 6 gets the 720 of round 1 again.
        Assert.Equal([720, 1100, 900, 1100, 800, 720, 1100], targets);
    }

    [Fact]
    public void Without_rules_the_random_weapon_serves()
    {
        entry.SchedulerComponent.Init("[]", new DefaultSchedulerHelper(entry));
        Assert.Equal("random", entry.GetStrategy(data));
    }

    /// <summary>
    /// An upper bound belongs to its part here, unlike in the scripts of the drama table: 0.4 * 720
    /// = 288 is still the first part and 289 the next. 1081 is just over one and a half times the
    /// target.
    /// </summary>
    [Theory]
    [InlineData(288, "easy_clear")] // 40 % of 720, which still belongs to the first part
    [InlineData(289, "hard_challenge")]
    [InlineData(1081, "hard_end")]
    public void The_plan_names_a_module_by_the_score(int score, string module)
    {
        Round.Score = score;
        Assert.EndsWith(module, entry.RoundPlanComponent.GetWeaponPickerName(entry.SchedulerComponent.GetRoundPlanSetting(data)));
    }

    [Fact]
    public void A_part_with_too_few_modules_is_left_out_and_a_special_condition_takes_the_first_module()
    {
        entry.RoundPlanComponent.Init("""[{"script_name": "p", "script_cfg": [{"module": ["a"], "ts_range": [50]}]}]""", new DefaultRoundPlanHelper(entry));
        var setting = new RoundPlanSetting { SelectPlanName = "p", Ts = 100 };
        // One module is too few for a plan with a bound in it, so the name comes back empty. Once
        // a special condition is set, the number of modules no longer matters.
        Assert.Equal("", entry.RoundPlanComponent.GetWeaponPickerName(setting));
        setting.SpecialPlaneCondition = entry.ComparatorComponent.CreateCondition("score_range", "[0]");
        Assert.Equal("a", entry.RoundPlanComponent.GetWeaponPickerName(setting));
    }

    [Fact]
    public void A_weapon_with_a_limit_serves_once_more_than_that()
    {
        const string modules = """
            [{"module_name": "m", "module_cfg": [{}, ["", [{"never": {"weight": 1}}]],
                                                 {"score_range": [0, -1]}, ["", [{"big": {"weight": 5, "max_use_count": 1}}]]]}]
            """;
        entry.WeaponPickerComponent.Init(modules, new DefaultWeaponPickerHelper(entry));
        // The configuration alternates condition and weapons. The empty condition does not apply,
        // so "never" is passed over. "big" has a limit of 1 and still serves after one use; only
        // after two does the random weapon step in.
        Assert.Equal(["big", "big", "random"], Enumerable.Range(0, 3).Select(_ => entry.WeaponPickerComponent.GetWeaponName("m")));
    }

    /// <summary>
    /// 300 still belongs to the first pool and 301 to the next. The single cell is shape 1 and
    /// stands first in each of these pools.
    /// </summary>
    [Theory]
    [InlineData(300, 30)]
    [InlineData(301, 15)]
    [InlineData(9000, 6)]
    public void Shapes_come_from_the_scores_pool(int score, float weightOfTheSingleCell)
    {
        Round.Score = score;
        Assert.Equal(new BlockWeight(1, weightOfTheSingleCell), entry.GetBlockWeights()[0]);
    }

    [Fact]
    public void A_pool_without_shapes_is_skipped_and_without_any_pool_there_is_the_single_cell()
    {
        // At score 0 both pools fit, but the first has no weights, so the second is used. At score
        // 6 only the first fits, which leaves shape 1 with weight 1.
        const string pools = """{"block_weight": [{"score_range": [0, 9]}, {"score_range": [0, 5], "weight_cfg": [[7, 2.5]]}]}""";
        entry.BlockWeightComponent.Init(pools, "", new DefaultBlockWeightHelper(entry));
        Assert.Equal([new BlockWeight(7, 2.5f)], entry.GetBlockWeights());
        Round.Score = 6;
        Assert.Equal([new BlockWeight(1, 1)], entry.GetBlockWeights());
    }

    /// <summary>
    /// Nothing is converted to an integer: 5.0 gives the default, as does 5000000000, which exceeds
    /// the range of int. Both are fine as floats. A number in quotes counts as text and gives the
    /// default for either type.
    /// </summary>
    [Theory]
    [InlineData("""{"a": 5}""", 5, 5f)]
    [InlineData("""{"a": 5.0}""", 7, 5f)]
    [InlineData("""{"a": 5000000000}""", 7, 5e9f)]
    [InlineData("""{"a": "5"}""", 7, 7f)]
    [InlineData("""{"b": 5}""", 7, 7f)]
    public void A_member_of_another_type_reads_as_the_default(string json, int asInt, float asFloat)
    {
        var tree = JsonTree.Parse(json);
        Assert.Equal(asInt, DefaultJsonHelper.GetIntValue(tree, "a", 7));
        Assert.Equal(asFloat, DefaultJsonHelper.GetFloatValue(tree, "a", 7));
    }

    [Fact]
    public void A_mixed_list_reads_as_the_default_of_integers_and_as_no_list_of_numbers()
    {
        var tree = JsonTree.Parse("""{"a": [1, "x"]}""");
        // One wrong entry has three different effects: the integer list is replaced by the
        // default, the float list becomes null in spite of its default, and the string list drops
        // the entry. Callers that read floats must therefore expect null.
        Assert.Equal([9], DefaultJsonHelper.GetIntListValue(tree, "a", [9]));
        Assert.Null(DefaultJsonHelper.GetFloatListValue(tree, "a", [9]));
        Assert.Equal(["x"], DefaultJsonHelper.GetStringListValue(tree, "a", null));
    }

    private void InitScheduler() => entry.SchedulerComponent.Init(ConfigTexts.Get("inter_lv_macro_strategy"), new DefaultSchedulerHelper(entry));
}
