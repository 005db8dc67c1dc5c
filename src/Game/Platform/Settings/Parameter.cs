using Newtonsoft.Json;

namespace Lumaret.Platform;

/// <summary>
/// One parameter of an experiment: mostly a JSON text, of which a reader takes one member. Each read asks anew. An unreadable
/// reply or member is logged and gives the fallback: many are read in the midst of a turn, which must go on.
/// </summary>
/// <param name="BuiltIn">Holds where this player is in no variation. A long text stands in a file instead, see <see cref="File"/>.</param>
public readonly record struct Parameter(string Topic, string Variation, string? BuiltIn = null)
{
    /// <summary>
    /// The file below Assets/config that holds in the place of a built-in text; when nothing is said, it is named like the variation.
    /// </summary>
    public string? File { get; init; }

    public string Default => BuiltIn ?? ConfigTexts.Get(File ?? Variation);

    /// <summary>The member in which the others are looked up; without it all of them are missing.</summary>
    private string? Outer { get; init; }

    public string Text => PlatformBridge.GetStringToTestNow(Topic, Variation, Default);

    public Parameter In(string outer) => this with { Outer = outer };

    public int Int(string key, int fallback) => Read(tree => LitJsonTool.GetIntValue(tree, key, fallback), fallback);

    public float Float(string key, float fallback) => Read(tree => LitJsonTool.GetFloatValue(tree, key, fallback), fallback);

    public bool Bool(string key, bool fallback) => Read(tree => LitJsonTool.GetBoolValue(tree, key, fallback), fallback);

    /// <summary>A list comes as its JSON text.</summary>
    public string String(string key, string fallback) => Read(tree => LitJsonTool.GetStringValue(tree, key, fallback), fallback);

    /// <summary>A member that is no list counts as missing.</summary>
    public List<int> Ints(string key, params int[] fallback) => Read(tree => LitJsonTool.GetIntArrayValue(tree, key, [.. fallback]), [.. fallback]);

    /// <summary>Null when there is no such object.</summary>
    public JsonTree? Object(string key) => Read(tree => LitJsonTool.GetJsonDataValue(tree, key), null);

    /// <summary>Many readers are switches: on is exactly 1.</summary>
    public bool IsOn(string key, int fallback = 0) => Int(key, fallback) == 1;

    private T Read<T>(Func<JsonTree?, T> take, T fallback)
    {
        try
        {
            var tree = LitJsonTool.ToObject(Text);
            return take(Outer == null ? tree : tree[Outer]);
        }
        catch (Exception e) when (e is JsonException or FormatException or OverflowException)
        {
            Logging.LogError($"Parameter {Topic} {Variation} cannot be read: {e.Message}");
            return fallback;
        }
    }
}
