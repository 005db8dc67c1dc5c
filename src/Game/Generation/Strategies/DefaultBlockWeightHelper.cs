namespace Lumaret.Generation;

/// <summary>Reads the table of pools and finds the one in use. A game derives from it to give its special rules a meaning.</summary>
public class DefaultBlockWeightHelper(GameStrategyEntry entry)
{
    private const string Pool = "weight_cfg";

    /// <summary>Throws when a text does not have the shape of such a table.</summary>
    /// <param name="specialConfig">Rules that come before the pools; empty for none.</param>
    public virtual BlockWeightConfig ParseConfig(string config, string specialConfig)
    {
        BlockWeightConditions[] pools = [.. (JsonTree.Parse(config)["block_weight"] ?? throw new FormatException("The list of pools is missing.")).Values.Select(ParsePool)];
        if (!Array.Exists(pools, static pool => pool is { Condition: not null, Config.Count: > 0 }))
            throw new FormatException("No pool of block_weight has both a condition and shapes."); // the game would offer single cells for ever
        return new(pools, specialConfig == "" ? [] : [.. JsonTree.Parse(specialConfig).Values.SelectMany(ParseSpecialRules)]);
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
        float drawn = DefaultRandomHelper.Range(0f, sum), passed = 0;
        int last = StrategyUtility.DefaultBlockId;
        foreach (var block in pool)
        {
            passed += block.Weight;
            if (passed >= drawn)
                return block.BlockId;
            if (block.Weight > 0)
                last = block.BlockId;
        }
        return last; // rounding left a rest
    }

    /// <summary>A pool names its shapes and, by its last other member, when it is in use.</summary>
    private BlockWeightConditions ParsePool(JsonTree pool)
    {
        string? condition = pool.Keys.LastOrDefault(k => k != Pool);
        return new(
            condition == null || pool[condition] is not { } value ? null : entry.ComparatorComponent.CreateCondition(condition, value.ToJson()),
            pool[Pool]?.Values.Select(pair => new BlockWeight((int)LitJsonTool.GetFloatValue(pair[0]), LitJsonTool.GetFloatValue(pair[1]))).ToArray());
    }

    /// <summary>Each rule's list alternates between conditions and what to do when they hold.</summary>
    private IEnumerable<SpecialRule> ParseSpecialRules(JsonTree rule) =>
        from pair in rule.Values.Chunk(2)
        where pair.Length == 2
        select new SpecialRule(
            entry.ComparatorComponent.CreateMultiCondition(pair[0]),
            [.. pair[1].Keys.Zip(pair[1].Values, (name, value) => new SpecialRuleAction(name, value.ToJson()))]);
}
