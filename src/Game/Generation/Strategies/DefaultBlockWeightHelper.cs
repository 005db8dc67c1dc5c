using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Lumaret.Generation.Strategies;

/// <summary>Reads the table of pools and finds the one in use. A game derives from it to give its special rules a meaning.</summary>
public class DefaultBlockWeightHelper(GameStrategyEntry entry)
{
    private const string Pool = "weight_cfg";

    /// <exception cref="JsonException">The text does not have the shape of a table of pools.</exception>
    public virtual BlockWeightConfig ParseConfig(string config, string specialConfig)
    {
        var pools = JObject.Parse(config)["block_weight"] as JArray ?? throw new JsonException("The list \"block_weight\" is missing.");
        return new([.. pools.Children<JObject>().Select(ParsePool)], specialConfig == "" ? [] : ParseSpecialRules(JObject.Parse(specialConfig)));
    }

    public virtual IReadOnlyList<BlockWeight>? GetBlocksWeight(BlockWeightConfig config)
    {
        foreach (var rule in config.SpecialBlockWeightRules)
        {
            if (!entry.ComparatorComponent.IsMatch(rule.Conditions))
                continue;
            foreach (var action in rule.SpecialRuleActions)
            {
                if (DoSpecialAction(action) is { } special)
                    return special;
            }
        }
        foreach (var pool in config.BlockWeightList)
        {
            if (pool.Config != null && entry.ComparatorComponent.IsMatch(pool.Condition))
                return pool.Config;
        }
        return null;
    }

    /// <returns>The pool that the action makes, or null when it leaves the choice to the next.</returns>
    protected virtual IReadOnlyList<BlockWeight>? DoSpecialAction(SpecialRuleAction action) => null;

    /// <summary>One shape by weight. When all weights are 0 it is the first.</summary>
    public static int GetBlockId(IReadOnlyList<BlockWeight> pool)
    {
        float sum = 0;
        foreach (var block in pool)
            sum += block.Weight;
        float left = DefaultRandomHelper.Range(0f, sum);
        foreach (var block in pool)
        {
            left -= block.Weight;
            if (left <= 0)
                return block.BlockId;
        }
        return pool.Count == 0 ? StrategyUtility.DefaultBlockId : pool[^1].BlockId; // rounding left a rest
    }

    private BlockWeightConditions ParsePool(JObject pool)
    {
        var condition = pool.Properties().LastOrDefault(p => p.Name != Pool);
        return new(
            condition == null ? null : entry.ComparatorComponent.CreateCondition(condition.Name, condition.Value.ToString(Formatting.None)),
            pool[Pool]?.ToObject<float[][]>()?.Select(ParseWeight).ToArray());
    }

    private static BlockWeight ParseWeight(float[] pair) =>
        pair.Length >= 2 ? new((int)pair[0], pair[1]) : throw new JsonException("A shape in a pool has no weight.");

    // Each rule's list alternates between conditions and what to do when they hold.
    private List<SpecialRule> ParseSpecialRules(JObject rules) =>
        [.. from rule in rules.PropertyValues()
            from pair in rule.Children<JObject>().Chunk(2)
            where pair.Length == 2
            select new SpecialRule(
                entry.ComparatorComponent.CreateMultiCondition(pair[0]),
                [.. pair[1].Properties().Select(p => new SpecialRuleAction(p.Name, p.Value.ToString(Formatting.None)))])];
}
