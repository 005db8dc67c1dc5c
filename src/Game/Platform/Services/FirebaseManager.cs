namespace Lumaret.Platform;

/// <summary>Starts the analytics service and keeps what is reported until it is ready.</summary>
public sealed class FirebaseManager : SingletonScript<FirebaseManager>
{
    private List<(string Name, Dictionary<string, string>? Fields)>? waiting = []; // null when the service has answered

    private static IAnalyticsService? Service => Host.Current.Single<OutsideServices>().Analytics;

    /// <summary>Called when the player has agreed. It returns at once; the rest happens on the main thread when the service has answered.</summary>
    public async void Init()
    {
        try
        {
            if (Service is { } service && await service.Start() && PlatformBridge.GetGranted()) // he may have thought better of it
            {
                string id = PlatformBridge.getCustomUserID();
                service.SetUserId(id);
                service.Log("userid", new Dictionary<string, string> { ["userid"] = id });
                foreach (var (name, fields) in waiting ?? [])
                    service.Log(name, fields);
            }
        }
        catch (Exception fault) // whatever a service does, the game goes on
        {
            Logging.LogError(fault);
        }
        waiting = null;
    }

    /// <summary>Tells nothing before the player has agreed.</summary>
    public void Log(string eventName, Dictionary<string, string>? fields)
    {
        if (waiting == null)
            OutsideServices.Tell(Service, service => service.Log(eventName, fields));
        else if (Service != null && PlatformBridge.GetGranted())
            waiting.Add((eventName, fields));
    }
}
