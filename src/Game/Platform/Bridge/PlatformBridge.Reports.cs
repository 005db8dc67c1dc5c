/*
 * Notes events and user properties in the ReportLog, which drops them unless IsKept is set. App
 * events, topic events and user properties go no further; attribution and analytics events are
 * then handed to their managers too, whether or not the log kept them.
 */
namespace Lumaret.Platform;

public static partial class PlatformBridge
{
    private static ReportLog Reports => Host.Current.Single<ReportLog>();

    public static void LogAppEvent(string eventName) => Reports.Add(ReportKind.AppEvent, eventName);

    public static void LogAppEvent(string eventName, double eventValue) => Reports.Add(ReportKind.AppEvent, eventName, eventValue);

    /// <summary>
    /// Both ids share the report's one name: "t1" and "win" become "t1 win".
    /// </summary>
    public static void LogTopicEvent(string topicId, string eventName, double eventValue) =>
        Reports.Add(ReportKind.TopicEvent, $"{topicId} {eventName}", eventValue);

    /// <summary>
    /// Value holds a boxed int here, but a double for events; a reader must unbox accordingly.
    /// </summary>
    public static void SetCustomUserProperty(string customKey, int number) => Reports.Add(ReportKind.UserProperty, customKey, number);

    public static void SetCustomUserPropertyLevel(string customKey, int value) => Reports.Add(ReportKind.UserProperty, customKey, value);

    /// <summary>Queues a record for the game's own event channel.</summary>
    public static void logESEvent(string eventName, Dictionary<string, object>? fields = null) => AsyncThread.SubmitData2ES(eventName, fields);

    /// <summary>Queues a record of the device and its player.</summary>
    public static void submitBaseData() => AsyncThread.SubmitBaseData2ES();

    /// <summary>An event for the install-attribution service and, when asked, for the analytics service too.</summary>
    public static void logAFEvent(string eventName, Dictionary<string, string>? fields, bool logFB)
    {
        // The report holds this very dictionary, not a copy, so later changes show in it.
        Reports.Add(ReportKind.AttributionEvent, eventName, fields);
        AppsFlyerManager.Instance.Log(eventName, fields);
        // Leaves a second report, of kind AnalyticsEvent, after the first.
        if (logFB)
            LogFirebaseEvent(eventName, fields);
    }

    public static void LogFirebaseEvent(string eventName, Dictionary<string, string>? fields)
    {
        Reports.Add(ReportKind.AnalyticsEvent, eventName, fields);
        FirebaseManager.Instance.Log(eventName, fields);
    }
}
