using Lumaret.Generation;
using Lumaret.Generation.Weapons;

namespace Lumaret.Tests.Generation.Weapons;

/// <summary>A headless game with all weapons, a pool of shapes and a clock that tests can move.</summary>
internal sealed class Armoury : IDisposable
{
    private readonly HeadlessHost host;
    private readonly GameStrategyEntry entry = new();
    private readonly LumaretStrategyData data = new();

    /// <param name="pool">The shapes that chance draws from, all alike; without any they are 1 to 31.</param>
    public Armoury(int seed = 1, params int[] pool)
    {
        host = new HeadlessHost(new HostSetup { Seed = seed, Clock = Clock });
        SetPool(pool.Length > 0 ? pool : [.. Enumerable.Range(1, 31)]);
        entry.ComparatorComponent.Init(new LumaretConditionHelper());
        entry.WeaponComponent.RegisterAllWeapons();
    }

    public ReadingClock Clock { get; } = new();

    public WeaponInputData Input { get; } = new();

    public StrategyWeaponComponent Weapons => entry.WeaponComponent;

    public IReadOnlyList<BlockWeight> Pool => entry.GetBlockWeights();

    public void SetPool(params int[] ids) =>
        entry.BlockWeightComponent.Init("""{"block_weight": [{"ts_range": [0], "weight_cfg": [[1, 1]]}]}""", "", new OnePool(entry, [.. ids.Select(id => new BlockWeight(id, 1))]));

    /// <summary>Tells the weapons what the game would tell them of this board.</summary>
    public void SetBoard(int[,] board)
    {
        Input.BoardArr = board;
        Input.CurBoardOutEdge = WeaponHelper.GetOutEdgeNum(board);
        Input.InEdgeNum = WeaponHelper.GetInEdgeNum(board);
        SetComplexity(WeaponHelper.GetWeightValue(board));
    }

    public void SetComplexity(float complexity)
    {
        Input.CurComplexity = Input.CurGenComplexity = data.LumaretConditionData.CurComplexity = complexity;
        entry.ComparatorComponent.UpdateData(data);
    }

    public Offer Use(int weaponId, int[,] board)
    {
        SetBoard(board);
        return Use(weaponId);
    }

    public Offer Use(int weaponId)
    {
        var result = Weapons.UseWeapon(weaponId, Input);
        var blocks = result.GenBlockData.WeaponBlocks.Select(block => new GenBlockStruct(block.Id, block.X, block.Y));
        return new Offer([.. blocks], result.IsSuccess, result.IsTimeOut, result.Logs);
    }

    public void Dispose() => host.Dispose();

    private sealed class OnePool(GameStrategyEntry entry, IReadOnlyList<BlockWeight> pool) : DefaultBlockWeightHelper(entry)
    {
        public override IReadOnlyList<BlockWeight> GetBlocksWeight(BlockWeightConfig config) => pool;
    }
}

/// <summary>An offer that stays as it is when the weapon runs again.</summary>
internal sealed record Offer(GenBlockStruct[] Blocks, bool IsSuccess, bool IsTimeOut, string Logs)
{
    public int[] Ids => [.. Blocks.Select(b => b.Id)];
}
