namespace Lumaret.Generation.Weapons;

/// <summary>The first shapes of the pool that can complete no line, be it that they fit nowhere.</summary>
public class NoClearBlock(GameStrategyEntry entry, int weaponId = 97, string strategyName = "97_kill_unremovable_3", params int[] excludeArr)
    : BaseWeapon(entry, weaponId, strategyName, WeaponType.NoClearLine)
{
    protected override void InternalGenBlock() => OfferBlockNotEliminate(OfferCount);

    protected void OfferBlockNotEliminate(int offerCount)
    {
        var ids = WeaponHelper.GetNotClearLineBlock(Board, BuildBlockIdArr(), offerCount, excludeArr);
        for (int slot = 0; slot < ids.Count; slot++)
        {
            CacheBlockData.SetData(slot, ids[slot]);
            MarkSuccess(slot);
        }
    }
}

/// <summary>The same without the smallest shapes.</summary>
public sealed class NoClearBlockExcludeSmall(GameStrategyEntry entry)
    : NoClearBlock(entry, 971, "971_kill_unremovable_big_3", 1, 2, 3, 4, 5);

/// <summary>Two shapes that can complete no line and one that fits nowhere.</summary>
public sealed class NoClearAndGreyBlock(GameStrategyEntry entry) : NoClearBlock(entry, 94, "94_kill_unremovable_gray")
{
    protected override void InternalGenBlock()
    {
        var grey = WeaponHelper.GetDeathBlock(1, Board, ShuffledPool());
        OfferBlockNotEliminate(2);
        if (grey.Count == 0)
            return;
        CacheBlockData.SetData(2, grey[0]);
        MarkSuccess(2);
    }
}
