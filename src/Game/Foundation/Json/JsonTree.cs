using System.Globalization;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Lumaret.Foundation;

public enum JsonKind
{
    Object,
    Array,
    Text,
    Int,
    Long,
    Real,
    Bool,
    Null,
}

/// <summary>A value of a JSON text. An object keeps its keys in the order of the text, which decides how rules apply.</summary>
public sealed class JsonTree
{
    private readonly JToken token;

    private JsonTree(JToken token) => this.token = token;

    /// <summary>What the value is. A number written with a point or an exponent is real, whatever its size.</summary>
    public JsonKind Kind => token.Type switch
    {
        JTokenType.Object => JsonKind.Object,
        JTokenType.Array => JsonKind.Array,
        JTokenType.String => JsonKind.Text,
        JTokenType.Integer => ((JValue)token).Value is long and (< int.MinValue or > int.MaxValue) ? JsonKind.Long : JsonKind.Int,
        JTokenType.Float => JsonKind.Real,
        JTokenType.Boolean => JsonKind.Bool,
        _ => JsonKind.Null,
    };

    public int Count => (token as JContainer)?.Count ?? 0;

    /// <summary>The keys of an object; nothing else has any.</summary>
    public IEnumerable<string> Keys => token is JObject members ? members.Properties().Select(p => p.Name) : [];

    /// <summary>The elements of an array, or the values of an object.</summary>
    public IEnumerable<JsonTree> Values => (token is JObject members ? members.PropertyValues() : token.Children()).Select(t => new JsonTree(t));

    /// <summary>The value's own text: a string without quotes, a number in digits, <c>true</c> or <c>false</c>.</summary>
    public string Text => token switch
    {
        JValue { Value: string text } => text,
        JValue { Value: double number } => number.ToString(CultureInfo.InvariantCulture),
        _ => ToJson(),
    };

    /// <summary>The value of a key, or null when there is none: a written null counts as missing.</summary>
    public JsonTree? this[string key] => token is JObject members && members[key] is { Type: not JTokenType.Null } value ? new JsonTree(value) : null;

    public JsonTree this[int index] => new(token[index] ?? throw new ArgumentOutOfRangeException(nameof(index), index, "There is no such element."));

    /// <summary>Throws a <see cref="JsonException"/> when the text is no JSON, or only the beginning of one.</summary>
    public static JsonTree Parse(string text)
    {
        if (string.IsNullOrWhiteSpace(text))
            throw new JsonReaderException("The text is empty.");
        using var reader = new JsonTextReader(new StringReader(text)) { DateParseHandling = DateParseHandling.None, MaxDepth = 64 };
        var token = JToken.ReadFrom(reader, new JsonLoadSettings()); // a serializer would take what there is of a text that was cut off
        while (reader.Read())
            if (reader.TokenType != JsonToken.Comment)
                throw new JsonReaderException("There is more behind the JSON.");
        return new JsonTree(token);
    }

    /// <summary>The elements of a text that is a list. It throws for any other.</summary>
    public static IEnumerable<JsonTree> ParseList(string text) =>
        Parse(text) is { Kind: JsonKind.Array } list ? list.Values : throw new FormatException("The text is no list.");

    public string ToJson() => token.ToString(Formatting.None);

    public override string ToString() => Text;
}
