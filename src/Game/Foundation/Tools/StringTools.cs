using System.Globalization;

namespace Lumaret.Foundation;

/// <summary>Numbers as text and back, the same on every player's system.</summary>
public static class StringTools
{
    private const int MostNumbers = 501;

    /// <summary>Without an exponent and without the rounding noise of a float: "0.1".</summary>
    public static string ToString(float number) => Fits(number) ? ToString((decimal)number) : number.ToString(CultureInfo.InvariantCulture);

    public static string ToString(double number) => Fits(number) ? ToString((decimal)number) : number.ToString(CultureInfo.InvariantCulture);

    public static string ToString(decimal number) => number.ToString(CultureInfo.InvariantCulture);

    /// <summary>The numbers with a separator between them. After 501 the rest is left out.</summary>
    public static string NumArrToString<T>(IReadOnlyList<T>? s, char separator) where T : IFormattable
    {
        if (s == null)
            return "";
        string text = string.Join(separator, s.Take(MostNumbers).Select(n => n.ToString(null, CultureInfo.InvariantCulture)));
        return s.Count > MostNumbers ? text + separator : text;
    }

    /// <summary>The record in a JSON text, or a new one when there is none.</summary>
    public static T GetBean<T>(string? jsonString) where T : class, new() =>
        RemoteText.TryParse(typeof(T).Name, jsonString, static text => RecordJson.Read<T>(text), out var bean) ? bean : new T();

    private static bool Fits(double number) => Math.Abs(number) < (double)decimal.MaxValue;
}
