using System.Collections.Concurrent;
using Lumaret.Studio;

namespace Lumaret.Bench.Bots;

/// <summary>What one kind of player makes of a level: all first tries, all second ones and so on.</summary>
/// <param name="place">Where in the journey the level stands, from 1. It settles how hard it is.</param>
/// <param name="offset">How hard it is, whatever its place says.</param>
internal sealed class LevelGroup(DrawnLevel level, int place, float? offset, Bot bot)
{
    public const int TriesAPlayer = 5;

    /// <summary>Who ends within so few groups has not had a chance.</summary>
    private const int FewGroups = 6;

    // What stands behind the five tries is about the first.
    public const string Head = """
        all in percent, but groups  |       won at try         within | groups | ended  | of goal, | trays that | trays by weapon
        level      bot       offset |    1    2    3    4    5   five |  half  | by six | if lost  | do not fit |
        """;

    private readonly ConcurrentBag<LevelTry>[] tries = [.. Enumerable.Range(0, TriesAPlayer).Select(static _ => new ConcurrentBag<LevelTry>())];

    /// <summary>Lets some players come from another level and try this one five times, whether they win or not.</summary>
    public void Play(int seed, int players)
    {
        using var game = new TovrinEditorGame(seed, offset);
        var random = new Random(seed);
        for (int player = 0; player < players; player++)
        {
            game.StartNewGame(level.Level, place);
            foreach (var some in tries)
                some.Add(LevelTry.Play(game, level.Level, place - 1, bot, random));
        }
    }

    public string Report()
    {
        double[] won = [.. tries.Select(static some => Percent(some, static t => t.IsWon))];
        double never = won.Aggregate(100.0, static (left, percent) => left * (100 - percent) / 100);
        var first = tries[0];
        var lost = first.Where(static t => !t.IsWon).Select(static t => 100.0 * t.Progress).ToList();
        var trays = first.SelectMany(static t => t.Trays).ToList();
        var weapons = trays.CountBy(static tray => tray.Weapon).OrderByDescending(static w => w.Value).Select(w => $"{w.Key}: {100.0 * w.Value / trays.Count:0}");
        return $"{level.Name,-10} {bot.Name,-9} {first.First().Offset,6} |" + string.Concat(won.Select(static percent => $"{percent,5:0}")) + $"{100 - never,7:0.0} |"
            + $"{Numbers.Median(first.Select(static t => (double)t.Groups)),5:0}   |{Percent(first, static t => !t.IsWon && t.Groups <= FewGroups),6:0.0}  |"
            + $"{(lost.Count == 0 ? "" : $"{Numbers.Median(lost):0}"),6}    |{Percent(trays, static tray => !tray.IsSolvable),8:0.0}    | " + string.Join(", ", weapons);
    }

    private static double Percent<T>(IReadOnlyCollection<T> all, Func<T, bool> test) => 100.0 * all.Count(test) / all.Count;
}
