/*
 * Makes a text table with a row for each weapon or chapter and a block of columns for each bot.
 * Make pools a bot's rounds from all groups, EffectsIn turns each offer into an Effect under the
 * key that keyOf gives, and Describe condenses those of one key.
 */
using Lumaret.Studio;

namespace Lumaret.Bench;

/// <summary>What weapons or chapters do to players: how often a round ends with them, and how they change the board.</summary>
internal static class EffectReport
{
    private readonly record struct Effect(int Key, bool HasWorked, bool IsEnd, float Change);

    /// <param name="keyOf">Tells the weapon or the chapter of an offer.</param>
    public static string Make(string title, IReadOnlyList<RoundGroup> groups, Func<Offer, int> keyOf)
    {
        var bots = groups.GroupBy(g => g.Bot)
            .Select(b => (b.Key.Name, Effects: b.SelectMany(g => g.Rounds).SelectMany(r => EffectsIn(r, keyOf)).ToLookup(e => e.Key)))
            .ToList();
        var lines = new List<string> { $"{title,-8}" + string.Concat(bots.Select(b => $" | {b.Name,-9}  offers  worked in 1000  ends in 1000  complexity")) };
        // Keys are gathered from all bots; for one that a bot never met, its lookup gives an empty
        // sequence.
        foreach (int key in bots.SelectMany(b => b.Effects.Select(e => e.Key)).Distinct().Order())
            lines.Add($"{key,-8}" + string.Concat(bots.Select(b => Describe([.. b.Effects[key]]))));
        return string.Join('\n', lines);
    }

    /// <summary>
    /// The empty case comes first because Average throws on an empty list. Otherwise 3 of 400
    /// offers show as 7.5 in 1000.
    /// </summary>
    private static string Describe(List<Effect> effects) => effects.Count == 0
        ? " |" + new string(' ', 58)
        : $" | {effects.Count,17}  {1000f * effects.Count(e => e.HasWorked) / effects.Count,14:0.0}  {1000f * effects.Count(e => e.IsEnd) / effects.Count,12:0.0}  {effects.Average(e => e.Change),10:+0;-0}";

    /// <summary>
    /// The change is the next offer's complexity less this one's: 120 followed by 90 gives -30. The
    /// last offer has no next one, so it counts as 0, and it alone can be an end, if the round is
    /// over.
    /// </summary>
    private static IEnumerable<Effect> EffectsIn(BotRound round, Func<Offer, int> keyOf) =>
        round.Offers.Select((offer, i) => i + 1 < round.Offers.Count
            ? new Effect(keyOf(offer), offer.HasWorked, false, round.Offers[i + 1].Complexity - offer.Complexity)
            : new Effect(keyOf(offer), offer.HasWorked, round.IsOver, 0));
}
