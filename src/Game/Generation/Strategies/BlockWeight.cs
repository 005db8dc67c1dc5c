namespace Lumaret.Generation;

/// <summary>A shape and how likely it is, compared with the others of its pool.</summary>
public readonly record struct BlockWeight(int BlockId, float Weight);

/// <summary>A pool of shapes for as long as a condition holds.</summary>
public sealed record BlockWeightConditions(Condition? Condition, IReadOnlyList<BlockWeight>? Config);

/// <summary>What to try, in this order, when all conditions hold.</summary>
public sealed record SpecialRule(MultiCondition Conditions, IReadOnlyList<SpecialRuleAction> SpecialRuleActions);

/// <param name="ActionRule">The action's value as JSON. Only the game that knows the action can read it.</param>
public sealed record SpecialRuleAction(string ActionName, string ActionRule);

/// <summary>All pools, the first whose condition holds is in use; special rules come before them.</summary>
public sealed record BlockWeightConfig(IReadOnlyList<BlockWeightConditions> BlockWeightList, IReadOnlyList<SpecialRule> SpecialBlockWeightRules);
