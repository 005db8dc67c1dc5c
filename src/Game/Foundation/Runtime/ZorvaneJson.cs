/*
 * Converts between JSON text and plain .NET collections. Reading goes through Newtonsoft's token
 * tree, which Plain then turns into dictionaries and lists; writing hands the value straight to
 * the serializer. JSON errors in either direction are logged and give null.
 */
using System.Text;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Lumaret.Foundation.Runtime;

/// <summary>JSON without record types: dictionaries, lists, texts, longs, doubles, flags and null.</summary>
public static class ZorvaneJson
{
    private static readonly Logger Log = new("ZorvaneJson");
    /// <summary>
    /// Without this date setting, texts that look like dates would come back as DateTime. Nesting
    /// deeper than 64 fails the read and so ends as null.
    /// </summary>
    private static readonly JsonSerializerSettings Settings = new() { DateParseHandling = DateParseHandling.None, MaxDepth = 64 };

    public static object? Deserialize(byte[]? bytes) => Deserialize(bytes == null ? "" : Encoding.UTF8.GetString(bytes));

    /// <summary>Null for an empty text, and for one that is no JSON, which is logged.</summary>
    public static object? Deserialize(string? text)
    {
        try
        {
            return string.IsNullOrEmpty(text) ? null : Plain(JsonConvert.DeserializeObject<JToken>(text, Settings));
        }
        catch (JsonException e)
        {
            Log.LogException(e);
            return null;
        }
    }

    public static string? Serialize(object? value, bool humanReadable = false)
    {
        try
        {
            // A null value gives the text "null"; a null result means failure.
            return JsonConvert.SerializeObject(value, humanReadable ? Formatting.Indented : Formatting.None, Settings);
        }
        catch (JsonException e)
        {
            Log.LogException(e);
            return null;
        }
    }

    /// <summary>
    /// Works from the outside in: {"a":[1,2.5]} becomes a dictionary whose "a" is a list of the
    /// long 1 and the double 2.5.
    /// </summary>
    private static object? Plain(JToken? token) => token switch
    {
        JObject members => members.Properties().ToDictionary(m => m.Name, m => Plain(m.Value)),
        JArray elements => elements.Select(Plain).ToList(),
        JValue value => value.Value,
        _ => null,
    };
}
