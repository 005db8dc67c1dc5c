namespace Lumaret.Network;

/// <summary>What whoever sets up the network may put into all requests of a running game.</summary>
public sealed class NetworkGlobalConfig : Singleton<NetworkGlobalConfig>
{
    /// <summary>Signs what is posted. Without one nothing is.</summary>
    public IHttpPostEncrypt? PostEncrypt { get; set; }

    /// <summary>Adds what all bodies have in common.</summary>
    public Func<Dictionary<string, object?>, Dictionary<string, object?>>? PostCommonData { get; set; }

    /// <summary>Reads answers that consist of commands. Without it their bytes are handed over.</summary>
    public Func<byte[], object?>? CommandDecoder { get; set; }
}
