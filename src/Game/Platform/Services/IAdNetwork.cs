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
public sealed record Ad(string Unit, string Format = "", string Network = "", string Placement = "", double Revenue = 0);

/// <param name="Show">The number that the ad was shown by; 0 for what belongs to no showing.</param>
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
    void MakeBanner(string unit, BannerBid bid);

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
