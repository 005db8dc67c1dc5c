/*
 * Compares planners and bots by letting each play the same seeds, and prints a line with speed,
 * scores and levels won. Run sorts the words into a number of rounds, search weights and players,
 * then runs two parallel loops for each player: free rounds first, then the levels. Each pass
 * makes its own game and planner from its seed, so the threads share only the collected results.
 * BotPlanner lets a bot stand where a planner is expected.
 */
using System.Collections.Concurrent;
using System.Diagnostics;
using Lumaret.Core;
using Lumaret.Studio;

namespace Lumaret.Bench;

internal sealed class Solver : IMeasurement
{
    private const int MostGroups = 3000; // some rounds are kind for good
    private const int TriesALevel = 10;

    /// <summary>
    /// The name is both the word that chooses a player and its label in the table. Make is called
    /// anew for each game, so no planner is shared between threads. Only the two searches use the
    /// weights, and only the bots use the seed.
    /// </summary>
    private static readonly (string Name, Func<int, SearchWeights, IPlanner> Make)[] Players =
    [
        ("order", static (_, weights) => new OrderPlanner(weights)),
        ("slots", static (_, weights) => new SlotPlanner(weights)),
        ("greedy", static (_, _) => new GreedyPlanner(keepsToClears: false)),
        ("greedy+", static (_, _) => new GreedyPlanner(keepsToClears: true)),
        .. Bot.All.Select(static bot => (bot.Name, (Func<int, SearchWeights, IPlanner>)((seed, _) => new BotPlanner(bot, seed)))),
    ];

    public string Summary => """
        how well the solver plays beside the bots, in rounds and in the journey's levels. Words, all of them optional:
                         100                      rounds (300)
                         order                    some players (all)
                         ClearLinePer=5           another weight for the search of "order" and "slots"; a wrong name lists all
        """;

    /// <summary>
    /// A word with "=" changes the weights on top of earlier changes, a player's name adds that
    /// player, and whatever is left is read as the number of rounds, where the last one counts.
    /// </summary>
    public void Run(string[] args)
    {
        int rounds = 300;
        var weights = new SearchWeights();
        var chosen = new List<string>();
        foreach (string word in args)
            if (word.Contains('='))
                weights = weights.UpdateChangeValue(word);
            else if (Players.Any(player => player.Name == word))
                chosen.Add(word);
            else
                rounds = Numbers.ReadCount(word);
        // Read into a list once, because the second loop picks levels by index from several
        // threads.
        var levels = DrawnSeries.Names.SelectMany(DrawnSeries.Read).ToList();
        Console.WriteLine("player     rounds a second   score 10%   half    90%   groups   levels won");
        foreach (var (name, make) in Players.Where(player => chosen.Count == 0 || chosen.Contains(player.Name)))
        {
            var played = new ConcurrentBag<(double Score, double Groups)>();
            double seconds = 0;
            // The seeds run from 0 for every player, so differences between the lines come from
            // the players and not from luck with the seed.
            Parallel.For(0, rounds, seed =>
            {
                using var game = new EmulationGame(seed);
                // Taken after the game is made, so that its setup is left out of the speed.
                long start = Stopwatch.GetTimestamp();
                int groups = AutoPlay.PlayRound(game, make(seed, weights), MostGroups);
                double taken = Stopwatch.GetElapsedTime(start).TotalSeconds;
                // Adding to a double is not atomic, hence the lock. The sum is over all threads
                // and not time on the clock: eight rounds of 2 s side by side count as 16 s, so
                // the speed is that of one thread.
                lock (played)
                    seconds += taken;
                played.Add((game.Data.ScoreData.CurScore, groups));
            });
            int won = 0;
            Parallel.For(0, levels.Count * TriesALevel, seed =>
            {
                using var game = new TovrinEditorGame(seed); // a second try would be kinder
                // Ten seeds in a row share a level: 0 to 9 play the first, 10 to 19 the second.
                // The seed itself still differs for each try.
                var level = levels[seed / TriesALevel];
                AutoPlay.PlayLevel(game, level.Level, level.Number - 1, make(seed, weights));
                if (game.IsWon)
                    Interlocked.Increment(ref won);
            });
            string scores = string.Concat(new[] { 0.1, 0.5, 0.9 }.Select(share => $"{Numbers.Share(played.Select(static round => round.Score), share),8:0}"));
            // The share is of all tries and not of levels won at least once: with 50 levels, 300
            // wins in 500 tries show as 60 %.
            Console.WriteLine($"{name,-10} {rounds / seconds,15:0.0}   {scores} {Numbers.Median(played.Select(static round => round.Groups)),8:0}   {100.0 * won / (levels.Count * TriesALevel),6:0} %");
        }
    }

    /// <summary>A bot that plays by the eye, as if it made plans.</summary>
    private sealed class BotPlanner(Bot bot, int seed) : IPlanner
    {
        /// <summary>
        /// Lives as long as the planner, so the draws go on from move to move and a round can be
        /// repeated from its seed.
        /// </summary>
        private readonly Random random = new(seed);

        /// <summary>
        /// Gives a plan of a single move, since a bot chooses only its next one, or an empty plan
        /// when it finds none.
        /// </summary>
        public IReadOnlyList<PlannedMove> Plan(SolverBoard board, IReadOnlyList<BlockGroupInformation?> tray) =>
            bot.Choose(new Sight(board.Taken, board.Special), [.. tray], random) is { } move ? [new PlannedMove(move.Slot, move.Place.Origin)] : [];
    }
}
