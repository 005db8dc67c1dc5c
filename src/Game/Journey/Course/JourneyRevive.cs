using Lumaret.Core;
using Lumaret.Features;
using Lumaret.Platform;

namespace Lumaret.Journey;

/// <summary>Offers to save a stuck level that has come some way.</summary>
public sealed class JourneyRevive(JGameData data) : IRoundCompanion
{
    bool IRoundCompanion.KeepsAlive(GameRound round)
    {
        if (!IfShowSecondChance())
            return false;
        var attempt = JourneyReportDataManager.Instance.JReportData.Attempt;
        attempt.RevivesOffered++;
        (attempt.ReviveShowJourneyProgress, attempt.SecondChanceShowWeapon) = (data.JLevelData.ProgressPercent, data.JStrategyData.CurWeaponId);
        GameEntry.Event.Fire(this, PreventClickImageShowEvent.Create());
        SecondChanceManager.Instance.Offer(round, data.JLevelData.CurHardLevelType);
        return true;
    }

    private bool IfShowSecondChance()
    {
        var settings = SecondChanceManager.Instance.SecondChanceNV;
        var rule = settings.JourneyReviveStrategy;
        return settings.ReviveSwitch.JourneySwitch == 1
            && data.JLevelData.ProgressPercent / 100f >= rule.ReviveLevelProgress
            && JourneyReportDataManager.Instance.JReportData.Attempt.Placements.Count >= rule.ReviveLevelPlaceBlock
            && data.JStrategyData.ReviveCountRound < rule.ReviveTimesPerRound;
    }
}
