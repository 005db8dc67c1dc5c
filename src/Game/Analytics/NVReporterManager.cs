using Lumaret.Core;
using Lumaret.Startup;

namespace Lumaret.Analytics;

/// <summary>Tells the experiment service how rounds go.</summary>
public sealed class NVReporterManager : SingletonScript<NVReporterManager>
{
    public GameData? cacheGameDataGetter { get; set; }

    public void ReportCombo3Interval(int lastCombo3Interval) => PlatformBridge.LogAppEvent("combo3_6_interval", lastCombo3Interval);

    public void ReportRoundOver(GameData gameData) { }
}
