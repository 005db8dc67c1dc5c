using Lumaret.Generation;
using Lumaret.Platform;

namespace Lumaret.Features;

/// <summary>What the settings from outside say about stars and gift boxes. Nothing is switched on before they have been read.</summary>
public sealed class CollectionNV
{
    private readonly RemoteSettings<CollectionRewardBean> rewards = Settings<CollectionRewardBean>("collection_reward", static read => read.IsWhole);
    private readonly RemoteSettings<CollectionRuleAdj> adjustments = Settings<CollectionRuleAdj>("collection_rule_adj", static read => read.IsWhole);
    private readonly RemoteSettings<CollectionDistributeRuleBean> distribution = Settings<CollectionDistributeRuleBean>("collection_distribute_rule", static read => read.IsWhole);
    private readonly RemoteSettings<Condition> condition = new("collection_switch", static text =>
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
        var reader = ConfigDataManager.Instance;
        rewards.Refresh(reader.GetCollectRewardRule());
        adjustments.Refresh(reader.GetCollectRewardAdj());
        PointerSpeed = NVDataManager.Instance.GetCollectSpeed();
        distribution.Refresh(reader.GetCollectDistributionRule());
        condition.Refresh(reader.GetCollectSwitch());
    }

    /// <param name="isWhole">Whether no list is too short. Else the built-in text holds.</param>
    private static RemoteSettings<T> Settings<T>(string name, Func<T, bool> isWhole) where T : class => new(name, text =>
    {
        var read = RecordJson.ReadSome<T>(text);
        return isWhole(read) ? read : RecordJson.ReadSome<T>(ConfigTexts.Get(name));
    }, ConfigTexts.Get(name));
}
