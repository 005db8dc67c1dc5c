using Lumaret.Core;

namespace Lumaret.Generation.Weapons;

/// <summary>How rough a board is.</summary>
public static partial class WeaponHelper
{
    public static int GetInEdgeNum(WeaponBoard board) => Roughness.InEdges(board.Filled);

    public static int GetOutEdgeNum(WeaponBoard board) => Roughness.OutEdges(board.Filled);

    /// <summary>By how much a placement that fits would change the in-edges.</summary>
    public static int GetEdgeGameChangeNum(WeaponBoard board, int blockId, int x, int y) =>
        Roughness.InEdges(board.Filled | CellsOf(blockId, x, y)) - Roughness.InEdges(board.Filled);

    /// <summary>By how much a placement that fits would change the out-edges.</summary>
    public static int GetEdgeChangeNum(WeaponBoard board, int blockId, int x, int y) =>
        Roughness.OutEdges(board.Filled | CellsOf(blockId, x, y)) - Roughness.OutEdges(board.Filled);

    public static float GetWeightValue(WeaponBoard board) => Roughness.ComplexityOf(board.Mask);

    /// <summary>Holes of a single cell. A cell below 0 counts as one, but closes its neighbours like a filled one.</summary>
    public static int GetDeadNums(int[,] board) =>
        new BoardMask(~BoardMask.Of(board).Bits & ~Beside(~((WeaponBoard)board).Filled)).Count;

    /// <summary>The cells without a neighbour among them.</summary>
    public static ulong ClosedCells(ulong cells) => cells & ~Beside(cells);

    private static ulong Beside(ulong cells) => Left(cells) | Right(cells) | cells << BoardMask.Size | cells >> BoardMask.Size;

    private static ulong CellsOf(int blockId, int x, int y) => Shapes.Get(blockId).CellsAt(x, y) ?? 0;
}
