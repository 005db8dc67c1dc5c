using Lumaret.Generation.Weapons;

namespace Lumaret.Generation;

/// <summary>One offer: the three shapes and who chose them. The next offer writes over it.</summary>
public sealed class BlockGeneratorResultData
{
    /// <summary>Three shapes with the cells suggested for them. It belongs to the weapon.</summary>
    public GenBlockData GenWeaponData { get; set; } = new();

    public int DramaScore { get; set; }

    public int DramaId { get; set; }

    public int ChapterId { get; set; }

    public int WeaponId { get; set; }

    /// <summary>The weapon that the chapter has chosen. Chance may have put another in its place.</summary>
    public int ChapterWeaponId { get; set; }

    public int LastWeaponId { get; set; }

    /// <summary>1 when chance put a random weapon in the place of the chapter's.</summary>
    public int IsUseSpecialWeapon { get; set; }

    public bool WeaponSuccess { get; set; }

    public bool WeaponTimeOut { get; set; }

    public int BlockGenCount { get; set; }

    public int GreyBlockSolvedCount { get; set; }

    public void SetDefault(BlockGeneratorData data)
    {
        DramaScore = data.DramaScore;
        DramaId = data.DramaId;
        WeaponId = LastWeaponId = data.LastWeaponId;
        IsUseSpecialWeapon = 0;
        WeaponSuccess = false;
        BlockGenCount = data.BlockGenCount;
        GreyBlockSolvedCount = data.GreyBlockSolvedCount;
    }
}
