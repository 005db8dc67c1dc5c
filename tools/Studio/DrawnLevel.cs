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

    /// <summary>The block that a letter stands for, and the goal that it counts for. Digits are colours.</summary>
    private static readonly Dictionary<char, (int Block, int Goal)> Letters = new()
    {
        ['g'] = (110, 110), ['c'] = (111, 111), ['b'] = (112, 112), ['p'] = (113, 113), ['r'] = (114, 114), ['o'] = (115, 115), // gems
        ['G'] = (150, 110), ['C'] = (151, 111), ['B'] = (152, 112), ['P'] = (153, 113), ['R'] = (154, 114), ['O'] = (155, 115), // gems in two layers
        ['m'] = (120, 120), // a mailbox
        ['w'] = (124, 121), ['W'] = (123, 121), ['a'] = (122, 121), ['A'] = (121, 121), // boxes with one to four apples
        ['s'] = (125, 0), // a stone
    };

    /// <summary>Reads a text of levels. It throws with a level's name when that cannot be understood.</summary>
    public static IReadOnlyList<DrawnLevel> ReadAll(string text) =>
        [.. text.ReplaceLineEndings("\n").Split("\n\n", StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries).Select(Read)];

    private static DrawnLevel Read(string text)
    {
        string[] lines = text.Split('\n', StringSplitOptions.TrimEntries);
        try
        {
            var words = lines[1..^BoardMask.Size].Select(static line => line.Split(' ')).ToDictionary(static line => line[0], static line => line[1..]);
            int number = int.Parse(words["level"][0], CultureInfo.InvariantCulture);
            bool hasGems = words.TryGetValue("gems", out string[]? gems);
            return new DrawnLevel(lines[0], number, new DRLevelData
            {
                LevelId = number - 1,
                LevelType = TypeOf(words["goal"]),
                LevelGoal = string.Join(';', words["goal"].Select(ReadGoal)),
                LevelInit = [.. ReadBoard(lines[^BoardMask.Size..])],
                TovrinFrequency = [.. (gems ?? []).Select(static w => float.Parse(w, CultureInfo.InvariantCulture))],
                TovrinRate = hasGems ? [.. words["goal"].Select(static _ => UsualRate)] : [],
                TovrinLimit = hasGems ? [.. words["goal"].Select(static _ => 0)] : [],
            });
        }
        catch (Exception e) when (e is FormatException or KeyNotFoundException or ArgumentException or IndexOutOfRangeException)
        {
            throw new FormatException($"The level \"{lines[0]}\" cannot be read: {e.Message}", e);
        }
    }

    /// <summary>Trays bring gems only where nothing else is asked for.</summary>
    private static string TypeOf(string[] goals) =>
        goals.Any(static g => char.IsAsciiDigit(g[^1])) ? "score"
        : goals.Any(static g => g[^1] == 'w') ? "apple"
        : goals.Any(static g => g[^1] == 'm') ? "mailbox"
        : "tovrin";

    private static string ReadGoal(string word) => char.IsAsciiDigit(word[^1]) ? $"0,{word}" : $"{Letters[word[^1]].Goal},{word[..^1]}";

    private static IEnumerable<int> ReadBoard(string[] rows)
    {
        for (int y = 0; y < BoardMask.Size; y++)
            for (int x = 0; x < BoardMask.Size; x++)
                if (rows[^(y + 1)][x] is not EmptyCell and var cell)
                    yield return 100 * (char.IsAsciiDigit(cell) ? cell - '0' : Letters[cell].Block) + 10 * x + y;
    }
}
