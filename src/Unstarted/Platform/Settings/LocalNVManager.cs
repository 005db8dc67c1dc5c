using System.Globalization;
using System.Text.Json;

namespace Lumaret.Platform;

/// <summary>
/// A developer's table of experiment values, kept in a file of the player's folder. It can be built from the
/// configuration of the device or recorded from what the game has read; the game itself never asks it.
/// </summary>
public sealed class LocalNVManager(string file)
{
    /// <param name="Id">Names the configuration that the table was built from.</param>
    private sealed record Table(string Id, Dictionary<string, Variations> TopicEntries);

    private sealed record Variations(Dictionary<string, string> VariationValues);

    private static readonly JsonSerializerOptions Form = new() { WriteIndented = true, RespectNullableAnnotations = true, RespectRequiredConstructorParameters = true };

    private readonly Table recorded = new("", []);
    private Table? current;

    /// <summary>Reads the file, when there is one.</summary>
    public void RefreshNV() => current = File.Exists(file) ? ReadFile() : null;

    /// <summary>Builds the table anew, unless the file holds the one of this configuration already.</summary>
    /// <param name="configuration">An object with "json_id" and "topics", of which each has "variations" with a "value".</param>
    public void GenLocalNV(string configuration)
    {
        if (configuration == "")
            return;
        RefreshNV();
        try
        {
            using var document = JsonDocument.Parse(configuration);
            string id = document.RootElement.GetProperty("json_id").ToString();
            if (current?.Id == id)
                return;
            var built = new Table(id, []);
            foreach (var topic in document.RootElement.GetProperty("topics").EnumerateObject())
                if (topic.Value.TryGetProperty("variations", out var variations))
                    built.TopicEntries[topic.Name] = new(variations.EnumerateObject().ToDictionary(v => v.Name, v => v.Value.TryGetProperty("value", out var value) ? value.ToString() : ""));
            Write(current = built);
        }
        catch (Exception e) when (IsOfFileOrForm(e))
        {
            Logging.LogError($"The local experiments cannot be built: {e.Message}");
            current = null;
        }
    }

    /// <summary>Remembers a value for <see cref="RecodeLocalNv"/>.</summary>
    public void RecodeValue(string topicId, string variationName, string value)
    {
        if (!recorded.TopicEntries.TryGetValue(topicId, out var variations))
            recorded.TopicEntries[topicId] = variations = new([]);
        variations.VariationValues[variationName] = value;
    }

    /// <summary>Puts the remembered values in the place of the file's.</summary>
    public void RecodeLocalNv()
    {
        try
        {
            Write(recorded with { Id = current?.Id ?? "" });
            RefreshNV();
        }
        catch (Exception e) when (IsOfFileOrForm(e))
        {
            Logging.LogError($"{file} stays as it was: {e.Message}");
        }
    }

    public void DeleteLocalNV() => File.Delete(file);

    public bool GetStringValue(string topic, string variation, out string value)
    {
        string? known = current?.TopicEntries.GetValueOrDefault(topic)?.VariationValues.GetValueOrDefault(variation);
        value = known ?? "";
        return known != null;
    }

    public bool GetDoubleValue(string topic, string variation, out double value)
    {
        value = 0;
        return GetStringValue(topic, variation, out string text) && double.TryParse(text, CultureInfo.InvariantCulture, out value);
    }

    public bool GetBoolValue(string topic, string variation, out bool value)
    {
        GetStringValue(topic, variation, out string text);
        value = text.ToLowerInvariant() is "t" or "true" or "1";
        return value || text.ToLowerInvariant() is "f" or "false" or "0";
    }

    private Table? ReadFile()
    {
        try
        {
            return JsonSerializer.Deserialize<Table>(File.ReadAllText(file), Form);
        }
        catch (Exception e) when (IsOfFileOrForm(e))
        {
            Logging.LogError($"{file} cannot be read: {e.Message}");
            return null;
        }
    }

    private static bool IsOfFileOrForm(Exception e) =>
        e is IOException or UnauthorizedAccessException or JsonException or KeyNotFoundException or InvalidOperationException;

    private void Write(Table table)
    {
        string beside = file + ".new";
        File.WriteAllText(beside, JsonSerializer.Serialize(table, Form));
        File.Move(beside, file, overwrite: true);
    }
}
