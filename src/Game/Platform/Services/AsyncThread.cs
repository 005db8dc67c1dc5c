namespace Lumaret.Platform;

/// <summary>The game's own event channel. It has no host to send to, so records end in the log that tests read.</summary>
public static class AsyncThread
{
    public static void SubmitData2ES(string eventName, Dictionary<string, object>? fields = null) =>
        Host.Current.Single<ReportLog>().Add(ReportKind.Record, eventName, fields);

    public static void SubmitException2ES(string eventName, Dictionary<string, object> fields) => SubmitData2ES(eventName, fields);

    /// <summary>Sent only where the settings ask for it.</summary>
    public static void SubmitBaseData2ES()
    {
        if (PlatformBridge.getConfigBoolean("Application.GED.Enable", false))
            SubmitData2ES("BaseData");
    }
}
