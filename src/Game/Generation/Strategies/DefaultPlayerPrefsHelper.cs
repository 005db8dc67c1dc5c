using Newtonsoft.Json;

namespace Lumaret.Generation.Strategies;

/// <summary>What the strategies remember between runs.</summary>
internal static class DefaultPlayerPrefsHelper
{
    public static void SaveData<T>(string key, T value)
    {
        Host.Current.Store.Set(key, JsonConvert.SerializeObject(value));
        Host.Current.Store.Flush();
    }

    /// <returns>The default also for a text that cannot be read.</returns>
    public static T GetData<T>(string key, T defaultValue)
    {
        try
        {
            return JsonConvert.DeserializeObject<T>(Host.Current.Store.Get(key, "")) ?? defaultValue;
        }
        catch (JsonException e)
        {
            Host.Current.Warn($"The stored \"{key}\" cannot be read and starts anew: {e.Message}");
            return defaultValue;
        }
    }
}
