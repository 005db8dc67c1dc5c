namespace Lumaret.Platform;

/// <summary>A service for analytics and crashes.</summary>
public interface IAnalyticsService
{
    /// <summary>The id by which it knows this installation; empty until it has one.</summary>
    string AppInstanceId => "";

    /// <summary>Answers whether it can be used.</summary>
    Task<bool> Start();

    void SetUserId(string id);

    void Log(string eventName, IReadOnlyDictionary<string, string>? fields);
}

/// <summary>A service that learns of purchases.</summary>
public interface ISocialService
{
    bool IsInitialized { get; }

    /// <param name="completed">Called on the main thread.</param>
    void Start(Action completed);

    void ActivateApp();

    void LogPurchase(decimal amount, string currency);

    void LogAppEvent(string eventName);
}

/// <summary>A service that knows where a player comes from.</summary>
public interface IAttributionService
{
    /// <summary>The id by which it knows this installation; empty until it has one.</summary>
    string InstallId => "";

    /// <param name="key">Names the game to the service.</param>
    /// <param name="userId">The player's random id.</param>
    /// <param name="listener">Hears on the main thread what the service finds out.</param>
    void Start(string key, string userId, ZVAppsFlyer listener);

    void Log(string eventName, IReadOnlyDictionary<string, string>? fields);
}

/// <summary>
/// The services that are told of the player, once he has agreed. The game ships none; another build or a test puts its own
/// here before start-up.
/// </summary>
public sealed class OutsideServices
{
    public IAnalyticsService? Analytics { get; set; }

    public ISocialService? Social { get; set; }

    public IAttributionService? Attribution { get; set; }

    /// <summary>Without one the game shows cards of its own.</summary>
    public IAdNetwork? Ads { get; set; }

    public IBannerBidder? BannerBidder { get; set; }

    public bool AreThere => Analytics != null || Social != null || Attribution != null || Ads != null || BannerBidder != null;

    /// <summary>Tells a service something, if it is there and the player agrees.</summary>
    internal static void Tell<T>(T? service, Action<T> tell) where T : class
    {
        if (service != null && PlatformBridge.GetGranted())
            Try(() => tell(service));
    }

    /// <summary>Asks something of a service. Whatever it does, the game goes on.</summary>
    /// <returns>What has gone wrong, or null.</returns>
    internal static Exception? Try(Action ask)
    {
        try
        {
            ask();
            return null;
        }
        catch (Exception fault)
        {
            Logging.LogError(fault);
            return fault;
        }
    }
}
