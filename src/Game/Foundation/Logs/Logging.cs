namespace Lumaret.Foundation;

/// <summary>Notes for developers. A player sees none of them; <see cref="DebugLog"/> keeps the last ones.</summary>
public static class Logging
{
    /// <summary>So begins the note of an error.</summary>
    public const string Error = "error: ";

    public static void Log(string message) => Add(message);

    public static void LogWarning(string message) => Add($"warning: {message}");

    public static void LogError(string message) => Add(Error + message);

    public static void LogError(Exception exception) => LogError(exception.ToString());

    private static void Add(string line) => Host.Current.Single<DebugLog>().Add(line);
}
