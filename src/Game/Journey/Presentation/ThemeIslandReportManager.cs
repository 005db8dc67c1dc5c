namespace Lumaret.Journey.Presentation;

public sealed class ThemeIslandReportManager : SingletonScript<ThemeIslandReportManager>
{
    /// <summary>The number of the classic round that the reports carry.</summary>
    public int currRound { get; set; }
}
