using System.Globalization;

namespace Lumaret.Foundation;

/// <summary>Numbers and settings from text that may be anything: what cannot be read gives the default.</summary>
public static class ParseTools
{
    public static int ParseInt(string? valueStr, int defaultValue) =>
        int.TryParse(valueStr, CultureInfo.InvariantCulture, out int value) ? value : defaultValue;

    /// <summary>One value of a JSON object as text.</summary>
    public static string GetConfigString(string jsonString, string key, string defaultValue) =>
        RemoteText.TryParse(key, jsonString, JsonTree.Parse, out var config) && config[key] is { } value ? TextOf(value) : defaultValue;

    public static int GetConfigInt(string jsonString, string key, int defaultValue) => ParseInt(GetConfigString(jsonString, key, ""), defaultValue);

    private static string TextOf(JsonTree value) => value.Kind switch
    {
        JsonKind.Real => StringTools.ToString(LitJsonTool.GetFloatValue(value)),
        JsonKind.Bool => value.Text == "true" ? "True" : "False",
        _ => value.Text,
    };
}
