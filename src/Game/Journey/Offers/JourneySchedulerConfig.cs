using Lumaret.Generation;
using Newtonsoft.Json;

namespace Lumaret.Journey;

/// <summary>How hard the levels of a series are.</summary>
internal sealed record JourneySchedulerRule
{
    /// <summary>How many levels the series has that the rule is made for.</summary>
    [JsonProperty("journey_lv_number")]
    public int LevelCount { get; init; }

    /// <summary>A target for each level. The last one holds for all that follow.</summary>
    [JsonProperty("fuuu_target")]
    public IReadOnlyList<float> FuuuTargets { get; init; } = [];

    [JsonProperty("default_script")]
    public string PlanName { get; init; } = "";

    /// <summary>Levels with a plan of their own.</summary>
    [JsonProperty("lv_script_owr")]
    public IReadOnlyList<LevelPlan> LevelPlans { get; init; } = [];

    public sealed record LevelPlan
    {
        [JsonProperty("lv_id")]
        public IReadOnlyList<int> LevelIds { get; init; } = [];

        [JsonProperty("script_name")]
        public string PlanName { get; init; } = "";
    }
}

/// <summary>Other targets for some levels of some series.</summary>
internal sealed record JourneySchedulerRuleAdj
{
    [JsonProperty("lv_fuuu_owr")]
    public IReadOnlyList<LevelTargets> Series { get; init; } = [];

    public sealed record LevelTargets
    {
        [JsonProperty("journey_id")]
        public int JourneyId { get; init; }

        [JsonProperty("lv_id")]
        public IReadOnlyList<int> LevelIds { get; init; } = [];

        /// <summary>By level, not by place in the list above.</summary>
        [JsonProperty("fuuu")]
        public IReadOnlyList<int> FuuuTargets { get; init; } = [];
    }
}

/// <summary>What is added to the target at the first attempt, the second and so on. After the last it begins anew.</summary>
/// <param name="Levels">Levels with a cycle of their own. Without any entry here the other cycle does not count, either.</param>
internal sealed record JourneySingleLvStrategy(IReadOnlyList<float> Cycle, IReadOnlyList<JourneySingleLvRule> Levels);

internal sealed record JourneySingleLvRule(int LevelCount, IReadOnlyList<int> LevelIds, IReadOnlyList<float> Cycle);

/// <summary>What changes for players who have fared in a certain way.</summary>
/// <param name="Prob">How likely it is, from 0 to 1, that one of several targets is drawn.</param>
internal sealed record JourneySpecialSchedulerRule(
    Func<JourneyConditionData, bool> Condition, string Type, float Prob, IReadOnlyList<float> FuuuTargets, IReadOnlyList<int> Weights, string PlanName)
{
    /// <summary>Replaces the target.</summary>
    public const string Owr = "owr";

    /// <summary>Adds to the target with each revive.</summary>
    public const string Adj = "adj";
}

/// <summary>The plans for a range of targets, dealt by in turn.</summary>
internal sealed record JourneySchedulerScript
{
    private int next;

    /// <summary>The lower end is not in it, the upper one is.</summary>
    [JsonProperty("fuuu_range")]
    public IReadOnlyList<float> Range { get; init; } = [];

    [JsonProperty("script")]
    public IReadOnlyList<string> PlanNames { get; init; } = [];

    public string TakePlanName() => PlanNames[next++ % PlanNames.Count];
}

/// <summary>What the scheduler goes by. Entries that lack what they need are left out when a text is read.</summary>
internal sealed class JourneySchedulerConfig
{
    public IReadOnlyList<JourneySchedulerRule> Levels { get; private set; } = [];

    public IReadOnlyList<JourneySchedulerRuleAdj> LevelAdjustments { get; private set; } = [];

    public JourneySingleLvStrategy Attempts { get; private set; } = new([], []);

    public IReadOnlyList<JourneySpecialSchedulerRule> Players { get; private set; } = [];

    public IReadOnlyList<JourneySchedulerScript> PlansByTarget { get; private set; } = [];

    public void ReadLevels(string text) => Levels = ReadRecords<JourneySchedulerRule>(text, static rule => rule.FuuuTargets.Count > 0);

    public void ReadLevelAdjustments(string text) => LevelAdjustments = ReadRecords<JourneySchedulerRuleAdj>(text, static _ => true);

    public void ReadPlansByTarget(string text) =>
        PlansByTarget = ReadRecords<JourneySchedulerScript>(text, static entry => entry.Range.Count == 2 && entry.PlanNames.Count > 0);

    public void ReadAttempts(string text)
    {
        var tree = JsonTree.Parse(text) is { Kind: JsonKind.Object } known ? known : throw new FormatException("The text is no object.");
        Attempts = new(
            Floats(tree, "single_lv_fuuu_target_cycle"),
            [.. from pair in PairsOf(tree["special_lv_fuuu_target_adj"]?.Values ?? [])
                let cycle = pair.Rule.Count == 2 ? Floats(pair.Rule[1], "fuuu_target_cycle") : []
                select new JourneySingleLvRule(DefaultJsonHelper.GetIntValue(pair.When, "journey_lv_count", 0), Ints(pair.When, "lv_id"), cycle)]);
    }

    /// <summary>The first rule that fits is the one that counts, so those that replace the target come before those that add to it.</summary>
    public void ReadPlayers(string text) =>
        Players = [.. PairsIn(text).Select(static pair => ReadPlayerRule(pair.When, pair.Rule)).OfType<JourneySpecialSchedulerRule>()
            .OrderBy(static rule => rule.Type == JourneySpecialSchedulerRule.Adj)];

    /// <summary>Lists whose elements take turns: when, and what to do then.</summary>
    public static IEnumerable<(JsonTree When, JsonTree Rule)> PairsIn(string text) => text is "" or "{}" ? [] : PairsOf(JsonTree.ParseList(text));

    private static IEnumerable<(JsonTree When, JsonTree Rule)> PairsOf(IEnumerable<JsonTree> list) =>
        from pair in list.Chunk(2)
        where pair.Length == 2
        select (pair[0], pair[1]);

    private static JourneySpecialSchedulerRule? ReadPlayerRule(JsonTree when, JsonTree rule)
    {
        if (JourneySpecialStrategy.Create(when) is not { } condition || rule.Count != 3)
            return null;
        var (change, plan) = (rule[1], rule[2]);
        var targets = change["fuuu_target"] is { Kind: JsonKind.Int or JsonKind.Real } single ? [LitJsonTool.GetFloatValue(single)] : Floats(change, "fuuu_target");
        return targets.Count == 0 ? null : new(
            condition, rule[0].Text, DefaultJsonHelper.GetFloatValue(change, "prob", 0), targets, Ints(change, "weight"), DefaultJsonHelper.GetStringValue(plan, "script", ""));
    }

    private static List<T> ReadRecords<T>(string text, Predicate<T> isWhole) where T : class
    {
        var records = RecordJson.ReadSome<List<T?>>(text).OfType<T>().ToList();
        if (records.RemoveAll(record => !isWhole(record)) > 0)
            Logging.LogError($"Some entries of the journey's rules are not whole and are left out: {text}");
        return records;
    }

    private static List<float> Floats(JsonTree data, string key) => DefaultJsonHelper.GetFloatListValue(data, key, null) ?? [];

    private static List<int> Ints(JsonTree data, string key) => DefaultJsonHelper.GetIntListValue(data, key, null) ?? [];
}
