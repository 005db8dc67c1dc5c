namespace Lumaret.AdEvents;

/// <summary>How the library runs, and the game's accounts at the ad networks. Where an address is missing, nobody is called.</summary>
public sealed record AdHelperConfigParam
{
    /// <summary>Takes the records.</summary>
    public Uri? EventUrl { get; init; }

    /// <summary>Tells what is known of the player's clicks.</summary>
    public Uri? RiskStatusUrl { get; init; }

    /// <summary>Learns of players whose clicks look false.</summary>
    public Uri? RiskBanUrl { get; init; }

    /// <summary>Whether clicks are judged.</summary>
    public bool IvtEnable { get; init; } = true;

    /// <summary>
    /// Whether the game itself tells of its ads, from its frames. What happened before the player left may then still come when
    /// he is back, so the search for the ad that he comes from waits for it.
    /// </summary>
    public bool IsManualMode { get; init; } = true;

    /// <summary>Whether records tell all that is known of an ad, and are noted for developers.</summary>
    public bool IsTestModeEnabled { get; init; }

    public string VerveAppName { get; init; } = "";

    public string MintegralAppId { get; init; } = "";

    /// <summary>Slots by our ad units.</summary>
    public IReadOnlyDictionary<string, string> AmazonSlotIds { get; init; } = new Dictionary<string, string>();

    public string GetAmazonSlotId(string adUnit) => AmazonSlotIds.GetValueOrDefault(adUnit, "");
}
