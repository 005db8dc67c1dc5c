namespace Lumaret.Foundation;

/// <summary>Reads values from the store, where a damaged one must cost only itself.</summary>
internal static class StoredJson
{
    public static T Read<T>(KeyValueStore store, string key, T defaultValue)
    {
        string text = store.Get(key, "");
        if (text == "")
            return defaultValue;
        if (TryParse<T>(key, text, out var value))
            return value ?? defaultValue;
        store.Set(key + ".unreadable", text); // the entry itself is overwritten at the next save
        return defaultValue;
    }

    public static bool TryParse<T>(string key, string text, out T? value)
    {
        try
        {
            value = RecordJson.Read<T>(text);
            return true;
        }
        catch (Exception e) // a damaged text can break a record's own setters, too
        {
            Logging.LogError($"The saved value \"{key}\" cannot be read: {e.Message}");
            value = default;
            return false;
        }
    }
}
