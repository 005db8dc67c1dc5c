using System.Globalization;

namespace Lumaret.Foundation;

/// <summary>Arrays and lists. What is drawn here belongs to the game's rules.</summary>
public static class ArrayTools
{
    private static Random Random => Host.Current.Random;

    /// <summary>The integers of a separated text. Pieces that are none are left out.</summary>
    public static int[] SplitStringToIntArray(string? text, char symbol)
    {
        var numbers = new List<int>();
        foreach (string piece in (text ?? "").Split(symbol))
            if (int.TryParse(piece, CultureInfo.InvariantCulture, out int number))
                numbers.Add(number);
        return [.. numbers];
    }

    /// <summary>Counts one more for a key, where there is a map to count in.</summary>
    public static void DicAddCounter<TKey>(Dictionary<TKey, int>? map, TKey key) where TKey : notnull
    {
        if (map != null)
            map[key] = map.GetValueOrDefault(key) + 1;
    }

    /// <summary>The element at an index, or the one at the nearer end; the type's zero when there is none at all.</summary>
    public static T? GetValueSafe<T>(IReadOnlyList<T>? list, int index) =>
        list is { Count: > 0 } ? list[Math.Clamp(index, 0, list.Count - 1)] : default;

    public static T? RandomChoice<T>(IReadOnlyList<T> list, T? defaultValue = default) =>
        list.Count == 0 ? defaultValue : list[Random.Next(list.Count)];

    /// <summary>An element drawn by weight.</summary>
    /// <param name="getWeight">The weight at an index. It is asked twice and must answer the same.</param>
    public static T? RandomChoice<T>(IReadOnlyList<T> list, Func<int, float> getWeight, T? defaultValue = default)
    {
        if (list.Count == 0)
            return defaultValue;
        float sum = 0;
        for (int i = 0; i < list.Count; i++)
            sum += getWeight(i);
        float drawn = Random.NextSingle() * sum;
        for (int i = 0; i < list.Count; i++)
        {
            drawn -= getWeight(i);
            if (drawn < 0)
                return list[i];
        }
        Logging.LogError("The weights have changed while one was drawn.");
        return list[Random.Next(list.Count)];
    }

    /// <summary>Puts the elements into a random order.</summary>
    public static void Shuffle<T>(IList<T> list)
    {
        for (int i = list.Count - 1; i > 0; i--)
        {
            int j = Random.Next(i + 1);
            (list[i], list[j]) = (list[j], list[i]);
        }
    }
}
