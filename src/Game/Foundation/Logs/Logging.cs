namespace Lumaret.Foundation;

/// <summary>Notes for developers. A player sees none of them; <see cref="DebugLog"/> keeps the last ones.</summary>
public static class Logging
{
    public static void Log(string message, params object?[] args) => Add("", message, args);

    public static void LogWarning(string message, params object?[] args) => Add("warning: ", message, args);

    public static void LogError(string message, params object?[] args) => Add("error: ", message, args);

    public static void LogError(Exception exception) => Add("error: ", exception.ToString(), []);

    private static void Add(string kind, string message, object?[] args) => Host.Current.Single<DebugLog>().Add(kind + message + string.Join(' ', args));
}
