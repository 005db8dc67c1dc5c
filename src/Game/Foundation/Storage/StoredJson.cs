using Newtonsoft.Json.Linq;

namespace Lumaret.Foundation;

/// <summary>Reads values from the store, where a damaged one must cost only itself, and so must a damaged member of a record.</summary>
internal static class StoredJson
{
    public static T Read<T>(KeyValueStore store, string key, T defaultValue) => Read(store, key, defaultValue, out _);

    public static T Read<T>(KeyValueStore store, string key, T defaultValue, out bool isWhole)
    {
        string text = store.Get(key, "");
        isWhole = true;
        if (text == "")
            return defaultValue;
        if (TryParse<T>(key, text, out var value))
            return value ?? defaultValue;
        isWhole = false;
        store.Set(key + ".unreadable", text); // the entry itself is overwritten at the next save
        return TryParseSoundMembers(text, out value) ? value ?? defaultValue : defaultValue;
    }

    public static bool TryParse<T>(string key, string text, out T? value)
    {
        if (TryReadQuietly(text, out value, out string problem))
            return true;
        Logging.LogError($"The saved value \"{key}\" cannot be read: {problem}");
        return false;
    }

    /// <summary>Reads a record as if the members that do not fit had been left out, so that they keep the constructor's values.</summary>
    private static bool TryParseSoundMembers<T>(string text, out T? value)
    {
        value = default;
        if (!TryReadQuietly<JObject>(text, out var record, out _) || record == null)
            return false;
        foreach (var member in record.Properties().ToList())
            if (!TryReadQuietly<T>(new JObject(member).ToString(), out _, out _))
                member.Remove();
        return TryReadQuietly(record.ToString(), out value, out _);
    }

    private static bool TryReadQuietly<T>(string text, out T? value, out string problem)
    {
        try
        {
            (value, problem) = (RecordJson.Read<T>(text), "");
            return true;
        }
        catch (Exception e) // a damaged text can break a record's own setters, too
        {
            (value, problem) = (default, e.Message);
            return false;
        }
    }
}
