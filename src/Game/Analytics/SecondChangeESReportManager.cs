using Lumaret.Core;

namespace Lumaret.Analytics;

/// <summary>Reports second chances, once anybody listens.</summary>
public sealed class SecondChangeESReportManager : SingletonScript<SecondChangeESReportManager>
{
    public GameData? classicGameData { get; set; }
}
