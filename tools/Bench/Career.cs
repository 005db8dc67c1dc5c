/*
 * Lets many players of each bot start from nothing and play round after round, so that each round
 * meets the best score left by those before. The players run in parallel, but the rounds of one
 * stay in order. Each round is kept twice: in its player's career, for the lines by milestone, and
 * in the group of its layer, for the reports below them.
 */
using Lumaret.Studio;

namespace Lumaret.Bench;

internal sealed class Career : IMeasurement
{
    private const int Players = 60, Rounds = 60;

    /// <summary>Between them the rounds are judged together.</summary>
    private static readonly int[] Milestones = [1, 3, 6, 10, 20, 40, 60, 100, 150, 200, 300];

    public string Summary => $"how {Players} newcomers of each kind climb. Words: rounds for each ({Rounds}), a bot's name";

    public void Run(string[] args)
    {
        var bots = Bot.All.Where(b => args.Contains(b.Name)).ToList();
        // The first word that is no chosen bot's name is read as the count.
        int rounds = args.FirstOrDefault(arg => bots.TrueForAll(bot => bot.Name != arg)) is { } word ? Numbers.ReadCount(word) : Rounds;
        foreach (var bot in bots.Count > 0 ? bots : [.. Bot.All])
        {
            var careers = new BotRound[Players][];
            var groups = Layer.All.Select(layer => new RoundGroup(bot, layer)).ToList();
            // Each player writes only to its own place in careers, while the groups are shared by
            // all threads.
            Parallel.For(0, Players, seed => careers[seed] = Play(bot, seed, rounds, groups));

            Console.WriteLine($"{bot.Name}\nrounds up to | best score 10%     half      90% | trays: half | near best   new");
            // Stops at the last milestone within the rounds played, as Line would otherwise slice
            // past the end. With 50 rounds the last line is that for 40.
            for (int i = 0; i < Milestones.Length && Milestones[i] <= rounds; i++)
                Console.WriteLine(Line(careers, i == 0 ? 0 : Milestones[i - 1], Milestones[i]));
            Console.WriteLine(RoundGroup.Head);
            foreach (var group in groups)
                Console.WriteLine(group.Report());
            var all = groups.SelectMany(g => g.Rounds).ToList();
            Console.WriteLine($"{100f * all.Count(r => r.IsNearBest) / all.Count:0} % of all rounds came within a fifth of the best score, {100f * all.Count(r => r.Score > r.Best) / all.Count:0} % beat it.\n");
        }
    }

    private static BotRound[] Play(Bot bot, int seed, int rounds, List<RoundGroup> groups)
    {
        using var player = new BotPlayer(bot, seed);
        var played = new BotRound[rounds];
        for (int i = 0; i < rounds; i++)
        {
            // Chosen by the best score before the round. The last group also takes whoever is
            // above every layer.
            var group = groups.First(g => player.Best <= g.Layer.HighestBest || g == groups[^1]);
            group.Add(played[i] = player.Play());
        }
        return played;
    }

    /// <summary>The best scores after some rounds, and how those went since the last line.</summary>
    private static string Line(BotRound[][] careers, int from, int to)
    {
        // The end is exclusive: from 3 to 6 takes rounds 4, 5 and 6.
        var some = careers.SelectMany(career => career[from..to]).ToList();
        // Best is the score to beat before the round, so the round's own score has to be counted
        // in.
        var bests = careers.Select(career => (double)Math.Max(career[to - 1].Best, career[to - 1].Score));
        return $"{to,12} |" + string.Concat(new[] { 0.1, 0.5, 0.9 }.Select(share => $"{Numbers.Share(bests, share),9:0}")) + "      |"
            + $"{Numbers.Median(some.Select(round => (double)round.Offers.Count)),12:0} |"
            + $"{100f * some.Count(round => round.IsNearBest) / some.Count,8:0} %{100f * some.Count(round => round.Score > round.Best) / some.Count,4:0} %";
    }
}
