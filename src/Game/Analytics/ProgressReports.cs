/*
 * Follows the classic game through the IRoundCompanion calls and the tutorial's events and turns
 * them into reports. SetGameData has to come first, since the round calls and ReportHomepagePlay
 * read Game, which throws without it. Around a placement, BeforePut stores the weight of the board
 * and OnGroupRemoved measures it again to report the change. Milestones go on to MomentReports and
 * MilestoneReports, while AFFlag remembers which play times have been told.
 */
using Lumaret.Core;
using Lumaret.Generation.Weapons;
using Lumaret.Platform;

namespace Lumaret.Analytics;

/// <summary>Tells how the player gets on in the classic game, from the tutorial on.</summary>
public sealed class ProgressReports : SingletonScript<ProgressReports>, IRoundCompanion
{
    /// <summary>
    /// Must stay in ascending order, because ReportGameTime stops at the first time that is not
    /// told yet.
    /// </summary>
    private static readonly int[] PlayTimes = [600, 1100, 2300, 3400, 5800];

    private GameData? game;
    private float beforePutComplexity;
    private float nextPlayTime; // asked in every frame, so the next one is remembered

    private GameData Game => game ?? throw new InvalidOperationException("The classic game has not been set up.");

    /// <summary>
    /// Off unless the settings turn it on; then neither the weighing of the board nor the
    /// PlaceBlock report takes place.
    /// </summary>
    private static bool TellsPlacements => PlatformBridge.getConfigBoolean("Application.ESReport.PutBlockReport", false);

    /// <summary>Counts a new session, too. The attribution service hears of it as soon as it is there.</summary>
    public void SetGameData(GameData gameData)
    {
        game = gameData;
        // The number is copied to a local, so the callback reports this session even if it runs
        // after the counter has risen again.
        int count = ++gameData.PlayerData.sessionCount;
        AppsFlyerManager.Instance.WhenReady(() => MomentReports.Instance.LogSession(count));
        GameEntry.Event.Subscribe<TutorialStepEvent>(OnTutorialStep);
    }

    /// <param name="allTime">Seconds of classic play ever.</param>
    public void ReportGameTime(float allTime)
    {
        // Starts at 0, so the first call with any play time goes on to look up the flags. Each
        // call tells one time at most: with 1150 seconds and nothing told, the first call tells
        // 600, the second 1100, and the third sets the limit to 2300.
        if (allTime <= nextPlayTime)
            return;
        // Stays infinite when the loop finds every time told, which ends the search for good.
        nextPlayTime = float.PositiveInfinity;
        foreach (int seconds in PlayTimes)
        {
            if (AFFlag.Instance.IsPlayTimeTold(seconds))
                continue;
            nextPlayTime = seconds;
            if (allTime > seconds)
            {
                AFFlag.Instance.SetPlayTimeTold(seconds);
                MomentReports.Instance.LogInningTime(seconds);
            }
            return;
        }
    }

    /// <summary>The player chooses the classic game on the home page.</summary>
    public void ReportHomepagePlay() => PlatformBridge.logESEvent("HomepagePlay", new() { ["sumClassicRound"] = Game.PlayerData.RoundCount });

    void IRoundCompanion.BeforePut()
    {
        if (TellsPlacements)
            beforePutComplexity = WeaponHelper.GetWeightValue(Game.GetChessBoard());
    }

    /// <summary>This placement is not counted yet.</summary>
    void IRoundCompanion.OnPut(BlockGroupPutEvent put)
    {
        // Holds the earlier placements only: it is 0 at the first and 1 at the second, so the
        // round's start is told with the second placement.
        int placed = Game.PlayerData.PutBlockCount;
        MomentReports.Instance.LogRoundOverPlaceBlock(placed);
        if (placed == 1)
            MomentReports.Instance.roundStartData(Game);
    }

    void IRoundCompanion.AfterClearLines(IReadOnlyList<int> lines)
    {
        var player = Game.PlayerData;
        // RoundCount is still 0 in the first round, while ReportStreak counts rounds from 1.
        MilestoneReports.Instance.ReportStreak(player.RoundCount + 1, Game.GetStreakNum(), lines.Count, player);
        if (!player.IsGuidanceComplete() && player.GuideType != 2)
            PlatformBridge.logESEvent("GuidanceStep3", new() { ["GuidanceClear"] = lines.Count > 0 ? "1" : "0" });
    }

    void IRoundCompanion.OnGroupRemoved()
    {
        if (!TellsPlacements)
            return;
        // A weight of 12.5 before and 10.25 now gives a variation of -2.25, so a negative number
        // means that the weight fell. The difference is taken before rounding.
        float complexity = WeaponHelper.GetWeightValue(Game.GetChessBoard());
        var put = Game.BoardData;
        PlatformBridge.logESEvent("PlaceBlock", new()
        {
            ["ComplexityValue"] = MathF.Round(complexity, 2),
            ["ComplexityVariation"] = MathF.Round(complexity - beforePutComplexity, 2),
            ["CurBoardArr"] = WeaponTools.GetCurBoard(Game.GetChessBoard()),
            ["CurPutBlock"] = $"{put.CurPutBlockId}-{put.CurPutX}-{put.CurPutY}",
            ["LTRoundCount"] = Game.PlayerData.RoundCount,
            ["WeightCaseID"] = ReportCases.Weight,
        });
    }

    private static void OnTutorialStep(object? sender, TutorialStepEvent happened)
    {
        // Levels count from 0 but the event names from 1, so solving level 0 sends GuidanceStep1.
        // Pairs without a case, such as Begun at level 1, send nothing.
        switch (happened.Step, happened.Level)
        {
            case (TutorialStep.Begun, 0):
                PlatformBridge.logESEvent("GuidanceStart");
                break;
            case (TutorialStep.Solved, 0):
                PlatformBridge.logESEvent("GuidanceStep1");
                break;
            case (TutorialStep.Solved, 1):
                PlatformBridge.logESEvent("GuidanceStep2");
                break;
            case (TutorialStep.Solved, 2):
                PlatformBridge.logESEvent("GuidanceStep3", new() { ["GuidanceClear"] = happened.HasCleared ? "true" : "false" });
                break;
            // The level at which the tutorial ends decides the type: 0 is skip1, 1 is skip2, and
            // any other is continue.
            case (TutorialStep.Over, var level):
                PlatformBridge.logESEvent("GuidanceOver", new() { ["GuidanceOverType"] = level switch { 0 => "skip1", 1 => "skip2", _ => "continue" } });
                break;
        }
    }
}
