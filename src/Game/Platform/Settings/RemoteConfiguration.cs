using System.Text.Json;

namespace Lumaret.Platform;

/// <summary>
/// What is set from outside the program: configuration keys, and the variations of experiments that this player is in.
/// The file that ships with the game lists only what differs from the built-in defaults. Nothing here is cached
/// elsewhere, so a change shows at the next read.
/// </summary>
public sealed class RemoteConfiguration
{
    private const string ShippedFile = "config/remote.json";

    private static readonly JsonDocumentOptions Tolerant = new() { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true };

    private readonly Dictionary<string, string> keys = [];
    private readonly Dictionary<(string Topic, string Variation), string> variations = [];

    public RemoteConfiguration() => Read(ShippedFile, Host.Current.Assets.Text);

    /// <summary>Takes a second file over the shipped one, for trying things out. Nothing happens when there is none.</summary>
    public void ReadFile(string file)
    {
        if (File.Exists(file))
            Read(file, File.ReadAllText);
    }

    /// <summary>Empty where nothing is set.</summary>
    public string Get(string key) => keys.GetValueOrDefault(key, "");

    public string Get(string topic, string variation) => variations.GetValueOrDefault((topic, variation), "");

    public void Set(string key, string value) => keys[key] = value;

    public void Set(string topic, string variation, string value) => variations[(topic, variation)] = value;

    private void Read(string file, Func<string, string> load)
    {
        try
        {
            using var document = JsonDocument.Parse(load(file), Tolerant);
            foreach (var key in Members(document.RootElement, "keys"))
                Set(key.Name, TextOf(key.Value));
            foreach (var topic in Members(document.RootElement, "experiments"))
                foreach (var variation in topic.Value.EnumerateObject())
                    Set(topic.Name, variation.Name, TextOf(variation.Value));
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or JsonException or InvalidOperationException) // the last: JSON of another form
        {
            Host.Current.Warn($"{file} cannot be read, what was set before holds: {e.Message}");
        }
    }

    private static JsonElement.ObjectEnumerator Members(JsonElement root, string name) =>
        root.TryGetProperty(name, out var members) ? members.EnumerateObject() : default;

    private static string TextOf(JsonElement value) => value.ValueKind == JsonValueKind.String ? value.GetString() ?? "" : value.GetRawText();
}
