namespace Lumaret.Generation.Weapons;

/// <summary>Three shapes by weight, the single cell among them: just what every weapon begins with.</summary>
public sealed class RandomNotSame(GameStrategyEntry entry) : BaseWeapon(entry, 1204, "1204_random", WeaponType.Random)
{
    protected override void InternalGenBlock() => Success = true;
}

/// <summary>Shapes that a crowded board has hardly any room for.</summary>
public sealed class RandomManualBlock(GameStrategyEntry entry) : BaseWeapon(entry, 99, "99_kill_big_3", WeaponType.Random)
{
    private static readonly int[] ManualDeathBlocks = [10, 11, 12, 13, 14, 16, 18, 19, 21, 22, 23];

    protected override void InternalGenBlock() => OfferAnyOf(ManualDeathBlocks);
}

/// <summary>Shapes that are awkward to place.</summary>
public sealed class Random75WeirdBlock(GameStrategyEntry entry) : BaseWeapon(entry, 1213, "1213_random", WeaponType.ReduceEdge)
{
    private static readonly int[] WeirdBlocks = [9, 11, 12, 13, 14, 16, 18, 19, 20, 21, 22, 23, 24, 25, 26];

    protected override void InternalGenBlock() => OfferAnyOf(WeirdBlocks);
}

/// <summary>Shapes that are not small but fit. When there are none, it offers single cells.</summary>
public sealed class RandomCanPutBig(GameStrategyEntry entry) : BaseWeapon(entry, 1211, "1211_random", WeaponType.ReduceEdge)
{
    protected override void InternalGenBlock() =>
        OfferAnyOf([.. NotSmall.Where(block => block.Weight > 0 && WeaponHelper.BlockCanPut(block.BlockId, Board)).Select(block => block.BlockId)]);
}

/// <summary>Shapes that are not small, whether they fit or not.</summary>
public sealed class RandomBig(GameStrategyEntry entry) : BaseWeapon(entry, 1212, "1212_random", WeaponType.ReduceEdge)
{
    protected override void InternalGenBlock()
    {
        int[] ids = [.. NotSmall.Where(block => block.Weight > 0).Select(block => block.BlockId)];
        if (ids.Length >= 2)
            OfferAnyOf(ids);
    }
}

/// <summary>Two shapes that are not small, and the bigger of them again.</summary>
public sealed class RandomSameOne(GameStrategyEntry entry) : BaseWeapon(entry, 1210, "1210_random_copy_big", WeaponType.ReduceEdge)
{
    protected override void InternalGenBlock()
    {
        BlockWeight[] pool = [.. NotSmall];
        if (pool.Length < 2)
            return;
        int[] ids = WeaponTools.RandomGetId(pool, OfferCount);
        if (ids[0] != ids[1])
            ids[2] = WeaponHelper.GetBlockSize(ids[0]) > WeaponHelper.GetBlockSize(ids[1]) ? ids[0] : ids[1];
        Offer(ids);
        Success = true;
    }
}

/// <summary>The random offer, in which one shape is replaced by a fitting one when all three fit nowhere. Only that is a success.</summary>
public sealed class RandomNoThreeGrey(GameStrategyEntry entry) : RandomOfferBlock(entry, 1205, "1205_random_3")
{
    protected override void InternalGenBlock()
    {
        base.InternalGenBlock();
        Success = !Array.Exists(CacheBlockData.GetBlockIds(), id => WeaponHelper.BlockCanPut(id, Board));
        if (!Success)
            return;
        int[] fitting = Array.FindAll(BuildBlockIdArr(), id => WeaponHelper.BlockCanPut(id, Board));
        CacheBlockData.SetData(DefaultRandomHelper.Range(0, OfferCount), ArrayTools.RandomChoice(fitting, 1));
    }
}

/// <summary>Two fitting shapes, and one that fits nowhere yet but will when those two are put where they belong.</summary>
public sealed class RandomGreyRescue(GameStrategyEntry entry) : BaseWeapon(entry, 933, "933_death_1save1", WeaponType.Random)
{
    protected override void InternalGenBlock()
    {
        var board = Board;
        for (int slot = 0; slot < 2; slot++)
        {
            BlockWeight[] fitting = [.. StrategyEntry.GetBlockWeights().Where(block => WeaponHelper.BlockCanPut(block.BlockId, board))];
            if (fitting.Length == 0)
                return;
            int id = WeaponTools.RandomGetId(fitting, 1)[0];
            board = board.With(WeaponHelper.GetBlockEdgeMinPos(id, board)).Clear();
            CacheBlockData.SetData(slot, id);
            MarkSuccess(slot);
        }
        int[] rescued = Array.FindAll(BuildBlockIdArr(), id => !WeaponHelper.BlockCanPut(id, Board) && WeaponHelper.BlockCanPut(id, board));
        if (rescued.Length == 0)
            return;
        CacheBlockData.SetData(2, ArrayTools.RandomChoice(rescued));
        MarkSuccess(2);
    }
}
