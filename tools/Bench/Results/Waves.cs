using Lumaret.Studio;

namespace Lumaret.Bench;

/// <summary>Counts how often a round became tense and was relieved again.</summary>
internal static class Waves
{
    private const float Height = 100; // what a player feels, as a difference of complexity
    private const int Smoothing = 2; // trays

    /// <summary>A wave is a rise and a fall of at least <see cref="Height"/>. One that the round's end cuts off does not count.</summary>
    public static int Count(IReadOnlyList<Offer> offers)
    {
        int waves = 0;
        bool isRising = true;
        float turn = float.MaxValue; // the lowest since the last fall, or the highest since the last rise
        for (int i = 0; i + Smoothing <= offers.Count; i++)
        {
            float now = 0;
            for (int k = 0; k < Smoothing; k++)
                now += offers[i + k].Complexity / Smoothing;
            if (isRising ? now - turn >= Height : turn - now >= Height)
            {
                waves += isRising ? 0 : 1;
                (isRising, turn) = (!isRising, now);
            }
            else
            {
                turn = isRising ? Math.Min(turn, now) : Math.Max(turn, now);
            }
        }
        return waves;
    }
}
