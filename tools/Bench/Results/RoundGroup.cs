using System.Collections.Concurrent;
using Lumaret.Studio;

namespace Lumaret.Bench;

/// <summary>All rounds of one kind of player in one layer, and what can be said of them.</summary>
internal sealed class RoundGroup(Bot bot, Layer layer)
{
    public const string Head =
        "layer         bot       endless rounds |  score 10%   half    90% | trays 10%  half   90% | clears | streak | waves 25% half 75% | <12 trays  <5 unfair | kind end | near best  new | unended";

    // Weapons that are there to help.
    private static readonly int[] KindWeapons = [400, 405, 409, 412, 1201, 1202, 1203];

    private readonly ConcurrentBag<BotRound> rounds = [];

    public Bot Bot => bot;

    public Layer Layer => layer;

    public IReadOnlyCollection<BotRound> Rounds => rounds;

    /// <summary>May be called from several threads.</summary>
    public void Add(BotRound round) => rounds.Add(round);

    /// <summary>A line for the rounds that kept to their script, one for those that became endless, and one for both.</summary>
    public string Report()
    {
        string[] lines =
        [
            Line("no", [.. rounds.Where(r => !r.WasEndless)]),
            Line("yes", [.. rounds.Where(r => r.WasEndless)]),
            Line("all", [.. rounds]),
        ];
        return string.Join('\n', lines.Where(l => l != ""));
    }

    /// <summary>Which weapons made the offers, and which the last ones, in percent.</summary>
    public string WeaponReport()
    {
        var offers = rounds.SelectMany(r => r.Offers).CountBy(o => o.Weapon).ToDictionary();
        var ends = rounds.Where(r => r.IsOver).CountBy(r => r.Offers[^1].Weapon).ToDictionary();
        float all = offers.Values.Sum(), over = Math.Max(1, ends.Values.Sum());
        return $"{layer.Name,-13} {bot.Name,-9} offers (ends) by weapon: " + string.Join(", ", offers
            .OrderByDescending(w => w.Value)
            .Select(w => $"{w.Key}: {100 * w.Value / all:0.#} ({100 * ends.GetValueOrDefault(w.Key) / over:0.#})"));
    }

    private string Line(string endless, List<BotRound> some)
    {
        if (some.Count == 0)
            return "";
        string Quantiles(Func<BotRound, double> value, int width, params double[] shares) =>
            string.Concat(shares.Select(s => $"{Numbers.Share(some.Select(value), s):0}".PadLeft(width)));
        string Percent(Func<BotRound, bool> test, int width) => $"{100f * some.Count(test) / some.Count:0.0}".PadLeft(width);

        return $"{layer.Name,-13} {bot.Name,-9} {endless,-7} {some.Count,6} |"
            + Quantiles(r => r.Score, 8, 0.1, 0.5, 0.9) + "   |"
            + Quantiles(r => r.Offers.Count, 7, 0.1, 0.5, 0.9) + "  |"
            + $"{some.Sum(r => r.Clears) / (double)some.Sum(r => r.Offers.Count),7:0.00} |"
            + Quantiles(r => r.BestStreak, 7, 0.5) + " |"
            + Quantiles(r => Waves.Count(r.Offers), 6, 0.25, 0.5, 0.75) + " |"
            + Percent(r => r.IsOver && r.Offers.Count < 12, 10)
            + Percent(r => r.IsOver && r.Offers.Count < 5 && !r.Offers[^1].IsSolvable, 11) + " |"
            + Percent(r => r.IsOver && !r.Offers[^1].IsSolvable && KindWeapons.Contains(r.Offers[^1].Weapon), 9) + " |"
            + Percent(r => r.IsNearBest, 9)
            + Percent(r => r.Score > r.Best, 7) + " |"
            + Percent(r => !r.IsOver, 6);
    }
}
