using System.Numerics;

namespace Lumaret.Core;

/// <summary>How rough a board is: the more its filled cells border on free ones, the harder it is to play.</summary>
public static class Roughness
{
    private const int Last = BoardMask.Size - 1;

    private static readonly ulong Border = BoardMask.Row(0) | BoardMask.Row(Last) | BoardMask.Column(0) | BoardMask.Column(Last);

    private static readonly ulong Corners =
        BoardMask.Cell(0, 0) | BoardMask.Cell(0, Last) | BoardMask.Cell(Last, 0) | BoardMask.Cell(Last, Last);

    /// <summary>The sides of filled cells that face an empty cell.</summary>
    public static int InEdges(ulong filled) => BitOperations.PopCount(SidesRight(filled)) + BitOperations.PopCount(SidesUp(filled));

    /// <summary>The sides of filled cells that face an empty cell or the border.</summary>
    public static int OutEdges(ulong filled) =>
        InEdges(filled) + BitOperations.PopCount(filled & Border) + BitOperations.PopCount(filled & Corners);

    /// <summary>
    /// The board's complexity, by which difficulty is steered: about -15 for an empty board, 200 for one that wants care,
    /// over 400 for one that is nearly lost.
    /// </summary>
    public static float ComplexityOf(BoardMask board)
    {
        const int half = BoardMask.Size * BoardMask.Size / 2;
        ulong filled = board.Bits;
        int roughness = 0;
        for (int line = 0; line < BoardMask.Size; line++)
        {
            ulong column = BoardMask.Column(line), row = BoardMask.Row(line);
            roughness += BitOperations.PopCount(filled & column) * BitOperations.PopCount(SidesUp(filled) & column);
            roughness += BitOperations.PopCount(filled & row) * BitOperations.PopCount(SidesRight(filled) & row);
        }

        int squares = PlacesFor(13), horizontals = PlacesFor(11), verticals = PlacesFor(22);
        float room = squares > 2 ? squares + 20 : horizontals / 3f + (2 * squares + 10) + 3 + verticals / 3f + 3;
        float value = roughness - room;

        int missing = half - board.Count;
        float square = missing * missing;
        if (missing >= 0)
            value += square / -5;
        else if (squares > 0)
            value += square / 5;
        else
            value += square * 0.5f;
        return value + 246;

        int PlacesFor(int blockId) => BitOperations.PopCount(board.OriginsFor(Shapes.Get(blockId)));
    }

    /// <summary>The cells of which just one, they or their neighbour on the right, is filled.</summary>
    private static ulong SidesRight(ulong filled) => (filled ^ filled >> 1) & ~BoardMask.Column(Last);

    private static ulong SidesUp(ulong filled) => (filled ^ filled >> BoardMask.Size) & ~BoardMask.Row(Last);
}
