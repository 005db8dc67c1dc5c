namespace Lumaret.Generation;

/// <summary>Builds strategies from texts from outside. One that cannot be read stops no game: the last one that could is taken again.</summary>
public sealed class StrategyTexts
{
    private readonly Dictionary<string, string> read = []; // by name

    /// <param name="builtIn">The text that comes with the game.</param>
    /// <param name="build">Throws when it cannot read the text, and has changed nothing then.</param>
    public void Read(string name, string text, string builtIn, Action<string> build)
    {
        if (RemoteText.TryParse(name, text, t => { build(t); return t; }, out _))
            read[name] = text;
        else
            build(read.GetValueOrDefault(name) ?? builtIn);
    }
}
