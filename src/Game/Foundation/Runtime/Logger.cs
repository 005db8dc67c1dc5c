/*
 * Turns the messages of one channel into lines for the current host's DebugLog and drops those
 * below a threshold. The public methods pick a level and call one of two Write overloads: the one
 * with arguments fills in its template, then hands the text to the other, which filters and
 * writes. The threshold is kept with the host, so loggers of different channels share it.
 */
using System.Globalization;

namespace Lumaret.Foundation.Runtime;

/// <summary>
/// The order counts, since levels are compared as numbers. None stands last, so as a threshold it
/// silences the four before it.
/// </summary>
public enum LogLevel
{
    Log,
    Warning,
    Error,
    Exception,
    None,
}

/// <summary>Notes of one library. They go where those of <see cref="Logging"/> go, from the level on that all share.</summary>
public sealed class Logger(string channel)
{
    private sealed class Shared
    {
        /// <summary>
        /// Starts as Log, the enum's zero, which lets every level through.
        /// </summary>
        public LogLevel Level { get; set; }
    }

    public static Logger GlobalLogger { get; } = new("GlobalLogger");

    /// <summary>The least level that is written.</summary>
    public static LogLevel Level
    {
        get => Host.Current.Single<Shared>().Level;
        set => Host.Current.Single<Shared>().Level = value;
    }

    public void Log(string? message) => Write(LogLevel.Log, message);

    public void LogFormat(string format, params object?[] args) => Write(LogLevel.Log, format, args);

    public void Warning(string? message) => Write(LogLevel.Warning, message);

    public void WarningFormat(string format, params object?[] args) => Write(LogLevel.Warning, format, args);

    public void Error(string? message) => Write(LogLevel.Error, message);

    public void ErrorFormat(string format, params object?[] args) => Write(LogLevel.Error, format, args);

    public void LogException(string? message) => Write(LogLevel.Exception, message);

    public void LogException(Exception exception) => Write(LogLevel.Exception, exception.ToString());

    public void LogExceptionFormat(string format, params object?[] args) => Write(LogLevel.Exception, format, args);

    private void Write(LogLevel level, string format, object?[] args)
    {
        // Checked before formatting, so that a dropped note costs no string work.
        if (level < Level)
            return;
        string message;
        try
        {
            message = string.Format(CultureInfo.InvariantCulture, format, args);
        }
        catch (FormatException)
        {
            message = format; // a slip in a note must not hurt its writer
        }
        Write(level, message);
    }

    private void Write(LogLevel level, string? message)
    {
        // A warning "late" on channel "Net" becomes "[Warning] Net-late"; at level Log it is
        // "Net-late".
        if (level >= Level && !string.IsNullOrEmpty(message))
            Host.Current.Single<DebugLog>().Add($"{(level == LogLevel.Log ? "" : $"[{level}] ")}{channel}-{message}");
    }
}
