using System.Globalization;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Lumaret.Startup;

/// <summary>
/// One parameter of an experiment: mostly a JSON text, of which a reader takes one member. Each read asks anew.
/// </summary>
/// <param name="Default">Holds where this player is in no variation.</param>
public readonly record struct Parameter(string Topic, string Variation, string Default)
{
    /// <summary>Whether an unreadable reply or member is logged and gives the fallback. Otherwise the reader's caller hears of it.</summary>
    public bool IsForgiving { get; init; }

    /// <summary>Look for members inside this one; without it every member is absent.</summary>
    private string? Outer { get; init; }

    public string Text => PlatformBridge.GetStringToTestNow(Topic, Variation, Default);

    public int Int(string key, int fallback) => Take(key, ToInt, fallback);

    public float Float(string key, float fallback) => Take(key, ToFloat, fallback);

    public bool Bool(string key, bool fallback) => Take(key, static value => bool.Parse(ToText(value)), fallback);

    /// <summary>A list or an object comes as its JSON text.</summary>
    public string String(string key, string fallback) => Take(key, ToText, fallback);

    /// <summary>Entries that are no integers are left out, as is a member that is no list.</summary>
    public List<int> Ints(string key, params int[] fallback) => Take(key, value => value is JArray list ? ToInts(list) : [.. fallback], [.. fallback]);

    /// <summary>Null when there is no such object.</summary>
    public JObject? Object(string key) => Take<JObject?>(key, static value => value as JObject, null);

    /// <summary>The whole reply; empty when it is forgiven.</summary>
    public JObject Tree => Read(static tree => tree, []);

    public Parameter In(string outer) => this with { Outer = outer };

    /// <summary>Many readers are switches: on is exactly 1.</summary>
    public bool IsOn(string key, int fallback = 0) => Int(key, fallback) == 1;

    private T Take<T>(string key, Func<JToken, T> convert, T fallback) =>
        Read(tree => tree.TryGetValue(key, out var value) && value.Type != JTokenType.Null ? convert(value) : fallback, fallback);

    private T Read<T>(Func<JObject, T> take, T fallback)
    {
        try
        {
            using var reader = new JsonTextReader(new StringReader(Text)) { DateParseHandling = DateParseHandling.None };
            var tree = JObject.Load(reader);
            return take(Outer == null ? tree : tree[Outer] as JObject ?? []);
        }
        catch (Exception e) when (IsForgiving && e is JsonException or FormatException or OverflowException)
        {
            Host.Current.Warn($"Parameter {Topic} {Variation} cannot be read: {e.Message}");
            return fallback;
        }
    }

    private static int ToInt(JToken value) => int.Parse(ToText(value), CultureInfo.InvariantCulture);

    private static float ToFloat(JToken value) => float.Parse(ToText(value), CultureInfo.InvariantCulture);

    private static List<int> ToInts(JArray list) => [.. list.Where(static entry => entry.Type == JTokenType.Integer).Select(ToInt)];

    private static string ToText(JToken value) =>
        value is JValue { Value: { } plain } ? Convert.ToString(plain, CultureInfo.InvariantCulture) ?? "" : value.ToString(Formatting.None);
}
