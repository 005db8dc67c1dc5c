namespace Lumaret.Platform;

/// <summary>Starts the services that may know where a player comes from, once the player has agreed.</summary>
public sealed class AppsFlyerManager : SingletonScript<AppsFlyerManager>
{
    private readonly List<Action> waiting = [];

    /// <summary>Whether the attribution service takes events. What comes earlier it never hears of.</summary>
    public bool AppsFlyerInit { get; private set; }

    private static IAttributionService? Service => Host.Current.Single<OutsideServices>().Attribution;

    public void InitAppsFlyer()
    {
        if (Service is not { } service || AppsFlyerInit)
            return;
        string key = PlatformBridge.getConfigString("libCommons.Analytics.FlyerKey", "");
        if (key == "")
        {
            Logging.LogError("The attribution service has no key, so it is not started.");
            ZVAppsFlyer.Instance.SourceType = MediaSourceType.HaveAttributed;
            return;
        }
        service.Start(key, PlatformBridge.getCustomUserID(), ZVAppsFlyer.Instance);
        AppsFlyerInit = true;
        foreach (var action in waiting)
            Host.Current.Try(static a => a(), action);
        waiting.Clear();
    }

    public void InitFacebook() => FacebookSDKManager.Instance.InitFaceBook();

    /// <summary>Acts when the attribution service takes events, perhaps at once, perhaps never.</summary>
    public void WhenReady(Action action)
    {
        if (AppsFlyerInit)
            action();
        else
            waiting.Add(action);
    }

    public void Log(string eventName, IReadOnlyDictionary<string, string>? fields)
    {
        if (AppsFlyerInit)
            OutsideServices.Tell(Service, service => service.Log(eventName, fields));
    }
}
