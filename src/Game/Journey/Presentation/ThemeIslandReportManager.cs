using Lumaret.Core;

namespace Lumaret.Journey.Presentation;

public sealed class ThemeIslandReportManager : SingletonScript<ThemeIslandReportManager>, IRoundCompanion
{
    /// <summary>The number of the classic round that the reports carry.</summary>
    public int currRound { get; set; }

    void IRoundCompanion.OnRoundOver(bool isWon) => currRound = MainGameManager.Instance.MainGameDataGetter?.GetRoundCount() ?? 0;
}
