namespace Lumaret.Platform;

/// <summary>
/// Who may be told of a player. The address of each is a setting, "Application.Receivers." and its name; the game ships
/// without any.
/// </summary>
public enum Receiver
{
    /// <summary>What happens in the game.</summary>
    Reports,

    /// <summary>Players whose clicks on ads look false.</summary>
    Bans,

    /// <summary>Records of whole rounds.</summary>
    Records,

    /// <summary>Each step in the lives of ads.</summary>
    AdEvents,

    /// <summary>The same from games in test mode, which must not count among those of players.</summary>
    AdEventTests,

    /// <summary>Who judges the player's clicks on ads for those who buy them.</summary>
    AdRisk,

    /// <summary>What ads earn, for those who compare it with what players cost.</summary>
    AdReturns,
}

/// <summary>
/// The one gate for all that leaves the machine and tells of a player. It is open for a receiver whose address is set and
/// safe, once the player has said yes. What finds it closed is neither sent nor held back for later.
/// </summary>
public static class PrivacyGate
{
    private static readonly Receiver[] Receivers = Enum.GetValues<Receiver>();

    /// <summary>The addresses that have been complained about.</summary>
    private sealed class Unsafe : HashSet<(Receiver, string)>;

    /// <summary>Whether anybody would be told if the player agreed.</summary>
    public static bool HasReceivers => Host.Current.Single<OutsideServices>().AreThere || Receivers.Any(static receiver => HostOf(receiver) != null);

    /// <summary>Where to send something now; null while the gate is closed. The main thread asks, for each thing anew.</summary>
    /// <param name="path">With its slash in front, perhaps followed by a query.</param>
    public static Uri? Open(Receiver receiver, string path) =>
        PlatformBridge.GetGranted() && HostOf(receiver) is { } host ? new Uri(host.AbsoluteUri.TrimEnd('/') + path) : null;

    /// <summary>Nobody on the way can read what goes by https, or stays on the machine.</summary>
    private static Uri? HostOf(Receiver receiver)
    {
        string address = PlatformBridge.getConfigString($"Application.Receivers.{receiver}", "");
        if (address == "")
            return null;
        bool isSafe = Uri.TryCreate(address, UriKind.Absolute, out var host)
            && (host.Scheme == Uri.UriSchemeHttps || (host.Scheme == Uri.UriSchemeHttp && host.IsLoopback));
        if (isSafe && !OpenSsl.IsMissing) // which signs what is sent, too
            return host;
        if (Host.Current.Single<Unsafe>().Add((receiver, address)))
            Logging.LogWarning($"{receiver} are sent to nobody: {(isSafe ? "this system has no OpenSSL" : $"\"{address}\" is no https address")}.");
        return null;
    }
}
