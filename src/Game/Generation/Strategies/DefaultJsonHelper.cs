using Newtonsoft.Json.Linq;

namespace Lumaret.Generation.Strategies;

/// <summary>
/// Reads single members of a parsed JSON object. A member that is missing or of another type gives the default, with one
/// exception that callers rely on, see <see cref="GetFloatListValue"/>.
/// </summary>
public static class DefaultJsonHelper
{
    public static int GetIntValue(JToken? data, string key, int defaultValue) =>
        Member(data, key) is { } value && IsInt(value) ? (int)value : defaultValue;

    public static float GetFloatValue(JToken? data, string key, float defaultValue) =>
        Member(data, key) is { Type: JTokenType.Integer or JTokenType.Float } value ? (float)value : defaultValue;

    public static string GetStringValue(JToken? data, string key, string defaultValue) =>
        Member(data, key) is { Type: JTokenType.String } value ? (string)value! : defaultValue;

    public static List<int>? GetIntListValue(JToken? data, string key, List<int>? defaultValue) =>
        Member(data, key) is JArray list && list.All(IsInt) ? [.. list.Select(e => (int)e)] : defaultValue;

    /// <returns>Null, not the default, for a list in which not everything is a number.</returns>
    public static List<float>? GetFloatListValue(JToken? data, string key, List<float>? defaultValue)
    {
        if (Member(data, key) is not JArray list)
            return defaultValue;
        return list.All(e => e.Type == JTokenType.Float || IsInt(e)) ? [.. list.Select(e => (float)e)] : null;
    }

    /// <summary>The strings of a list; what else it holds is left out.</summary>
    public static List<string>? GetStringListValue(JToken? data, string key, List<string>? defaultValue) =>
        Member(data, key) is JArray list ? [.. list.Where(e => e.Type == JTokenType.String).Select(e => (string)e!)] : defaultValue;

    public static JObject? GetJsonDataValue(JToken? data, string key) => Member(data, key) as JObject;

    /// <summary>The elements of a list, or the values of an object.</summary>
    public static List<JToken>? GetJsonDataListValue(JToken? data, string key, List<JToken>? defaultValue) =>
        Member(data, key) is { } value ? GetJsonDataListValue(value) : defaultValue;

    public static List<JToken> GetJsonDataListValue(JToken data) =>
        data is JObject record ? [.. record.PropertyValues()] : [.. data.Children()];

    private static JToken? Member(JToken? data, string key) => (data as JObject)?[key];

    private static bool IsInt(JToken value) => value.Type == JTokenType.Integer && (long)value is >= int.MinValue and <= int.MaxValue;
}
