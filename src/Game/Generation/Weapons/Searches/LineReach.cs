using System.Numerics;
using Lumaret.Core;

namespace Lumaret.Generation.Weapons;

/// <summary>
/// How many cells of a row and of a column a shape covers at most, or a board lacks at least. By these numbers most
/// searches for shapes that complete a line end before they begin.
/// </summary>
internal readonly record struct LineReach(int InRow, int InColumn)
{
    private static readonly LineReach[] ByShape = [.. Enumerable.Range(0, WeaponUtility.MaxBlockId + 1).Select(OfShape)];

    /// <summary>What is missing in the fullest row and in the fullest column.</summary>
    public static LineReach NeededOn(WeaponBoard board)
    {
        int inRow = 0, inColumn = 0;
        for (int i = 0; i < BoardMask.Size; i++)
        {
            inRow = Math.Max(inRow, BitOperations.PopCount(board.Filled & BoardMask.Row(i)));
            inColumn = Math.Max(inColumn, BitOperations.PopCount(board.Filled & BoardMask.Column(i)));
        }
        return new LineReach(BoardMask.Size - inRow, BoardMask.Size - inColumn);
    }

    /// <summary>Whether the shape is long enough to complete a line where so much is missing.</summary>
    public bool IsWithin(int blockId)
    {
        var shape = ByShape[Shapes.Get(blockId).Id];
        return InRow <= shape.InRow || InColumn <= shape.InColumn;
    }

    private static LineReach OfShape(int id)
    {
        var missing = NeededOn(((WeaponBoard)new int[BoardMask.Size, BoardMask.Size]).With(Shapes.Get(id).Mask));
        return new LineReach(BoardMask.Size - missing.InRow, BoardMask.Size - missing.InColumn);
    }
}
