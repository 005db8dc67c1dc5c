using System.Globalization;
using System.Numerics;

namespace Lumaret.Foundation;

/// <summary>Numbers and chance. What is drawn here belongs to the game's rules.</summary>
public static class MathTools
{
    private static Random Random => Host.Current.Random;

    /// <summary>"1,234,567" for every player.</summary>
    public static string ThousandSeparator(long n) => n.ToString("N0", CultureInfo.InvariantCulture);

    /// <summary>Counts from one number to another at constant speed. The timer can be cancelled; then nothing completes.</summary>
    public static GameTimer ConstantSpeedIncrease(long start, long end, float duration, Action<long>? onUpdate, Action<long>? onComplete)
    {
        double speed = (end - start) / (double)duration;
        return Host.Current.Timers.Register(duration, () => onComplete?.Invoke(end), elapsed => onUpdate?.Invoke(start + (long)Math.Floor(speed * elapsed)));
    }

    public static GameTimer ConstantSpeedIncrease(float start, float end, float duration, Action<float>? onUpdate, Action<float>? onComplete)
    {
        float speed = (end - start) / duration;
        return Host.Current.Timers.Register(duration, () => onComplete?.Invoke(end), elapsed => onUpdate?.Invoke(start + speed * elapsed));
    }

    /// <summary>An index drawn by weight; 0 when nothing has a weight.</summary>
    public static int RandomOneIndex(IReadOnlyList<int> weights) =>
        weights.Count == 1 ? 0 : IndexAt(weights, Random.Next(Math.Max(0, weights.Sum())));

    public static int RandomOneIndex(IReadOnlyList<float> weights) =>
        weights.Count == 1 ? 0 : IndexAt(weights, Random.NextSingle() * weights.Sum());

    /// <summary>An element chosen in one pass, or the type's zero when there is none.</summary>
    public static T? SelectRandomElement<T>(IEnumerable<T> stream)
    {
        T? chosen = default;
        int seen = 0;
        foreach (var element in stream)
            if (Random.Next(++seen) == 0)
                chosen = element;
        return chosen;
    }

    /// <summary>The index of an element that matches, or -1 when none does.</summary>
    public static int SelectRandomElement<T>(IReadOnlyList<T> list, Predicate<T> predicate)
    {
        int chosen = -1, seen = 0;
        for (int i = 0; i < list.Count; i++)
            if (predicate(list[i]) && Random.Next(++seen) == 0)
                chosen = i;
        return chosen;
    }

    /// <summary>The quotient with two decimals, halves to even, as reports carry it; 0 for a zero divisor.</summary>
    public static double DivisionRound2(float first, float second) => second == 0 ? 0 : Math.Round((double)(first / second), 2);

    /// <summary>Splits a value into whole portions; the first ones are greater by 1 where it does not come out even.</summary>
    public static int[] DistributeValue(int value, int portions)
    {
        int[] shares = new int[portions];
        for (int i = 0; i < portions; i++)
            shares[i] = value / portions + (i < value % portions ? 1 : 0);
        return shares;
    }

    /// <summary>An integer between two, both included.</summary>
    public static int GetNumFromRange(int min, int max) => Random.Next(min, max + 1);

    // Walks down from the last weight: seeded rounds depend on it.
    private static int IndexAt<T>(IReadOnlyList<T> weights, T drawn) where T : INumber<T>
    {
        for (int i = weights.Count - 1; i >= 0; i--)
        {
            drawn -= weights[i];
            if (drawn < T.Zero)
                return i;
        }
        return 0;
    }
}
