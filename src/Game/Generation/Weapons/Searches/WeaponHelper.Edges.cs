using System.Numerics;
using Lumaret.Core;

namespace Lumaret.Generation.Weapons;

/// <summary>How rough a board is.</summary>
public static partial class WeaponHelper
{
    private const int Last = BoardMask.Size - 1;

    private static readonly ulong Border = BoardMask.Row(0) | BoardMask.Row(Last) | BoardMask.Column(0) | BoardMask.Column(Last);

    private static readonly ulong Corners =
        BoardMask.Cell(0, 0) | BoardMask.Cell(0, Last) | BoardMask.Cell(Last, 0) | BoardMask.Cell(Last, Last);

    /// <summary>The sides of filled cells that face an empty cell.</summary>
    public static int GetInEdgeNum(WeaponBoard board) => InEdges(board.Filled);

    /// <summary>The sides of filled cells that face an empty cell or the border.</summary>
    public static int GetOutEdgeNum(WeaponBoard board) => OutEdges(board.Filled);

    /// <summary>By how much a placement that fits would change the in-edges.</summary>
    public static int GetEdgeGameChangeNum(WeaponBoard board, int blockId, int x, int y) =>
        InEdges(board.Filled | CellsOf(blockId, x, y)) - InEdges(board.Filled);

    /// <summary>By how much a placement that fits would change the out-edges.</summary>
    public static int GetEdgeChangeNum(WeaponBoard board, int blockId, int x, int y) =>
        OutEdges(board.Filled | CellsOf(blockId, x, y)) - OutEdges(board.Filled);

    /// <summary>
    /// The board's complexity, by which difficulty is steered: about -15 for an empty board, 200 for one that wants care,
    /// over 400 for one that is nearly lost.
    /// </summary>
    public static float GetWeightValue(WeaponBoard board)
    {
        const int half = BoardMask.Size * BoardMask.Size / 2;
        int roughness = 0;
        for (int line = 0; line < BoardMask.Size; line++)
        {
            ulong column = BoardMask.Column(line), row = BoardMask.Row(line);
            roughness += BitOperations.PopCount(board.Filled & column) * BitOperations.PopCount(SidesUp(board.Filled) & column);
            roughness += BitOperations.PopCount(board.Filled & row) * BitOperations.PopCount(SidesRight(board.Filled) & row);
        }

        int squares = PlacesFor(13), horizontals = PlacesFor(11), verticals = PlacesFor(22);
        float room = squares > 2 ? squares + 20 : horizontals / 3f + (2 * squares + 10) + 3 + verticals / 3f + 3;
        float value = roughness - room;

        int missing = GetEmptyCount(board) - half;
        float square = missing * missing;
        if (missing >= 0)
            value += square / -5;
        else if (squares > 0)
            value += square / 5;
        else
            value += square * 0.5f;
        return value + 246;

        int PlacesFor(int blockId) => BitOperations.PopCount(board.Mask.OriginsFor(Shapes.Get(blockId)));
    }

    /// <summary>Holes of a single cell. A cell below 0 counts as one, but closes its neighbours like a filled one.</summary>
    public static int GetDeadNums(int[,] board) =>
        new BoardMask(~BoardMask.Of(board).Bits & ~Beside(~((WeaponBoard)board).Filled)).Count;

    /// <summary>The cells without a neighbour among them.</summary>
    internal static ulong ClosedCells(ulong cells) => cells & ~Beside(cells);

    internal static int InEdges(ulong filled) => BitOperations.PopCount(SidesRight(filled)) + BitOperations.PopCount(SidesUp(filled));

    internal static int OutEdges(ulong filled) =>
        InEdges(filled) + BitOperations.PopCount(filled & Border) + BitOperations.PopCount(filled & Corners);

    private static ulong Beside(ulong cells) => Left(cells) | Right(cells) | cells << BoardMask.Size | cells >> BoardMask.Size;

    /// <summary>The cells of which just one, they or their neighbour on the right, is filled.</summary>
    private static ulong SidesRight(ulong filled) => (filled ^ filled >> 1) & ~BoardMask.Column(Last);

    private static ulong SidesUp(ulong filled) => (filled ^ filled >> BoardMask.Size) & ~BoardMask.Row(Last);

    private static ulong CellsOf(int blockId, int x, int y) => Shapes.Get(blockId).CellsAt(x, y) ?? 0;
}
