namespace Lumaret.Platform;

public static class Statistics
{
    /// <summary>Sends a record about ads, unless the settings name it as one to leave out.</summary>
    public static void SendAdES(string eventName, Dictionary<string, object> fields)
    {
        if (PlatformBridge.getConfigBoolean("Application.DebugEvents.Enable", false) || !LeftOut().Contains(eventName))
            PlatformBridge.logESEvent(eventName, fields);
    }

    private static List<string> LeftOut() =>
        RemoteText.TryParse("events to leave out", PlatformBridge.getConfigList("Application.DebugEvents.Events"), RecordJson.Read<List<string>>, out var names) ? names : [];
}
