namespace Lumaret.Generation;

/// <summary>
/// Reads single members of a parsed JSON object. A member that is missing or of another type gives the default, with one
/// exception that callers rely on, see <see cref="GetFloatListValue"/>.
/// </summary>
public static class DefaultJsonHelper
{
    public static int GetIntValue(JsonTree? data, string key, int defaultValue) =>
        data?[key] is { Kind: JsonKind.Int } value ? ParseTools.ParseInt(value.Text, defaultValue) : defaultValue;

    public static float GetFloatValue(JsonTree? data, string key, float defaultValue) =>
        data?[key] is { Kind: JsonKind.Int or JsonKind.Long or JsonKind.Real } value ? LitJsonTool.GetFloatValue(value) : defaultValue;

    public static string GetStringValue(JsonTree? data, string key, string defaultValue) =>
        data?[key] is { Kind: JsonKind.Text } value ? value.Text : defaultValue;

    public static List<int>? GetIntListValue(JsonTree? data, string key, List<int>? defaultValue) =>
        data?[key] is { Kind: JsonKind.Array } list && list.Values.All(e => e.Kind == JsonKind.Int)
            ? [.. list.Values.Select(e => ParseTools.ParseInt(e.Text, 0))]
            : defaultValue;

    /// <returns>Null, not the default, for a list in which not everything is a number.</returns>
    public static List<float>? GetFloatListValue(JsonTree? data, string key, List<float>? defaultValue)
    {
        if (data?[key] is not { Kind: JsonKind.Array } list)
            return defaultValue;
        return list.Values.All(e => e.Kind is JsonKind.Int or JsonKind.Real) ? [.. list.Values.Select(LitJsonTool.GetFloatValue)] : null;
    }

    /// <summary>The texts of a list; what else it holds is left out.</summary>
    public static List<string>? GetStringListValue(JsonTree? data, string key, List<string>? defaultValue) =>
        data?[key] is { Kind: JsonKind.Array } list ? [.. list.Values.Where(e => e.Kind == JsonKind.Text).Select(e => e.Text)] : defaultValue;

    public static JsonTree? GetJsonDataValue(JsonTree? data, string key) => LitJsonTool.GetJsonDataValue(data, key);

    /// <summary>The elements of a list, or the values of an object.</summary>
    public static List<JsonTree>? GetJsonDataListValue(JsonTree? data, string key, List<JsonTree>? defaultValue) =>
        data?[key] is { } value ? [.. value.Values] : defaultValue;
}
