using Lumaret.Platform;

namespace Lumaret.Analytics;

/// <summary>Tells the attribution service what single ads have earned.</summary>
public sealed class AcquisitionEventHandler : SingletonPrefsData<AcquisitionEventHandler>
{
    public override string GetModuleKey() => "AcquisitionEventHandler";

    /// <param name="data">What belongs to the event besides.</param>
    public void SendRevenueEvent(string eventName, double revenue, Dictionary<string, string> data) => Send(eventName, "af_revenue", revenue, data);

    /// <summary>The same once more, by version.</summary>
    public void SendRevenueWithVersionEvent(string eventName, double revenue, Dictionary<string, string> data) =>
        Send($"{eventName}_{NativeDataManager.Instance.AppVersionCode}", "zv_revenue", revenue, data);

    /// <summary>Tells once in the life of an installation that a number has been reached.</summary>
    public void SendNumberEvent(string eventName, decimal number, decimal threshold)
    {
        string key = "acquisition_prev" + eventName;
        if (number < threshold || GetData(key, 0) == 1)
            return;
        SaveData(key, 1);
        MomentReports.TellAttribution(eventName);
    }

    private static void Send(string eventName, string field, double revenue, Dictionary<string, string> data) =>
        PlatformBridge.logAFEvent(eventName, new(data) { [field] = StringTools.ToString(revenue) }, logFB: false);
}
