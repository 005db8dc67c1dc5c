namespace Lumaret.Core;

/// <summary>The 42 shapes that a group can have. Their numbers stand in saved games and in tables.</summary>
public static class Shapes
{
    public const int Count = 42;

    // Uppermost row first. A digit is a cell, 0 the origin, and the digits give the order of the group's blocks.
    // 40 and 41 look alike: the tables for offers know both.
    private static readonly string[] Drawings =
    [
        "0", "0/1", "01", "0/1/2", "012", "01/2.", "0/1/2/3",
        "0../123", "01/23", ".3./012", "01234", "012/..3/..4", "012/345/678", ".23/01.",
        "01/.2", "0./12/.3", "0123", "01./.23", ".2/01/3.", "0./12/3.", "012/3../4..",
        "0/1/2/3/4", "0../1../234", "..3/..4/012", ".2/01/.3", "012/.3.", "0./12", ".2/01",
        ".2/.3/01", "012/..3", "01/2./3.", "01/.2/.3", "..3/012", "012/3..", "012/345",
        "01/23/45", "0./.1", ".1/0.", "0../.1./..2", "..2/.1./0..", "..2/.1./0..", "0./1./23",
    ];

    private static readonly BlockGroupInformation[] All = [.. Drawings.Select((drawing, i) => new BlockGroupInformation(i + 1, Read(drawing)))];

    private static readonly int[][] RotationLists = [.. All.Select(FindRotations)];

    /// <summary>The shape with a number from 1 to 42. Every other number gives the single cell.</summary>
    public static BlockGroupInformation Get(int id) => All[IndexOf(id)];

    /// <summary>The shape itself and those it becomes by quarter turns clockwise, in their order.</summary>
    public static IReadOnlyList<int> Rotations(int id) => RotationLists[IndexOf(id)];

    /// <summary>What a shape becomes by a quarter turn clockwise.</summary>
    public static BlockGroupInformation Turn(BlockGroupInformation shape) => Find(Turn(shape.BlocksPosition)) ?? shape;

    /// <summary>Cells after a quarter turn clockwise around the origin, in the same order.</summary>
    public static ChessPositionData[] Turn(IReadOnlyList<ChessPositionData> cells) => [.. cells.Select(static cell => new ChessPositionData(cell.Y, -cell.X))];

    /// <summary>The first shape with just these cells, wherever they lie and in whatever order, or null.</summary>
    public static BlockGroupInformation? Find(IReadOnlyCollection<ChessPositionData> cells)
    {
        if (cells.Count == 0)
            return null;
        var origin = OriginOf(cells);
        return Array.Find(All, shape => shape.BlocksPosition.Count == cells.Count && cells.All(cell => shape.BlocksPosition.Contains(cell - origin)));
    }

    /// <summary>The uppermost cell of the leftmost column.</summary>
    public static ChessPositionData OriginOf(IEnumerable<ChessPositionData> cells) => cells.MinBy(cell => (cell.X, -cell.Y));

    private static int IndexOf(int id) => id is >= 1 and <= Count ? id - 1 : 0;

    private static ChessPositionData[] Read(string drawing)
    {
        string[] rows = drawing.Split('/');
        var cells = (from row in Enumerable.Range(0, rows.Length)
                     from x in Enumerable.Range(0, rows[row].Length)
                     where rows[row][x] != '.'
                     orderby rows[row][x]
                     select new ChessPositionData(x, -row)).ToArray();
        return [.. cells.Select(cell => cell - cells[0])];
    }

    private static int[] FindRotations(BlockGroupInformation shape)
    {
        var found = new List<int> { shape.Id };
        IReadOnlyList<ChessPositionData> cells = shape.BlocksPosition;
        for (int turn = 0; turn < 3; turn++)
        {
            cells = Turn(cells);
            if (Find(cells) is { } turned && !found.Contains(turned.Id))
                found.Add(turned.Id);
        }
        return [.. found];
    }
}
