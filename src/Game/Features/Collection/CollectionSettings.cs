using Newtonsoft.Json;

namespace Lumaret.Features;

/// <summary>Gift boxes in their order: the stars that each needs, and its boosters.</summary>
public record RewardCycle
{
    [JsonProperty("ConditionsCycle")]
    public IReadOnlyList<int> NeedCount { get; init; } = [];

    [JsonProperty("RewardTypeCycle")]
    public IReadOnlyList<int> RewardType { get; init; } = [];

    [JsonProperty("RewardNumCycle")]
    public IReadOnlyList<int> RewardNum { get; init; } = [];

    /// <summary>Boxes without all three numbers do not count.</summary>
    [JsonIgnore]
    public int Length => Math.Min(NeedCount.Count, Math.Min(RewardType.Count, RewardNum.Count));

    public CollectRewardSetting this[int index] => new(NeedCount[index], RewardType[index], RewardNum[index]);
}

/// <summary>The cycle for some rounds.</summary>
public sealed record CollectionReward : RewardCycle
{
    [JsonProperty("When")]
    public IReadOnlyDictionary<string, List<float>> Whens { get; init; } = new Dictionary<string, List<float>>();
}

public sealed record CollectionRewardBean
{
    [JsonProperty("collectionReward")]
    public IReadOnlyList<CollectionReward> CollectionRewards { get; init; } = [];

    internal bool IsWhole => CollectionRewards.All(static rule => rule.Length > 0);
}

public sealed record CollectionRuleAdj
{
    /// <summary>The first boxes of a new player.</summary>
    [JsonProperty("CollectionRewardInitial")]
    public RewardCycle CollectionRewardInitials { get; init; } = new();

    /// <summary>How the boxes of one day need more and more stars: every so many boxes, by which share, how often at most.</summary>
    public IReadOnlyList<float> DailyConditionsNumAdj { get; init; } = [];

    /// <summary>How they bring more and more boosters.</summary>
    public IReadOnlyList<float> DailyCollectionNumAdj { get; init; } = [];

    internal bool IsWhole => DailyConditionsNumAdj.Count >= 3 && DailyCollectionNumAdj.Count >= 3;
}

/// <summary>How many stars come in some rounds.</summary>
public sealed record WhenFrequency
{
    [JsonProperty("When")]
    public IReadOnlyDictionary<string, List<float>> Whens { get; init; } = new Dictionary<string, List<float>>();

    /// <summary>So many trays, and the stars that they bring in all.</summary>
    public IReadOnlyList<int> FreqStepNum { get; init; } = [];
}

public sealed record CollectionDistributeRuleBean
{
    [JsonProperty("collection_distribute_rule")]
    public IReadOnlyList<WhenFrequency> WhenFrequencies { get; init; } = [];

    internal bool IsWhole => WhenFrequencies.All(static rule => rule.FreqStepNum.Count >= 2);
}

public sealed record CollectionSwitchBean
{
    public bool CollectionSwitch { get; init; }

    [JsonProperty("UnlockCondition")]
    public IReadOnlyDictionary<string, List<float>> UnlockConditions { get; init; } = new Dictionary<string, List<float>>();
}
