using System.Collections.Concurrent;
using System.Globalization;
using Lumaret.Studio;

namespace Lumaret.Bench;

/// <summary>What one kind of player makes of a level: all first tries, all second ones and so on.</summary>
/// <param name="place">Where in the journey the level stands, from 1. It settles how hard it is.</param>
/// <param name="offset">How hard it is, whatever its place says.</param>
/// <param name="before">The level that its players come from.</param>
internal sealed class LevelGroup(DrawnLevel level, int place, float? offset, Bot bot, DrawnLevel before)
{
    public const int TriesAPlayer = 5;

    /// <summary>Who ends within so few groups has not had a chance.</summary>
    private const int FewGroups = 6;

    // What stands behind the five tries is about the first.
    public const string Head = """
        all in percent, but groups  |       won at try         within |  with a  | groups | ended  | of goal, | trays that | trays by weapon
        level      bot       offset |    1    2    3    4    5   five | revive   |  half  | by six | if lost  | do not fit |
        """;

    private readonly ConcurrentBag<LevelTry>[] tries = [.. Enumerable.Range(0, TriesAPlayer).Select(static _ => new ConcurrentBag<LevelTry>())];

    /// <summary>Lets some players end another level and try this one five times, whether they win or not.</summary>
    public void Play(int seed, int players)
    {
        using var game = new TovrinEditorGame(seed, offset);
        var random = new Random(seed);
        for (int player = 0; player < players; player++)
        {
            // No weapon deals the same tray twice in a row. Had this level been begun and left, its usual first one would be used up.
            LevelTry.Play(game, before.Level, before.Number - 1, bot, random);
            foreach (var some in tries)
                some.Add(LevelTry.Play(game, level.Level, place - 1, bot, random));
        }
    }

    // For the table in docs/difficulty.md: a line for each level, with what three bots make of it.
    public const string TableHead = """
        | level | offset | wins at once: average, careless, faultless | average with a revive | groups | ended by six | of the goal, if lost | within five tries: careless, faultless |
        |---|---|---|---|---|---|---|---|
        """;

    private float Offset => tries[0].First().Offset;

    private double Won => Percent(tries[0], static t => t.IsWon);

    private double Saved => Percent(tries[0], static t => t.IsWon || t.IsSaved);

    private double Groups => Numbers.Median(tries[0].Select(static t => (double)t.Groups));

    private double EndedEarly => Percent(tries[0], static t => !t.IsWon && t.Groups <= FewGroups);

    /// <summary>How much of the goal half of those who lose have reached; nothing when nobody does.</summary>
    private string ProgressOfLost => tries[0].Where(static t => !t.IsWon).Select(static t => 100.0 * t.Progress).ToList() is { Count: > 0 } lost ? $"{Numbers.Median(lost):0}" : "";

    private double WithinFive => 100 * (1 - tries.Aggregate(1.0, static (left, some) => left * some.Count(static t => !t.IsWon) / some.Count));

    /// <summary>The table's line of a level, from the average player's group and those of two others.</summary>
    public string ToTable(LevelGroup careless, LevelGroup faultless) => string.Create(CultureInfo.InvariantCulture,
        $"| {level.Number} {level.Name} | {Offset} | {Won:0}, {careless.Won:0}, {faultless.Won:0} | {Saved:0} | {Groups:0} | {EndedEarly:0.0} | {ProgressOfLost} | {careless.WithinFive:0}, {faultless.WithinFive:0} |");

    public string Report()
    {
        var trays = tries[0].SelectMany(static t => t.Trays).ToList();
        var weapons = trays.CountBy(static tray => tray.Weapon).OrderByDescending(static w => w.Value).Select(w => $"{w.Key}: {100.0 * w.Value / trays.Count:0}");
        return $"{level.Name,-10} {bot.Name,-9} {Offset,6} |" + string.Concat(tries.Select(static some => $"{Percent(some, static t => t.IsWon),5:0}")) + $"{WithinFive,7:0.0} |"
            + $"{Saved,6:0}    |{Groups,5:0}   |{EndedEarly,6:0.0}  |{ProgressOfLost,6}    |{Percent(trays, static tray => !tray.IsSolvable),8:0.0}    | " + string.Join(", ", weapons);
    }

    private static double Percent<T>(IReadOnlyCollection<T> all, Func<T, bool> test) => 100.0 * all.Count(test) / all.Count;
}
