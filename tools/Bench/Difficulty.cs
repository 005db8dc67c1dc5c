using System.Diagnostics;
using System.Globalization;
using Lumaret.Bench.Bots;

namespace Lumaret.Bench;

internal sealed class Difficulty : IMeasurement
{
    private const int RoundsAPlayer = 10;

    public string Summary => "how rounds go for three kinds of player in each layer. Words: the rounds for each (500), a bot's name, \"random\" for weapon 0 alone";

    public void Run(string[] args)
    {
        int rounds = args.Select(a => int.TryParse(a, CultureInfo.InvariantCulture, out int n) ? n : 0).FirstOrDefault(n => n > 0, 500);
        bool isRandom = args.Contains("random");
        var bots = Bot.All.Where(b => args.Contains(b.Name)).DefaultIfEmpty().First() is { } one ? [one] : Bot.All;

        long start = Stopwatch.GetTimestamp();
        var groups = (from layer in isRandom ? Layer.All[..1] : Layer.All from bot in bots select new RoundGroup(bot, layer)).ToList();
        var players = (from seed in Enumerable.Range(1, (rounds + RoundsAPlayer - 1) / RoundsAPlayer) from g in groups select (g, seed)).ToList();
        Parallel.ForEach(players, player => player.g.Add(BotPlayer.Play(player.g.Bot, player.g.Layer, player.seed, RoundsAPlayer, isRandom)));

        Console.WriteLine(RoundGroup.Head);
        foreach (var group in groups)
            Console.WriteLine(group.Report());
        foreach (var group in groups)
            Console.WriteLine(group.WeaponReport());
        string picture = Path.Combine(Path.GetTempPath(), "difficulty.png");
        TensionPlot.Save(groups, picture);
        Console.WriteLine($"{groups.Sum(g => g.Rounds.Count)} rounds in {Stopwatch.GetElapsedTime(start).TotalSeconds:0} s. The board's complexity over the round: {picture}");
    }
}
