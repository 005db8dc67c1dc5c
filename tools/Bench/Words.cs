using Lumaret.Studio;

namespace Lumaret.Bench;

internal static class Words
{
    /// <summary>Refuses a word that would only be passed over: without it everything is measured.</summary>
    public static void Check(IEnumerable<string> words, Func<string, bool> isKnown)
    {
        if (words.FirstOrDefault(word => !isKnown(word)) is { } unknown)
            throw new MistakeException($"\"{unknown}\" means nothing here. Without words this program tells all that it takes.");
    }

    /// <summary>For what takes none, or no more.</summary>
    public static void CheckNone(IEnumerable<string> words) => Check(words, static _ => false);
}
