namespace Lumaret.Generation;

/// <summary>Knows from which pool shapes are drawn at the moment.</summary>
public sealed class BlockWeightComponent
{
    private DefaultBlockWeightHelper? blockWeightHelper;
    private BlockWeightConfig blockWeightConfig = new([], []);

    public void Init(string config, string specialConfig, DefaultBlockWeightHelper helper)
    {
        blockWeightConfig = helper.ParseConfig(config, specialConfig);
        blockWeightHelper = helper;
    }

    /// <returns>Null when no pool is for this moment.</returns>
    public IReadOnlyList<BlockWeight>? GetBlockWeights() => blockWeightHelper?.GetBlocksWeight(blockWeightConfig);

    public List<int> GetBlockIds(IReadOnlyList<BlockWeight> pool, int count)
    {
        var ids = new List<int>(count);
        for (int i = 0; i < count; i++)
            ids.Add(DefaultBlockWeightHelper.GetBlockId(pool));
        return ids;
    }
}
