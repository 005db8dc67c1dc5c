using Lumaret.Generation;
using Lumaret.Platform;

namespace Lumaret.Features;

/// <summary>What the settings from outside say about stars and gift boxes. Nothing is switched on before they have been read.</summary>
public sealed class CollectionNV
{
    /// <summary>How the dial of a gift box turns, and what it brings.</summary>
    public static readonly Parameter Dial = new(NavrelTopic.BlockBooster, "collection_rv_rule",
        """{"PointerSpeed": 0.7, "reward_multiple": [1, 2, 1, 3], "reward_rotate_free_num": [1, 0, 1, 0, 1, 0, 0, 1]}""");

    private static readonly Parameter
        Rewards = new(NavrelTopic.BlockBooster, "collection_reward"),
        Adjustments = new(NavrelTopic.BlockBooster, "collection_rule_adj"),
        Distribution = new(NavrelTopic.BlockBooster, "collection_distribute_rule"),
        Switch = new(NavrelTopic.BlockBooster, "collection_switch",
            """{"CollectionSwitch": 0, "UnlockCondition": {"HisBestScore": [0, -1]}}""");

    // No Setting<T>: the rules that are made of them begin anew whenever they have been read.
    private readonly RemoteSettings<CollectionRewardBean> rewards = From<CollectionRewardBean>(Rewards, static read => read.IsWhole);
    private readonly RemoteSettings<CollectionRuleAdj> adjustments = From<CollectionRuleAdj>(Adjustments, static read => read.IsWhole);
    private readonly RemoteSettings<CollectionDistributeRuleBean> distribution =
        From<CollectionDistributeRuleBean>(Distribution, static read => read.IsWhole);
    private readonly RemoteSettings<Condition> condition = new(Switch.Variation, static text =>
    {
        var read = RecordJson.ReadSome<CollectionSwitchBean>(text);
        return new(read.CollectionSwitch, DramaComparatorFactory.CreateMultiComparator(0, read.UnlockConditions));
    }, "{}");

    private sealed record Condition(bool IsOn, MultiComparator Unlock);

    public bool CollectionSwitch => condition.Value.IsOn;

    /// <summary>Tells in which rounds there are stars.</summary>
    public MultiComparator UnlockCondition => condition.Value.Unlock;

    public CollectionRewardBean CollectionRewardBean => rewards.Value;

    public CollectionRuleAdj CollectionRuleAdj => adjustments.Value;

    public CollectionDistributeRuleBean CollectionDistributeRuleBean => distribution.Value;

    /// <summary>How slowly the pointer of the dial moves.</summary>
    public float PointerSpeed { get; private set; } = 1;

    public void Init()
    {
        rewards.Refresh(Rewards.Text);
        adjustments.Refresh(Adjustments.Text);
        distribution.Refresh(Distribution.Text);
        condition.Refresh(Switch.Text);
        PointerSpeed = Dial.Float("PointerSpeed", 1);
    }

    /// <param name="isWhole">Whether no list is too short. Else the built-in text holds.</param>
    private static RemoteSettings<T> From<T>(Parameter source, Func<T, bool> isWhole) where T : class => new(source.Variation, text =>
    {
        var read = RecordJson.ReadSome<T>(text);
        return isWhole(read) ? read : RecordJson.ReadSome<T>(source.Default);
    }, source.Default);
}
