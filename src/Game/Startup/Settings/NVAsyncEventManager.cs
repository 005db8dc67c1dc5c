using Newtonsoft.Json;

namespace Lumaret.Startup;

/// <summary>Events for the experiment service that were kept until a quiet moment.</summary>
public sealed class NVAsyncEventManager : SingletonScript<NVAsyncEventManager>
{
    private const string Key = "Pref_NVAsyncEvents";

    public void Init()
    {
        if (Host.Current.Store.Get(Key, "") == "")
            Host.Current.Store.Set(Key, "[]");
    }

    /// <summary>Sends what is kept. What cannot be read stays for the next time.</summary>
    public void SendRecordedEventToNV()
    {
        try
        {
            var events = JsonConvert.DeserializeObject<List<KeyValuePair<string, double>>>(Host.Current.Store.Get(Key, "[]")) ?? [];
            if (events.Count == 0)
                return;
            foreach (var (name, value) in events)
                PlatformBridge.LogAppEvent(name, value);
            Host.Current.Store.Set(Key, "[]");
            Host.Current.Store.Flush(); // or a crash would send them again
        }
        catch (JsonException e)
        {
            Logging.LogError($"NVAsyncEventManger: {e.Message}");
        }
    }
}
