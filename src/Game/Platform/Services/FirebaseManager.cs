namespace Lumaret.Platform;

/// <summary>Starts the analytics service and keeps what is reported until it is ready.</summary>
public sealed class FirebaseManager : SingletonScript<FirebaseManager>
{
    private readonly List<(string Name, Dictionary<string, string>? Fields)> waiting = [];
    private bool isStarting;

    private static IAnalyticsService Service => Host.Current.Single<OutsideServices>().Analytics;

    /// <summary>Returns at once; the rest happens on the main thread when the service has answered.</summary>
    public async void Init()
    {
        isStarting = true;
        try
        {
            if (await Service.Start())
            {
                string id = PlatformBridge.getCustomUserID();
                Service.SetUserId(id);
                Service.Log("userid", new Dictionary<string, string> { ["userid"] = id });
                foreach (var (name, fields) in waiting)
                    Service.Log(name, fields);
            }
        }
        catch (Exception fault) // whatever a service does, the game goes on
        {
            Logging.LogError(fault);
        }
        isStarting = false;
        waiting.Clear();
    }

    public void Log(string eventName, Dictionary<string, string>? fields)
    {
        if (isStarting)
            waiting.Add((eventName, fields));
        else
            Service.Log(eventName, fields);
    }
}
