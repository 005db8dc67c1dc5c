using System.Numerics;

namespace Lumaret.Platform;

public enum AdFormat
{
    Banner = 0,

    /// <summary>Between two rounds.</summary>
    Interstitial = 1,

    /// <summary>Watched for a reward.</summary>
    RewardVideo = 2,
}

/// <summary>What becomes of an ad.</summary>
public enum AdStep
{
    /// <summary>The network can be asked for ads from now on.</summary>
    Started,
    Loaded,
    LoadFailed,
    Displayed,
    DisplayFailed,
    Clicked,

    /// <summary>The player has seen enough of it.</summary>
    Rewarded,
    Closed,

    /// <summary>It has earned something.</summary>
    Paid,
}

/// <summary>What an ad tells of itself.</summary>
/// <param name="Network">Who has sold it.</param>
/// <param name="Placement">Its place at the seller's.</param>
/// <param name="Revenue">In US dollars.</param>
public sealed record Ad(string Unit, string Format = "", string Network = "", string Placement = "", double Revenue = 0)
{
    public string CreativeId { get; init; } = "";

    /// <summary>How sure the revenue is, in the network's words.</summary>
    public string RevenuePrecision { get; init; } = "";

    /// <summary>Who has been asked for it, in turn.</summary>
    public IReadOnlyList<AdResponse> Waterfall { get; init; } = [];
}

public enum AdLoadState
{
    /// <summary>Somebody else had an ad before its turn came.</summary>
    NotAttempted,
    Loaded,
    Failed,
}

/// <summary>Why there is no ad. The names stand in reports; an error without one is told by its number.</summary>
public enum AdErrorCode
{
    Unspecified = -1,
    NoFill = 204,
    AdLoadFailed = -5001,
    AdDisplayFailed = -4205,
    NetworkError = -1000,
    NetworkTimeout = -1001,
    NoNetwork = -1009,
    FullscreenAdAlreadyShowing = -23,
    FullscreenAdNotReady = -24,
    FullscreenAdAlreadyLoading = -26,
    FullscreenAdLoadWhileShowing = -27,
    DontKeepActivitiesEnabled = -5602,
    InvalidAdUnitId = -5603,
}

/// <summary>What one seller has answered when he was asked for an ad.</summary>
/// <param name="Placement">Where he was asked, in his words.</param>
/// <param name="GameId">By what name he knows the game, where he has one.</param>
/// <param name="Error">And its message: null unless he has failed.</param>
public sealed record AdResponse(AdLoadState State, string Network, string AdapterVersion = "", string Placement = "", string GameId = "", long LatencyMs = 0,
    AdErrorCode? Error = null, string Message = "");

/// <param name="Show">The number that the ad was shown by; 0 for what belongs to no showing.</param>
/// <param name="Ad">After a load that has failed it tells only who has been asked.</param>
/// <param name="TimeMs">Since 1970.</param>
public sealed record AdEvent(AdStep Step, AdFormat Format = default, string Unit = "", int Show = 0, Ad? Ad = null, string Error = "", long TimeMs = 0);

/// <summary>Brings ads. It is asked on the main thread.</summary>
public interface IAdNetwork
{
    /// <summary>Raised on whatever thread, in the order in which things happen.</summary>
    event Action<AdEvent>? Happened;

    /// <param name="userId">The player's random id.</param>
    /// <param name="retriesLoads">Whether the network tries again by itself when an ad cannot be loaded.</param>
    void Start(string userId, bool retriesLoads);

    void Load(AdFormat format, string unit);

    bool IsReady(AdFormat format, string unit);

    /// <param name="number">Comes back with all that happens to this showing.</param>
    void Show(AdFormat format, string unit, int number);

    /// <summary>Makes a banner, which loads and refreshes itself.</summary>
    /// <param name="place">Of its upper left corner, in pixels from that of the window; null for the middle of the lower edge.</param>
    void MakeBanner(string unit, BannerBid bid, Vector2? place);

    void SetBannerShown(string unit, bool isShown);
}

/// <summary>What somebody offers for a banner beforehand, or why nobody does.</summary>
public sealed record BannerBid(string Response, string Error);

/// <summary>Asks for offers for banners.</summary>
public interface IBannerBidder
{
    /// <param name="answer">Called once, on the main thread.</param>
    void Ask(Action<BannerBid> answer);
}
