namespace Lumaret.Tests.Generation.Weapons;

/// <summary>Boards [x, y] for tests: drawn ones, and seeded ones as a round makes them.</summary>
internal static class Boards
{
    /// <summary>One free cell in each row and column: only the single cell fits.</summary>
    public const string NearlyFull = "#######./######.#/#####.##/####.###/###.####/##.#####/#.######/.#######";

    /// <summary>
    /// Reads rows, the uppermost first. '.' is an empty cell, '#' a filled one, '-' one below 0 and a digit what it says.
    /// Rows and cells that are left out are empty.
    /// </summary>
    public static int[,] Draw(string drawing)
    {
        int[,] board = new int[8, 8];
        string[] rows = drawing.Split('/');
        for (int row = 0; row < rows.Length; row++)
        {
            for (int x = 0; x < rows[row].Length; x++)
            {
                board[x, 7 - row] = rows[row][x] switch
                {
                    '.' => 0,
                    '#' => 1,
                    '-' => -1,
                    char digit => digit - '0',
                };
            }
        }
        return board;
    }

    /// <summary>A board of any roughness, without full lines, as a placement leaves it.</summary>
    /// <param name="mostHitPoints">More than 1 gives boards of the journey.</param>
    public static int[,] Random(Random random, int mostHitPoints = 1)
    {
        int[,] board = new int[8, 8];
        double filled = random.NextDouble();
        for (int x = 0; x < 8; x++)
            for (int y = 0; y < 8; y++)
                board[x, y] = random.NextDouble() < filled ? random.Next(1, mostHitPoints + 1) : 0;
        // Nearly full lines, or clearing would hardly ever happen.
        for (int i = random.Next(4); i > 0; i--)
        {
            int line = random.Next(8), gap = random.Next(8);
            bool isColumn = random.Next(2) == 0;
            for (int j = 0; j < 8; j++)
                board[isColumn ? line : j, isColumn ? j : line] = j == gap ? 0 : 1;
        }
        for (int line = 0; line < 8; line++)
        {
            if (Enumerable.Range(0, 8).All(y => board[line, y] != 0))
                board[line, random.Next(8)] = 0;
            if (Enumerable.Range(0, 8).All(x => board[x, line] != 0))
                board[random.Next(8), line] = 0;
        }
        return board;
    }
}
