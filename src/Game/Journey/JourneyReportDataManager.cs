namespace Lumaret.Journey;

/// <summary>Counts what the journey reports. Nothing to do until there are levels.</summary>
public sealed class JourneyReportDataManager : SingletonScript<JourneyReportDataManager>
{
    public void SaveReportData() { }
}
