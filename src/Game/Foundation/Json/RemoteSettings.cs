namespace Lumaret.Foundation;

/// <summary>
/// Settings that come as text from outside the program. A new text is parsed whole before it replaces anything: one that
/// cannot be read is logged, and what was read last stays.
/// </summary>
/// <param name="name">Names the settings in the log.</param>
/// <param name="parse">Makes the settings from a text. It may throw whatever a bad text provokes.</param>
/// <param name="builtIn">The text that holds until another has been read.</param>
public sealed class RemoteSettings<T>(string name, Func<string, T> parse, string builtIn) where T : class
{
    private T? value;

    public T Value => value ??= ReadBuiltIn();

    /// <returns>Whether the text could be read.</returns>
    public bool Refresh(string? text)
    {
        if (!RemoteText.TryParse(name, text, parse, out var parsed))
            return false;
        value = parsed;
        return true;
    }

    /// <summary>There is nothing to go on with when this one is bad, but it shall say which it is.</summary>
    private T ReadBuiltIn()
    {
        try
        {
            return parse(builtIn);
        }
        catch (Exception e)
        {
            throw new InvalidDataException($"The settings \"{name}\" cannot be read: {e.Message}", e);
        }
    }
}

/// <summary>Reads texts from outside the program for those who keep the result themselves.</summary>
public static class RemoteText
{
    /// <summary>Parses a text without letting a bad one through to the caller. Replace what you have only when this succeeds.</summary>
    public static bool TryParse<T>(string name, string? text, Func<string, T> parse, [System.Diagnostics.CodeAnalysis.NotNullWhen(true)] out T? parsed)
    {
        try
        {
            parsed = parse(text ?? "");
            return parsed != null;
        }
        catch (Exception e) // parsers of outside text fail in many ways, and none may stop the game
        {
            Logging.LogError($"The settings \"{name}\" cannot be read: {e.Message}");
            parsed = default;
            return false;
        }
    }
}
