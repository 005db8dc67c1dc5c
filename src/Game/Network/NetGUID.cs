using System.Globalization;

namespace Lumaret.Network;

/// <summary>Makes the ids by which an answer finds its request.</summary>
public sealed class NetGUID : Singleton<NetGUID>
{
    /// <summary>The key of the id in a body.</summary>
    public const string NAME = "request_id";

    private string userId = "none";
    private uint last;

    /// <summary>Has later ids tell who asks.</summary>
    public void SetUserId(string id) => userId = id;

    public string Generate() =>
        string.Create(CultureInfo.InvariantCulture, $"c_{userId}_{Host.Current.Clock.GetUtcNow().UtcTicks}_{Interlocked.Increment(ref last)}");
}
