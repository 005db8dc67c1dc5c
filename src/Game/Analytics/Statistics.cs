/*
 * Sends records about ads to the event log, except those on a list in the settings, which is asked
 * for and parsed anew for each record.
 */
using Lumaret.Startup;
using Newtonsoft.Json;

namespace Lumaret.Analytics;

public static class Statistics
{
    /// <summary>Sends a record about ads, unless the settings name it as one to leave out.</summary>
    public static void SendAdES(string eventName, Dictionary<string, object> fields)
    {
        // With the debug switch on, the list is not even read.
        if (PlatformBridge.getConfigBoolean("Application.DebugEvents.Enable", false) || !LeftOut().Contains(eventName))
            PlatformBridge.logESEvent(eventName, fields);
    }

    private static List<string> LeftOut()
    {
        // Text that is not valid JSON gives a warning and an empty list, as JSON null does
        // silently, so records are then sent rather than lost.
        try
        {
            return JsonConvert.DeserializeObject<List<string>>(PlatformBridge.getConfigList("Application.DebugEvents.Events")) ?? [];
        }
        catch (JsonException e)
        {
            Host.Current.Warn($"The list of events to leave out cannot be read: {e.Message}");
            return [];
        }
    }
}
