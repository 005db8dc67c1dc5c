using Lumaret.Core;
using Lumaret.Features;

namespace Lumaret.Journey;

/// <summary>Offers to save a stuck level that has come some way.</summary>
public sealed class JourneyRevive(JGameData data) : IRoundCompanion
{
    /// <summary>Whether an attempt has come far enough, and has not been saved before.</summary>
    public static bool IsDue(JGameData data, int placements) =>
        SecondChanceNV.ReviveSwitch.JourneySwitch == 1 && SecondChanceNV.JourneyReviveStrategy is var rule
        && data.JLevelData.ProgressPercent / 100f >= rule.ReviveLevelProgress
        && placements >= rule.ReviveLevelPlaceBlock
        && data.JStrategyData.ReviveCountRound < rule.ReviveTimesPerRound;

    bool IRoundCompanion.KeepsAlive(GameRound round)
    {
        var attempt = JourneyReportDataManager.Instance.JReportData.Attempt;
        if (!IsDue(data, attempt.Placements.Count))
            return false;
        data.JPlayerData.CurRoundShowReviveCount++;
        (attempt.ReviveShowJourneyProgress, attempt.SecondChanceShowWeapon) = (data.JLevelData.ProgressPercent, data.JStrategyData.CurWeaponId);
        SecondChanceManager.Instance.Offer(round, data.JLevelData.CurHardLevelType);
        return true;
    }
}
