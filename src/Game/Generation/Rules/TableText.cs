using Newtonsoft.Json;

namespace Lumaret.Generation;

/// <summary>Rules come as a JSON object with one list of rows. A row that lacks a member fails the whole text.</summary>
internal static class TableText
{
    /// <exception cref="JsonException">The text has another shape.</exception>
    public static List<T> ReadRows<T>(string text, string key) =>
        JsonTree.Parse(text)[key] is { Kind: JsonKind.Array } rows && RecordJson.Read<List<T>>(rows.ToJson()) is { } read
            ? read
            : throw new JsonException($"The list \"{key}\" is missing.");
}
