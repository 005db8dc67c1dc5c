namespace Lumaret.Platform;

/// <summary>The way to the game's own event channel. A record is written down before a call returns, and posted later.</summary>
public static class AsyncThread
{
    private const string Path = "/client_report";

    public static void SubmitData2ES(string eventName, Dictionary<string, object>? fields = null) =>
        Submit(eventName, fields, () => ESDataBase.Instance.GenerateData(eventName, fields));

    /// <summary>Sent only where the settings ask for it.</summary>
    public static void SubmitBaseData2ES()
    {
        if (PlatformBridge.getConfigBoolean("Application.GED.Enable", false))
            Submit("BaseData", null, ESDataBase.Instance.GenerateBaseData);
    }

    private static void Submit(string name, Dictionary<string, object>? fields, Func<string> write)
    {
        Host.Current.Single<ReportLog>().Add(ReportKind.Record, name, fields);
        if (PrivacyGate.Open(Receiver.Reports, Path) is { } address)
            Host.Current.Single<EventChannel>().Send(address, write());
    }
}
