namespace Lumaret.Generation.Weapons;

/// <summary>Leaves the offer to chance, and fills gaps instead when a random shape fits nowhere.</summary>
/// <param name="maxTriggerTimes">Rescues in a round before the last one: there is one more than this. Null: no limit.</param>
public class RandomRescue(
    GameStrategyEntry entry, int weaponId = 1201, string strategyName = "1201_random", int? maxTriggerTimes = null, params int[] excluded)
    : BaseWeapon(entry, weaponId, strategyName, WeaponType.ReduceEdge)
{
    protected override void InternalGenBlock()
    {
        if (WeaponData.WeaponInRoundTotal?.GetValueOrDefault(WeaponId) > maxTriggerTimes || CanPutAllSlots())
            return;
        Success = true;
        WeaponData.NoteRescue();
        if (maxTriggerTimes != null)
            ArrayTools.DicAddCounter(WeaponData.WeaponInRoundTotal, WeaponId);
        FillAndClear(NormalFillers, excluded);
    }

    private bool CanPutAllSlots() => Array.TrueForAll(CacheBlockData.GetBlockIds(), id => WeaponHelper.BlockCanPut(id, Board));
}

public sealed class RandomRescue1(GameStrategyEntry entry) : RandomRescue(entry, 1202, "1202_random", 1);

public sealed class RandomRescue5(GameStrategyEntry entry) : RandomRescue(entry, 1203, "1203_random", 5);

public sealed class RandomRescue3(GameStrategyEntry entry) : RandomRescue(entry, 1206, "1206_random", 3);

public sealed class RandomRescue1NoIrregular(GameStrategyEntry entry)
    : RandomRescue(entry, 1207, "1207_random", 1, WeaponUtility.IrregularBlocks);

public sealed class RandomRescue3NoIrregular(GameStrategyEntry entry)
    : RandomRescue(entry, 1208, "1208_random", 3, WeaponUtility.IrregularBlocks);

public sealed class RandomRescue5NoIrregular(GameStrategyEntry entry)
    : RandomRescue(entry, 1209, "1209_random", 5, WeaponUtility.IrregularBlocks);
