/*
 * Sends the analytics events of the revive offer: page shown, play clicked, and revive succeeded.
 * Each method takes a new dictionary from Fields, which reads the round and the popup strategy at
 * that moment, adds what belongs to its own event, and hands it to PlatformBridge.logESEvent. No
 * state is kept between calls, so each event describes the round as it stands when the method
 * runs.
 */
using Lumaret.Analytics;
using Lumaret.Core;
using Lumaret.Generation.Weapons;
using Lumaret.Platform;

namespace Lumaret.Features;

/// <summary>Reports second chances, with the round that they would save. What all rewarded offers have in common, the offer itself reports.</summary>
public sealed class ReviveReports : SingletonScript<ReviveReports>
{
    private static BoosterReports Rounds => BoosterReports.Instance;

    private static PopupStrategyBean Strategy => SecondChanceNV.PopupStrategy;

    public void ReportRevivePageShow()
    {
        var fields = Fields();
        fields["CountDownMaximuNum"] = Strategy.CountDownTime;
        // Overwrites the count that Fields took from the round under way; 0 is sent if
        // JourneyRound is null.
        fields["LTJourneyRoundCount"] = Rounds.JourneyRound?.Invoke().JourneyRoundCount ?? 0; // told in the classic game, too
        PlatformBridge.logESEvent("RevivePageShow", fields);
    }

    /// <param name="currCountDownNum">The length of the countdown.</param>
    public void ReportRevivePageClick(int currCountDownNum) => Report("RevivePageClick", currCountDownNum);

    /// <summary>
    /// SecondChanceForm passes the full length of its countdown here, 6, not the seconds that were
    /// left.
    /// </summary>
    public void ReportReviveSuccess(int currCountDownNum) => Report("ReviveSuccess", currCountDownNum);

    private static void Report(string eventName, int currCountDownNum)
    {
        var fields = Fields();
        fields["CountDownNum"] = currCountDownNum;
        PlatformBridge.logESEvent(eventName, fields);
    }

    private static Dictionary<string, object> Fields()
    {
        // Without a round under way, a blank one supplies the values, so the event is still sent
        // with all its keys.
        var round = Rounds.RoundUnderWay() ?? new();
        return new()
        {
            ["RoundShowNum"] = round.RevivesOffered,
            ["RoundShowMaximuNum"] = Strategy.ContinueChance,
            ["LMRGameMode"] = GameDefault.GetGameModeName(GameEntry.GameMode),
            ["LTRoundCount"] = round.RoundCount,
            ["LTJourneyRoundCount"] = round.JourneyRoundCount,
            ["JourneyLevelID"] = round.Level,
            ["JourneyParaName"] = round.LevelParaName,
            ["JourneyListName"] = round.LevelListName,
            ["BoardPlaceBlockCount"] = round.PutBlockCount,
            ["BoardCurrentScore"] = round.Score,
            ["BoardHistoryBestScore"] = round.BestScore,
            ["StreakNum"] = round.Streaks,
            ["BoardComplexity"] = WeaponHelper.GetWeightValue(round.Board),
            ["BoardBlockNum"] = BoardMask.Of(round.Board).Count,
            ["NvCaseID"] = GameEntry.GameMode == GameMode.Journey ? 0 : ReportCases.Nv, // which is about classic offers
            ["ProtectionCaseId"] = ReportCases.Protection,
            ["DramaID"] = round.DramaId,
            ["BoosterCaseID"] = ReportCases.Booster,
        };
    }
}
