using Lumaret.Core;

namespace Lumaret.Generation.Weapons;

/// <summary>Shapes by what they have in common.</summary>
public static class WeaponUtility
{
    public const int MaxBlockId = Shapes.Count;

    /// <summary>The three by three square.</summary>
    public const int Square = 13;

    /// <summary>The last of the shapes that most offers are made of.</summary>
    public const int MaxNormalBlockId = 31;

    public const float MaxComplexity = 10000;

    public static readonly IReadOnlyList<int> CannotRotateBlock = [13, 1, 9];

    /// <summary>The diagonals, whose cells touch at corners only.</summary>
    public static readonly int[] IrregularBlocks = [37, 38, 39, 40, 41];

    public static readonly int[] BigBlocks = [11, 12, 13, 21, 22, 23, 24];

    public static readonly int[] MiddleBlocks = [7, 8, 9, 10, 14, 16, 17, 18, 19, 20, 25, 26, 29, 30, 31, 32, 33, 34, 35, 36, 42];

    public static readonly int[] SmallBlocks = [1, 6, 27, 28, 15, 3, 2, 5, 4, 37, 38, 39, 40, 41];
}
