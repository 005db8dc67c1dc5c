/*
 * Builds the weapon records of classic rounds from what the other half of the class has noted and
 * sends them through SendEs. A record about an offer or a state compares the round as it is now
 * with a snapshot taken when that offer or state began, so it must be sent before the snapshot is
 * replaced. The records at the end of a round read the counts of the whole round and have to go
 * out before ResetDataOnGameOver. ToText packs a dictionary of counts into a single field.
 */
using Lumaret.Core;
using Lumaret.Generation.Weapons;
using Lumaret.Platform;

namespace Lumaret.Analytics;

public sealed partial class WeaponReports
{
    /// <summary>A segment leaves one of its states.</summary>
    /// <param name="pickerCount">How often each of the state's pickers has chosen.</param>
    public void ReportStateLeave(int chapterId, int stateId, IReadOnlyDictionary<int, int> pickerCount)
    {
        // The snapshot in stateEnter holds one segment only, so a segment that is not the one
        // noted there has nothing to be compared with. After a round ends, its segment and state
        // are kept but its figures are zero, so a state that goes on into the next round is
        // measured from that round's start.
        if (chapterId != stateEnter.ChapterID || Game is not { } game)
            return;
        SendEs("WaveStateChange", game, new()
        {
            ["SegmentID"] = chapterId,
            ["StateID"] = stateId,
            ["StateScoreChange"] = game.GetRealTimeScore() - stateEnter.CurScore,
            ["StateComplexityChange"] = Round(game.GetComplexity() - stateEnter.Complexity),
            ["StateRefreshCount"] = game.GetCurGenBlockCount() - stateEnter.RefreshCount,
            ["StatePickerCount"] = ToText(pickerCount),
        });
    }

    public void ReportGameOver(GameData gameData)
    {
        ReportWeapons(gameData);
        // Stays empty in a round where no segment that chooses by itself has made an offer; the
        // record is then left out altogether.
        if (reportData.SegmentBeginScore.Count > 0)
        {
            SendEs("RoundOverWave", gameData, new()
            {
                ["SegmentBeginScore"] = ToText(reportData.SegmentBeginScore),
                ["SegmentBeginRefresh"] = ToText(reportData.SegmentBeginRefresh),
                ["StateCount"] = ToText(reportData.StateEnterCount),
            });
        }
        usingData.Report(gameData);
    }

    private void ReportWeapons(GameData gameData)
    {
        var (player, board, drama) = (gameData.PlayerData, gameData.BoardData, gameData.DramaData);
        // The shapes of the last offer, taken back out of the comma-separated text that was saved
        // with it.
        int[] offered = ArrayTools.SplitStringToIntArray(lastOffer.GenBlockData, ',');
        // The EndGame fields show the board as it was when the last tray was dealt, the GameOver
        // fields as it was at the end. EndGameCanPut tells whether that tray could still have been
        // placed in full on the earlier board. For TriggerRate each weapon's count is divided by
        // all offers: two of weapon 0 and one of 400 give 0_0.67&400_0.33. SuccessRate divides by
        // the weapon's own offers and starts from the weapons used, so one that never succeeded
        // appears there with 0, though it is absent from SuccessCount.
        SendEs("RoundOverWeapon", gameData, new()
        {
            ["TriggerCount"] = ToText(reportData.WeaponInRound),
            ["TriggerRate"] = ToText(reportData.WeaponInRound, _ => reportData.CurRefreshCount),
            ["SuccessCount"] = ToText(reportData.WeaponSuccessInRound),
            ["SuccessRate"] = ToText(
                reportData.WeaponInRound.ToDictionary(used => used.Key, used => reportData.WeaponSuccessInRound.GetValueOrDefault(used.Key)),
                weapon => reportData.WeaponInRound[weapon]),
            ["EndGameBoard"] = WeaponTools.GetCurBoard(board.CurGenBoardArr),
            ["EndGameComplexity"] = board.CurGenComplexity,
            ["EndGameRefresh"] = string.Join('_', offered),
            ["EndGameCanPut"] = Number(WeaponHelper.BoardHasSolution(offered, board.CurGenBoardArr).Count > 0),
            ["EndGameWeapon"] = drama.WeaponId,
            ["EndGameWeaponSuccess_2"] = Number(drama.WeaponSuccess),
            ["EndGameWeaponTimeout_2"] = Number(drama.WeaponTimeOut),
            ["GameOverBoard"] = WeaponTools.GetCurBoard(gameData.GetChessBoard()),
            ["GameOverComplexity"] = gameData.GetComplexity(),
            ["GameOverRefresh"] = string.Join('_', gameData.GetBottomIds()),
            ["GameOverPlaceTime"] = player.CurRoundTimeUsed - player.CurRefreshUsedTime,
            ["SegmentID"] = drama.ChapterId,
            ["GreyBlockSolved"] = player.GreyBlockSolvedCount,
            ["GreyBlockCount"] = player.GreyBlockCount,
        });
    }

    /// <summary>One offer, for the few weapons that the settings name.</summary>
    private void ReportOffer(IGameDataGetter game)
    {
        // A streak that has not grown since the offer counts as lost. From 3 to 5 the change is
        // +2, but from 3 to 3 or to 1 it is -3.
        int streakNum = game.GetStreakNum();
        // The change fields subtract the snapshot in lastOffer from the present state. Once
        // RecodeWeaponResult has stored the next offer, they would no longer describe this one.
        SendEs("RefreshWeapon", game, new()
        {
            ["RefreshCount"] = lastOffer.BlockGenCount,
            ["WeaponID"] = lastOffer.WeaponId,
            ["LastWeaponSuccess"] = Number(lastOffer.IsSuccess),
            ["LastWeaponTimeout"] = Number(lastOffer.IsTimeOut),
            ["RefreshComplexity"] = lastOffer.Complexity,
            ["RefreshBlockID"] = lastOffer.GenBlockData,
            ["RefreshIsSimilarWeapon"] = Number(
                lastOffer.BlockGenCount > 0 && AreAlike(OneForNone(lastOffer.LastWeaponId), OneForNone(lastOffer.WeaponId))),
            ["RefreshClearCount"] = game.GetClearCount() - lastOffer.ClearCount,
            ["RefreshComplexityChange"] = Round(game.GetComplexity() - lastOffer.Complexity),
            ["RefreshComboMax"] = game.GetCurRefreshMaxCombo(),
            ["RefreshStreakChange"] = (streakNum > lastOffer.StreakNum ? streakNum : 0) - lastOffer.StreakNum,
            ["RefreshStreakCount"] = lastOffer.StreakNum,
            ["RefreshSegment"] = lastOffer.SegmentId,
            ["RefreshBoard"] = lastOffer.RefreshBoard,
            ["RefreshBoardChange"] = WeaponTools.GetCurBoard(game.GetChessBoard()),
            ["RefreshScore"] = lastOffer.Score,
            ["RefreshScoreChange"] = game.GetRealTimeScore() - lastOffer.Score,
            ["RefreshGreyBlockSolved"] = lastOffer.GreyBlockSolvedCount,
        });

        // Makes weapons 0 and 1 count as the same kind, which AreAlike by itself would keep apart
        // because both are below 10.
        static int OneForNone(int weaponId) => weaponId == 0 ? 1 : weaponId;
    }

    private static void ReportPuzzle(bool isSolved) => PlatformBridge.LogAppEvent("weapon_difficulty_solved", Number(isSolved));

    /// <summary>
    /// Writes the shared fields into the dictionary it is given and replaces any of the same name,
    /// so callers pass one made for this record alone.
    /// </summary>
    private static void SendEs(string eventName, IGameDataGetter game, Dictionary<string, object> fields)
    {
        fields["LTRoundCount"] = game.GetRoundCount();
        fields["NvCaseID"] = ReportCases.Nv;
        fields["DramaID"] = game.GetDramaId();
        fields["BoosterCaseID"] = ReportCases.Booster;
        fields["WeightCaseID"] = ReportCases.Weight;
        fields["ProtectionCaseID"] = ReportCases.Protection;
        PlatformBridge.logESEvent(eventName, fields);
    }

    /// <summary>Weapons of one kind begin with the same digit; those below 10 are kinds of their own.</summary>
    internal static bool AreAlike(int weaponId, int otherId) =>
        weaponId is >= 0 and < 10 || otherId is >= 0 and < 10 ? weaponId == otherId : FirstDigit(weaponId) == FirstDigit(otherId);

    /// <summary>"0_0.67&amp;400_0.33": each key with its count, or with its share where a total is given.</summary>
    internal static string ToText(IReadOnlyDictionary<int, int> counts, Func<int, int>? totalOf = null) =>
        string.Join('&', counts.Select(count => $"{count.Key}_{MathTools.DivisionRound2(count.Value, totalOf?.Invoke(count.Key) ?? 1)}"));

    /// <summary>
    /// Without Abs the first character of a negative number would be its sign. Weapons 400 and 450
    /// both give 4 and are thus of one kind.
    /// </summary>
    private static char FirstDigit(int number) => Math.Abs(number).ToString()[0];

    /// <summary>
    /// MathF.Round takes a value midway between two to the even digit, so 0.125 becomes 0.12.
    /// </summary>
    private static float Round(float value) => MathF.Round(value, 2);

    private static int Number(bool value) => value ? 1 : 0;
}
