using Lumaret.Platform;

namespace Lumaret.Presentation.Shared;

/// <summary>Tells in the browser what happens to the player's data, where a host for it is set.</summary>
public static class PrivacyPage
{
    private const string Path = "/tpm/apps/androidtarnmere/privacy.html";

    public static bool Exists => Host != "";

    private static string Host => PlatformBridge.getConfigString("Application.Privacy.Host", "");

    public static void Open() => Browser.Open(Host.TrimEnd('/') + Path);
}
