namespace Lumaret.Platform;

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
        var store = Host.Current.Store;
        if (!RemoteText.TryParse(Key, store.Get(Key, "[]"), RecordJson.Read<List<KeyValuePair<string, double>>>, out var events) || events.Count == 0)
            return;
        foreach (var (name, value) in events)
            PlatformBridge.LogAppEvent(name, value);
        store.Set(Key, "[]");
        store.Flush(); // or a crash would send them again
    }
}
