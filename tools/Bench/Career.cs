using Lumaret.Bench.Bots;

namespace Lumaret.Bench;

internal sealed class Career : IMeasurement
{
    private const int Players = 60, Rounds = 60;
    private static readonly int[] Milestones = [1, 3, 6, 10, 20, 40, 60];

    public string Summary => $"how {Players} newcomers of each kind climb in {Rounds} rounds, or only those named like a bot";

    public void Run(string[] args)
    {
        foreach (var bot in Bot.All.Where(b => args.Length == 0 || args.Contains(b.Name)))
        {
            int[][] bests = new int[Players][];
            var groups = Layer.All.Select(layer => new RoundGroup(bot, layer)).ToList();
            Parallel.For(0, Players, seed => bests[seed] = Play(bot, seed, groups));

            Console.WriteLine($"{bot.Name}: best score after rounds, 10% / half / 90% of the players");
            foreach (int round in Milestones)
                Console.WriteLine($"{round,5}" + string.Concat(new[] { 0.1, 0.5, 0.9 }.Select(s => $"{Numbers.Share(bests.Select(b => (double)b[round - 1]), s),9:0}")));
            Console.WriteLine(RoundGroup.Head);
            foreach (var group in groups)
                Console.WriteLine(group.Report());
            var all = groups.SelectMany(g => g.Rounds).ToList();
            Console.WriteLine($"{100f * all.Count(r => r.IsNearBest) / all.Count:0} % of all rounds came within a fifth of the best score, {100f * all.Count(r => r.Score > r.Best) / all.Count:0} % beat it.\n");
        }
    }

    private static int[] Play(Bot bot, int seed, List<RoundGroup> groups)
    {
        using var player = new BotPlayer(bot, seed);
        int[] bests = new int[Rounds];
        for (int i = 0; i < Rounds; i++)
        {
            var group = groups.First(g => player.Best <= g.Layer.HighestBest || g == groups[^1]);
            group.Add(player.Play());
            bests[i] = player.Best;
        }
        return bests;
    }
}
