using System.Collections.Concurrent;

namespace Lumaret.Platform;

/// <summary>Built-in defaults that are too long for code: files below Assets/config.</summary>
internal sealed class ConfigTexts
{
    private readonly ConcurrentDictionary<string, string> texts = new();

    public static string Get(string name) =>
        Host.Current.Single<ConfigTexts>().texts.GetOrAdd(name, static name => Host.Current.Assets.Text($"config/{name}.json").TrimEnd());
}
