using System.Globalization;
using Lumaret.Core;
using Lumaret.Journey;

namespace Lumaret.Studio;

/// <summary>
/// A level as its maker draws it: a name, some lines that each begin with what they say, and the board. Between two levels is
/// an empty line.
/// <code>
/// crown
/// level 45
/// goal 8r 6b
/// gems 0.2 0.5 0.3
/// ........
/// .r.rr.r.
/// </code>
/// A goal is a number of items, or of points when no letter follows; "gems" are the weights with which trays bring none, one
/// or more of them. The level's number is the one that the player sees.
/// </summary>
/// <param name="Number">How far in the journey it stands, from 1. It settles how hard the offers are.</param>
public sealed record DrawnLevel(string Name, int Number, DRLevelData Level)
{
    private const char EmptyCell = '.';

    /// <summary>Gems of all kinds come equally often.</summary>
    private const int UsualRate = 10;

    /// <summary>The block that a letter stands for, and the goal that it counts for, whose own letter comes first. Digits are colours, 0 is any.</summary>
    private static readonly OrderedDictionary<char, (int Block, int Goal)> Letters = new()
    {
        ['g'] = (110, 110), ['c'] = (111, 111), ['b'] = (112, 112), ['p'] = (113, 113), ['r'] = (114, 114), ['o'] = (115, 115), // gems
        ['G'] = (150, 110), ['C'] = (151, 111), ['B'] = (152, 112), ['P'] = (153, 113), ['R'] = (154, 114), ['O'] = (155, 115), // gems in two layers
        ['m'] = (120, 120), // a mailbox
        ['w'] = (124, 121), ['W'] = (123, 121), ['a'] = (122, 121), ['A'] = (121, 121), // boxes with one to four apples
        ['s'] = (125, 0), // a stone
    };

    /// <exception cref="MistakeException">A level cannot be understood, or there is none. The message names file and level.</exception>
    public static IReadOnlyList<DrawnLevel> ReadFile(string file)
    {
        try
        {
            return ReadAll(File.ReadAllText(file)) is { Count: > 0 } levels ? levels : throw new FormatException("There are no levels.");
        }
        catch (FormatException e)
        {
            throw new MistakeException($"{Path.GetFileName(file)}: {e.Message}");
        }
    }

    /// <summary>Reads a text of levels. It throws with a level's name when that cannot be understood.</summary>
    public static IReadOnlyList<DrawnLevel> ReadAll(string text)
    {
        string[] lines = text.ReplaceLineEndings("\n").Split('\n', StringSplitOptions.TrimEntries); // an empty line can have spaces
        return [.. string.Join('\n', lines).Split("\n\n", StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries).Select(Read)];
    }

    private static DrawnLevel Read(string text)
    {
        string[] lines = text.Split('\n');
        try
        {
            var words = lines[1..].Select(static line => line.Split(' ', StringSplitOptions.RemoveEmptyEntries))
                .TakeWhile(static line => line[0] is "level" or "goal" or "gems").ToDictionary(static line => line[0], static line => line[1..]);
            string[] goals = words.GetValueOrDefault("goal", []);
            if (!int.TryParse(string.Join(' ', words.GetValueOrDefault("level", [])), NumberStyles.None, CultureInfo.InvariantCulture, out int number) || goals.Length == 0)
                throw new FormatException("Below its name it needs lines such as \"level 45\" and \"goal 8r\".");
            bool hasGems = words.TryGetValue("gems", out string[]? gems);
            return new DrawnLevel(lines[0], number, new DRLevelData
            {
                LevelId = number - 1,
                LevelType = TypeOf(goals),
                LevelGoal = string.Join(';', goals.Select(ReadGoal)),
                LevelInit = [.. ReadBoard(lines[(1 + words.Count)..])],
                TovrinFrequency = [.. (gems ?? []).Select(static w => float.Parse(w, CultureInfo.InvariantCulture))],
                TovrinRate = hasGems ? [.. goals.Select(static _ => UsualRate)] : [],
                TovrinLimit = hasGems ? [.. goals.Select(static _ => 0)] : [],
            });
        }
        catch (Exception e) when (e is FormatException or ArgumentException) // the latter: a line that stands there twice
        {
            throw new FormatException($"The level \"{lines[0]}\" cannot be read: {e.Message}", e);
        }
    }

    /// <summary>Trays bring gems only where nothing else is asked for.</summary>
    private static string TypeOf(string[] goals) =>
        goals.Any(static g => char.IsAsciiDigit(g[^1])) ? "score"
        : goals.Any(static g => g[^1] is 'w' or 'W' or 'a' or 'A') ? "apple"
        : goals.Any(static g => g[^1] == 'm') ? "mailbox"
        : "tovrin";

    private static string ReadGoal(string word)
    {
        int item = Letters.GetValueOrDefault(word[^1]).Goal; // 0 for points
        return int.TryParse(item == 0 ? word : word[..^1], NumberStyles.None, CultureInfo.InvariantCulture, out int count) && count > 0
            ? $"{item},{count}"
            : throw new FormatException($"\"{word}\" is no goal, as 8r or 120 would be.");
    }

    /// <summary>A goal as its maker writes it.</summary>
    public static string WriteGoal(int item, long count) => $"{count}{Letters.First(letter => letter.Value.Goal == item).Key}";

    private static IEnumerable<int> ReadBoard(string[] rows)
    {
        if (Array.Find(rows, static row => row.Length != BoardMask.Size) is { } odd)
            throw new FormatException($"\"{odd}\" is no row of {BoardMask.Size} cells.");
        if (rows.Length != BoardMask.Size)
            throw new FormatException($"It has {rows.Length} rows in place of {BoardMask.Size}.");
        for (int y = 0; y < BoardMask.Size; y++)
            for (int x = 0; x < BoardMask.Size; x++)
                if (rows[^(y + 1)][x] is not EmptyCell and var cell)
                    yield return 100 * ReadBlock(cell) + 10 * x + y;
    }

    private static int ReadBlock(char cell) =>
        cell is >= '0' and <= '5' ? cell - '0'
        : Letters.TryGetValue(cell, out var letter) ? letter.Block
        : throw new FormatException($"\"{cell}\" is no block.");
}
