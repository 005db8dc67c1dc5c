namespace Lumaret.Generation;

/// <summary>
/// The numbers that all conditions are written with: [v] is exactly v, [low, high] includes both ends, [low, -1] has no
/// upper end. Numbers after the second say nothing. What an empty list means, and whether a single number is scaled,
/// is where the two condition languages differ, so each decides it for itself.
/// </summary>
internal static class NumberList
{
    private const float Open = -1;

    /// <summary>Throws when the text is no list of numbers.</summary>
    public static float[] Parse(string json) => RecordJson.Read<float[]>(json) ?? throw new FormatException($"No list of numbers: \"{json}\"");

    /// <summary>Whether the value lies between the first two numbers, each taken times the scale.</summary>
    public static bool IsBetween(float value, IReadOnlyList<float> numbers, float scale) =>
        numbers[0] * scale <= value && (numbers[1] == Open || value <= numbers[1] * scale);
}
