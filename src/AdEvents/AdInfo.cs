namespace Lumaret.AdEvents;

/// <summary>What is known of an ad.</summary>
/// <param name="Id">Tells it from others; empty where nobody numbers them.</param>
/// <param name="NetworkPlacement">Its place at the network.</param>
/// <param name="Placement">Its place in the game.</param>
/// <param name="Revenue">In US dollars.</param>
/// <param name="Waterfall">Who has been asked for it, in turn.</param>
public sealed record AdInfo(string Id, string AdUnitId, string Format, string NetworkName, string NetworkPlacement, string Placement,
    string CreativeId, double Revenue, string RevenuePrecision, IReadOnlyList<NetworkResponse> Waterfall)
{
    internal double Ecpm => Revenue * 1000;
}

public enum LoadState
{
    /// <summary>Somebody else had an ad before its turn came.</summary>
    NotAttempted,
    Loaded,
    Failed,
}

/// <summary>What one network has answered when it was asked for an ad.</summary>
/// <param name="PlacementId">Where it was asked, as the network names it.</param>
/// <param name="GameId">By what name the network knows the game; only some have one.</param>
/// <param name="ErrorCode">By name.</param>
public sealed record NetworkResponse(LoadState State, string NetworkName, string AdapterVersion, string PlacementId, string GameId,
    long LatencyMs, string ErrorCode, string ErrorMessage);
