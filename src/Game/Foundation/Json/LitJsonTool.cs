using System.Globalization;

namespace Lumaret.Foundation;

/// <summary>
/// Reads values of a JSON text. A missing key gives the default; a value of the wrong form throws, so that whoever reads a
/// text from outside keeps what it had (see <see cref="RemoteSettings{T}"/>).
/// </summary>
public static class LitJsonTool
{
    public static JsonTree ToObject(string json) => JsonTree.Parse(json);

    /// <summary>A text without its quotes, a list as JSON.</summary>
    public static string GetStringValue(JsonTree? data, string key, string defaultValue) => data?[key]?.Text ?? defaultValue;

    public static int GetIntValue(JsonTree? data, string key, int defaultValue) =>
        data?[key] is { } value ? int.Parse(value.Text, CultureInfo.InvariantCulture) : defaultValue;

    public static float GetFloatValue(JsonTree? data, string key, float defaultValue) => data?[key] is { } value ? GetFloatValue(value) : defaultValue;

    public static float GetFloatValue(JsonTree value) => float.Parse(value.Text, CultureInfo.InvariantCulture);

    public static bool GetBoolValue(JsonTree? data, string key, bool defaultValue) => data?[key] is { } value ? bool.Parse(value.Text) : defaultValue;

    /// <summary>The value when it is an object, else null.</summary>
    public static JsonTree? GetJsonDataValue(JsonTree? data, string key) => data?[key] is { Kind: JsonKind.Object } value ? value : null;

    /// <summary>Fills the list with the integers of an array, leaving out what is none. Without an array the list stays as it is.</summary>
    public static List<int> GetIntArrayValue(JsonTree? data, string key, List<int>? list = null)
    {
        list ??= [];
        if (ArrayOf(data, key) is not { } elements)
            return list;
        list.Clear();
        foreach (var element in elements)
            if (int.TryParse(element.Text, CultureInfo.InvariantCulture, out int number))
                list.Add(number);
        return list;
    }

    public static List<float> GetFloatArrayValue(JsonTree? data, string key, List<float>? list = null)
    {
        list ??= [];
        if (ArrayOf(data, key) is not { } elements)
            return list;
        list.Clear();
        list.AddRange(elements.Select(GetFloatValue));
        return list;
    }

    public static List<string>? GetStringArrayValue(JsonTree? data, string key, List<string>? defaultValue) =>
        ArrayOf(data, key)?.Select(e => e.Text).ToList() ?? defaultValue;

    private static IEnumerable<JsonTree>? ArrayOf(JsonTree? data, string key) => data?[key] is { Kind: JsonKind.Array } value ? value.Values : null;
}
