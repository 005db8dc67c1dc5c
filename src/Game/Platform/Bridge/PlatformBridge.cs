using System.Globalization;

namespace Lumaret.Platform;

/// <summary>The one gate between the game and what lies outside of it. Here: settings from outside.</summary>
public static partial class PlatformBridge
{
    private static RemoteConfiguration Settings => Host.Current.Single<RemoteConfiguration>();

    /// <summary>A value that is set and says neither true nor false is false. So too below: unreadable numbers are 0.</summary>
    public static bool getConfigBoolean(string keyPath, bool defaultValue) =>
        Settings.Get(keyPath) is { Length: > 0 } value ? bool.TryParse(value, out bool parsed) && parsed : defaultValue;

    public static int getConfigInt(string keyPath, int defaultValue) =>
        Settings.Get(keyPath) is { Length: > 0 } value ? Number(value, 0) : defaultValue;

    public static float getConfigFloat(string keyPath, float defaultValue) =>
        Settings.Get(keyPath) is { Length: > 0 } value ? Number(value, 0f) : defaultValue;

    public static string getConfigString(string keyPath, string defaultValue) =>
        Settings.Get(keyPath) is { Length: > 0 } value ? value : defaultValue;

    /// <summary>A JSON object as text, or nothing.</summary>
    public static string getConfigMap(string keyPath) => Settings.Get(keyPath);

    /// <summary>A JSON list as text, or nothing.</summary>
    public static string getConfigList(string keyPath) => Settings.Get(keyPath);

    /// <summary>The value of the variation that this player is in, usually JSON, or the default.</summary>
    public static string GetStringToTestNow(string topicId, string variationName, string defaultValue) =>
        Settings.Get(topicId, variationName) is { Length: > 0 } value ? value : defaultValue;

    public static double GetDoubleToTestNow(string topicId, string variationName, double defaultValue) =>
        Settings.Get(topicId, variationName) is { Length: > 0 } value ? Number(value, defaultValue) : defaultValue;

    public static bool GetBoolToTestNow(string topicId, string variationName, bool defaultValue) =>
        Settings.Get(topicId, variationName) is { Length: > 0 } value ? bool.TryParse(value, out bool parsed) && parsed : defaultValue;

    private static T Number<T>(string text, T fallback) where T : IParsable<T> =>
        T.TryParse(text, CultureInfo.InvariantCulture, out var value) ? value : fallback;
}
