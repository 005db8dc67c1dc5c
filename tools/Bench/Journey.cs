/*
 * Lets bots play drawn levels and prints how they fared, as a report for each level, offset and
 * bot or as rows of a table. Run picks levels, offsets and bots from words in free order, makes a
 * LevelGroup of each combination and has all groups played in parallel. Printing starts only when
 * the last try is over, since the figures come from all tries of a group.
 */
using System.Diagnostics;
using Lumaret.Foundation;
using Lumaret.Studio;

namespace Lumaret.Bench;

internal sealed class Journey : IMeasurement
{
    private const int PlayersAGame = 25;

    public string Summary => """
        how the bots fare in levels. Words, all of them optional:
                         45 or 41-60 or crown     some levels (all), by number or name
                         average                  some bots (all)
                         tries=1000               first tries for each (200), with four more after each
                         offset=-40,-20,0         how hard they are, in the place of what remote.json says
                         at=44                    where in the journey they stand, in the place of their own number
                         table                    the lines for docs/difficulty.md
                         levels.txt               a file of drawn levels, in the place of the game's own
        """;

    public void Run(string[] args)
    {
        // Rounds up to whole games: tries=30 gives (30 + 24) / 25 = 2 games, thus 50 first tries.
        int games = (Numbers.ReadCount(Option("tries") ?? "200") + PlayersAGame - 1) / PlayersAGame;
        // Without the option the list holds a single null, not nothing, or the query below would
        // yield no groups.
        float?[] offsets = Option("offset") is { } list ? [.. list.Split(',').Select(static o => (float?)Numbers.Read<float>(o))] : [null];
        // Needed even if the levels come from a file, because the level that players come from is
        // taken from here.
        var journey = DrawnSeries.Names.SelectMany(DrawnSeries.Read).ToList();
        var drawn = args.FirstOrDefault(File.Exists) is { } file ? DrawnLevel.ReadFile(file) : journey;
        Words.Check(args, word => word == "table" || word.Split('=') is ["tries" or "offset" or "at", _] || File.Exists(word)
            || drawn.Any(level => IsMeant(level, word)) || Bot.All.Any(bot => IsMeant(bot, word)));
        var levels = Some(drawn, IsMeant);
        bool isTable = args.Contains("table");
        // The order matters: the table's rows take the first as average and hand the others to
        // ToTable as careless and faultless.
        var bots = isTable ? [Bot.Average, Bot.Careless, Bot.Faultless] : Some(Bot.All, IsMeant);

        long start = Stopwatch.GetTimestamp();
        // Bots must stay the innermost loop, so that neighbours in the list share level and offset
        // and can be chunked into rows. The level before place 45 has index 43; place 1 wraps
        // around to the last one.
        var groups = (from level in levels
                      let place = Option("at") is { } at ? Numbers.ReadCount(at) : level.Number
                      from offset in offsets
                      from bot in bots
                      select new LevelGroup(level, place, offset, bot, before: journey[(place + journey.Count - 2) % journey.Count])).ToList();
        // Each group gets the same seeds, 1 to games, and may be played by several threads at
        // once.
        Parallel.ForEach(from seed in Enumerable.Range(1, games) from g in groups select (seed, g), static work => work.g.Play(work.seed, PlayersAGame));
        Console.WriteLine(isTable ? LevelGroup.TableHead : LevelGroup.Head);
        foreach (string line in isTable ? groups.Chunk(bots.Count).Select(static three => three[0].ToTable(three[1], three[2])) : groups.Select(static group => group.Report()))
            Console.WriteLine(line);
        Console.WriteLine($"{groups.Count * games * PlayersAGame * LevelGroup.TriesAPlayer} tries in {Stopwatch.GetElapsedTime(start).TotalSeconds:0.0} s");

        // If an option is given twice, the last one counts. The cut also removes the equals sign.
        string? Option(string name) => args.LastOrDefault(word => word.StartsWith($"{name}="))?[(name.Length + 1)..];

        // When no word picks anything, all are taken; that is what makes the words optional.
        IReadOnlyList<T> Some<T>(IReadOnlyList<T> all, Func<T, string, bool> isMeant) =>
            all.Where(one => args.Any(word => isMeant(one, word))).ToList() is { Count: > 0 } meant ? meant : all;
    }

    private static bool IsMeant(Bot bot, string word) => bot.Name == word;

    private static bool IsMeant(DrawnLevel level, string word) => level.Name == word || IsWithin(level.Number, word);

    /// <param name="range">"45" or "41-60".</param>
    private static bool IsWithin(int number, string range) =>
        range.Split('-') is [var first, .. var rest] && ParseTools.ParseInt(first, 0) is > 0 and var low
        && number >= low && number <= (rest is [var last] ? ParseTools.ParseInt(last, 0) : low);
}
