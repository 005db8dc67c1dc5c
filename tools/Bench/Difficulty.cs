/*
 * Measures rounds at fixed levels of skill: each bot is paired with each layer of best scores, and
 * every pair is played by the same seeds in parallel. The rounds gather in the shared groups, and
 * only when all are played are the reports, the times and the plot made from them.
 */
using System.Diagnostics;
using System.Globalization;
using Lumaret.Studio;

namespace Lumaret.Bench;

internal sealed class Difficulty : IMeasurement
{
    private const int RoundsAPlayer = 5;

    public string Summary => "how rounds go for three bots with good and bad best scores. Words: rounds for each (500), a bot's name, \"random\" for random shapes only";

    public void Run(string[] args)
    {
        Words.Check(args, static word => word == "random" || ToNumber(word) > 0 || Bot.All.Any(bot => bot.Name == word));
        // Rounds up to whole players of five rounds: 500 gives 100 players, 7 gives two and so ten
        // rounds.
        int players = (args.Select(ToNumber).FirstOrDefault(n => n > 0, 500) + RoundsAPlayer - 1) / RoundsAPlayer;
        bool isRandom = args.Contains("random");
        var bots = Bot.All.Where(b => args.Contains(b.Name)).ToList();

        long start = Stopwatch.GetTimestamp();
        // With random shapes only the first layer is played.
        var groups = (from layer in isRandom ? Layer.All[..1] : Layer.All
                      from bot in bots.Count > 0 ? bots : [.. Bot.All]
                      select new RoundGroup(bot, layer)).ToList();
        Parallel.ForEach(from seed in Enumerable.Range(1, players) from g in groups select (seed, g), work => PlaySome(work.g, work.seed, isRandom));

        Console.WriteLine(RoundGroup.Head);
        foreach (var group in groups)
            Console.WriteLine(group.Report());
        foreach (var group in groups)
            Console.WriteLine(group.WeaponReport());
        Console.WriteLine(EffectReport.Make("weapon", groups, offer => offer.Weapon));
        Console.WriteLine(EffectReport.Make("chapter", groups, offer => offer.Chapter));
        var times = groups.SelectMany(g => g.Rounds).SelectMany(r => r.Offers).Select(o => o.Milliseconds).ToList();
        Console.WriteLine($"An offer takes {Numbers.Median(times):0.0} ms, one of a hundred more than {Numbers.Share(times, 0.99):0.0} ms, the slowest {times.Max():0} ms.");
        string picture = Path.Combine(Path.GetTempPath(), "difficulty.png");
        TensionPlot.Save(groups, picture);
        Console.WriteLine($"{groups.Sum(g => g.Rounds.Count)} rounds in {Stopwatch.GetElapsedTime(start).TotalSeconds:0} s. The board's complexity over the round: {picture}");
    }

    /// <summary>
    /// Gives 0 for a word that is no number, which the callers' test for more than 0 then turns
    /// down.
    /// </summary>
    private static int ToNumber(string word) => int.TryParse(word, CultureInfo.InvariantCulture, out int number) ? number : 0;

    /// <summary>Plays as one of the layer's people, who is no better after a good round, so that the layer stays what it is.</summary>
    private static void PlaySome(RoundGroup group, int seed, bool isRandom)
    {
        using var player = new BotPlayer(group.Bot, seed, isRandom ? BotPlayer.LeaveScriptsAside : null);
        // The upper bound of Next is exclusive, hence the 1. The same seed gives the same best
        // score to every bot in a layer, which keeps them comparable.
        int best = new Random(seed).Next(group.Layer.LowestBest, group.Layer.HighestBest + 1);
        for (int i = 0; i < RoundsAPlayer; i++)
        {
            player.Best = best;
            group.Add(player.Play());
        }
    }
}
