namespace Lumaret.Generation.Strategies;

/// <summary>What the strategies remember between runs.</summary>
internal static class DefaultPlayerPrefsHelper
{
    public static void SaveData<T>(string key, T value)
    {
        PrefsHelper.SetData(key, value);
        Host.Current.Store.Flush();
    }

    /// <returns>The default also for a text that cannot be read.</returns>
    public static T GetData<T>(string key, T defaultValue) => StoredJson.Read(Host.Current.Store, key, defaultValue);
}
