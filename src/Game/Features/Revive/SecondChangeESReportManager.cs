using Lumaret.Core;
using Lumaret.Platform;

namespace Lumaret.Analytics;

/// <summary>Reports second chances, once anybody listens. What the offer itself has in common with others it reports itself.</summary>
public sealed class SecondChangeESReportManager : SingletonScript<SecondChangeESReportManager>
{
    public GameData? classicGameData { get; set; }

    public void AddCurRoundShowedCount()
    {
        if (GameEntry.GameMode == GameMode.Common && classicGameData != null)
            classicGameData.PlayerData.CurRoundShowReviveCount++;
    }

    public void ReportRevivePageShow() { }

    /// <param name="currCountDownNum">The length of the countdown.</param>
    public void ReportRevivePageClick(int currCountDownNum) { }

    public void ReportReviveSuccess(int currCountDownNum) { }
}
