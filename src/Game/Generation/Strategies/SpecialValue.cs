using System.Globalization;

namespace Lumaret.Generation;

/// <summary>A number, or the name of a number that only the running game knows, such as the best score.</summary>
public readonly record struct SpecialValue(float Number, string? Keyword = null)
{
    public static SpecialValue Create(string text) =>
        float.TryParse(text, CultureInfo.InvariantCulture, out float number) ? new(number) : new(0, text);

    /// <summary>Here the text of a JSON string is a name even when it spells a number. Null: neither text nor number.</summary>
    public static SpecialValue? Create(JsonTree node) => node.Kind switch
    {
        JsonKind.Text => new(0, node.Text),
        JsonKind.Int or JsonKind.Long or JsonKind.Real => new(LitJsonTool.GetFloatValue(node)),
        _ => null,
    };
}
