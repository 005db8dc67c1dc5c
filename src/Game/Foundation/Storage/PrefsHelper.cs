namespace Lumaret.Foundation;

/// <summary>Values saved under plain keys, beside the groups of <see cref="DataPrefs"/>.</summary>
public static class PrefsHelper
{
    /// <summary>The default stands for a missing value; an unreadable one gives the type's zero.</summary>
    public static T? GetData<T>(string key, T? defaultValue)
    {
        string text = Host.Current.Store.Get(key, "");
        return text == "" ? defaultValue : StoredJson.TryParse<T>(key, text, out var value) ? value : default;
    }

    public static void SetData<T>(string key, T value) => Host.Current.Store.Set(key, () => RecordJson.Write(value));
}
