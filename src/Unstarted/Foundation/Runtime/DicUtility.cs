using System.Diagnostics.CodeAnalysis;
using System.Globalization;

namespace Lumaret.Foundation.Runtime;

/// <summary>Reads values of the dictionaries that <see cref="ZorvaneJson"/> gives. A value of another kind is converted where that makes sense.</summary>
public static class DicUtility
{
    /// <summary>A number beyond the range of an integer gives its end.</summary>
    public static bool TryGetInt(IReadOnlyDictionary<string, object?>? dictionary, string key, out int value)
    {
        bool isNumber = TryGetLong(dictionary, key, out long number);
        value = (int)Math.Clamp(number, int.MinValue, int.MaxValue);
        return isNumber;
    }

    /// <summary>A fraction is cut off.</summary>
    public static bool TryGetLong(IReadOnlyDictionary<string, object?>? dictionary, string key, out long value)
    {
        object? stored = dictionary?.GetValueOrDefault(key);
        if (stored is float or double)
            value = (long)Convert.ToDouble(stored, CultureInfo.InvariantCulture); // never beyond the range
        else
            return long.TryParse(TextOf(stored), CultureInfo.InvariantCulture, out value);
        return true;
    }

    public static bool TryGetFloat(IReadOnlyDictionary<string, object?>? dictionary, string key, out float value)
    {
        bool isNumber = TryGetDouble(dictionary, key, out double number);
        value = (float)number;
        return isNumber;
    }

    public static bool TryGetDouble(IReadOnlyDictionary<string, object?>? dictionary, string key, out double value) =>
        double.TryParse(TextOf(dictionary?.GetValueOrDefault(key)), CultureInfo.InvariantCulture, out value);

    public static bool TryGetString(IReadOnlyDictionary<string, object?>? dictionary, string key, [NotNullWhen(true)] out string? value) =>
        (value = TextOf(dictionary?.GetValueOrDefault(key))) != null;

    private static string? TextOf(object? stored) => Convert.ToString(stored, CultureInfo.InvariantCulture) is { } text && stored != null ? text : null;
}
