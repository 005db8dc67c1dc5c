using Lumaret.Startup;

namespace Lumaret.Analytics;

/// <summary>The game's own event channel. It has no host to send to, so records end in the log that tests read.</summary>
public static class AsyncThread
{
    public static void SubmitData2ES(string eventName, Dictionary<string, object>? fields = null) =>
        Host.Current.Single<ReportLog>().Add(ReportKind.Record, eventName, fields);
}
