using System.Collections.Concurrent;
using System.Diagnostics;
using System.Globalization;
using Lumaret.Bench.Bots;
using Lumaret.Core;
using Lumaret.Studio;

namespace Lumaret.Bench;

internal sealed class Solver : IMeasurement
{
    private const int MostGroups = 3000; // some rounds are kind for good
    private const int TriesALevel = 10;

    private static readonly (string Name, Func<int, IPlanner> Make)[] Players =
    [
        ("order", static _ => new OrderPlanner()),
        ("slots", static _ => new SlotPlanner()),
        ("greedy", static _ => new GreedyPlanner(keepsToClears: false)),
        ("greedy+", static _ => new GreedyPlanner(keepsToClears: true)),
        .. Bot.All.Select(static bot => (bot.Name, (Func<int, IPlanner>)(seed => new BotPlanner(bot, seed)))),
    ];

    public string Summary => "how well the solver plays beside the bots: 300 rounds, or as many as you say, and the journey's levels. Names of players choose among them";

    public void Run(string[] args)
    {
        int rounds = args.Select(static word => int.TryParse(word, CultureInfo.InvariantCulture, out int number) ? number : 0).FirstOrDefault(static n => n > 0, 300);
        var levels = DrawnSeries.Names.SelectMany(DrawnSeries.Read).ToList();
        Console.WriteLine("player     rounds a second   score 10%   half    90%   groups   levels won");
        foreach (var (name, make) in Players.Where(player => !args.Any(word => Players.Any(p => p.Name == word)) || args.Contains(player.Name)))
        {
            var played = new ConcurrentBag<(double Score, double Groups)>();
            double seconds = 0;
            Parallel.For(0, rounds, seed =>
            {
                using var game = new EmulationGame(seed);
                long start = Stopwatch.GetTimestamp();
                int groups = AutoPlay.PlayRound(game, make(seed), MostGroups);
                double taken = Stopwatch.GetElapsedTime(start).TotalSeconds;
                lock (played)
                    seconds += taken;
                played.Add((game.Data.ScoreData.CurScore, groups));
            });
            int won = 0;
            Parallel.For(0, levels.Count * TriesALevel, seed =>
            {
                using var game = new TovrinEditorGame(seed); // a second try would be kinder
                var level = levels[seed / TriesALevel];
                AutoPlay.PlayLevel(game, level.Level, level.Number - 1, make(seed));
                if (game.IsWon)
                    Interlocked.Increment(ref won);
            });
            string scores = string.Concat(new[] { 0.1, 0.5, 0.9 }.Select(share => $"{Numbers.Share(played.Select(static round => round.Score), share),8:0}"));
            Console.WriteLine($"{name,-10} {rounds / seconds,15:0.0}   {scores} {Numbers.Median(played.Select(static round => round.Groups)),8:0}   {100.0 * won / (levels.Count * TriesALevel),6:0} %");
        }
    }

    /// <summary>A bot that plays by the eye, as if it made plans.</summary>
    private sealed class BotPlanner(Bot bot, int seed) : IPlanner
    {
        private readonly Random random = new(seed);

        public IReadOnlyList<PlannedMove> Plan(SolverBoard board, IReadOnlyList<BlockGroupInformation?> tray) =>
            bot.Choose(new Sight(board.Taken, board.Special), [.. tray], random) is { } move ? [new PlannedMove(move.Slot, move.Place.Origin)] : [];
    }
}
