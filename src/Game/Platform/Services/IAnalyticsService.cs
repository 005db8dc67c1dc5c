namespace Lumaret.Platform;

/// <summary>A service for analytics and crashes.</summary>
public interface IAnalyticsService
{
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

/// <summary>The services that this game uses. It ships none; another build or a test puts its own here before start-up.</summary>
public sealed class OutsideServices
{
    public IAnalyticsService Analytics { get; set; } = new NoService();

    public ISocialService Social { get; set; } = new NoService();

    /// <summary>Never becomes ready.</summary>
    private sealed class NoService : IAnalyticsService, ISocialService
    {
        public bool IsInitialized => false;

        public Task<bool> Start() => Task.FromResult(false);

        public void Start(Action completed) { }

        public void SetUserId(string id) { }

        public void Log(string eventName, IReadOnlyDictionary<string, string>? fields) => Host.Current.Single<ReportLog>().Add(ReportKind.AnalyticsEvent, eventName, fields);

        public void ActivateApp() { }

        public void LogPurchase(decimal amount, string currency) { }

        public void LogAppEvent(string eventName) { }
    }
}
