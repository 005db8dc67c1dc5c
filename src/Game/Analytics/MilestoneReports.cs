using Lumaret.Core;
using Lumaret.Platform;

namespace Lumaret.Analytics;

/// <summary>Tells the attribution service of a player's first successes, each once. Before it is there they are lost.</summary>
public sealed class MilestoneReports : SingletonScript<MilestoneReports>
{
    private static readonly int[] VideoMilestones = [1, 3, 5, 7, 10, 15];

    // Those who read the reports know six lines at once by the name of five.
    private static readonly Milestone[] AfterPlacement =
    [
        new("Day0Streak4", "day0_streak4", static now => now is { Day: 0, Streak: >= 4 }),
        new("Day0Streak9", "day0_streak9", static now => now is { Day: 0, Streak: >= 9 }),
        new("LtRound2Streak4", "lt_round2_streak4", static now => now is { Round: 2, Streak: 4 }),
        new("LtRound2Streak9", "lt_round2_streak9", static now => now is { Round: 2, Streak: 9 }),
        new("LtRound1Streak4", "lt_round1_streak4", static now => now is { Round: 1, Streak: 4 }),
        new("LtRound1Streak9", "lt_round1_streak9", static now => now is { Round: 1, Streak: 9 }),
        new("LTStreak15", "lt_streak15", static now => now is { Streak: 15 }),
        new("Day0Combo4", "lt_combo4", static now => now is { Day: 0, Lines: 4 }),
        new("Day0Combo5", "lt_combo5", static now => now is { Day: 0, Lines: 5 }),
        new("Day0Combo6", "lt_combo5", static now => now is { Day: 0, Lines: 6 }),
        new("LTFirstPutBlock6NoClear", "lt_first_putblock_6", static now => now.Player is { ClearLineTime: 0, PutBlockCount: > 5 }),
    ];

    private static readonly Milestone[] AfterTurn =
    [
        new("Day0ClearBoard1", "day0_allclear_1", static now => now is { Day: 0, Player.LTClearBoardCount: 1 }),
        new("Day0ClearBoard2", "day0_allclear_2", static now => now is { Day: 0, Player.LTClearBoardCount: 2 }),
        new("Day0ClearBoard5", "day0_allclear_5", static now => now is { Day: 0, Player.LTClearBoardCount: 5 }),
        new("LtClearBoard10", "lt_allclear_10", static now => now is { Player.LTClearBoardCount: 10 }),
    ];

    private readonly record struct Progress(PlayerData Player, int Day, int Round = 0, int Streak = 0, int Lines = 0);

    /// <param name="Flag">Says in the store that it is still to be told.</param>
    private sealed record Milestone(string Flag, string Event, Func<Progress, bool> IsReached);

    private static AFFlag Flags => AFFlag.Instance;

    private static int Day => GlobalGameData.Instance.ActivateNumberDay;

    /// <summary>A placement has been counted, with the lines that it has cleared.</summary>
    /// <param name="roundId">1 for the first round ever.</param>
    public void ReportStreak(int roundId, int streakNum, int clearLines, PlayerData playerData)
    {
        if (clearLines > 0 && playerData.IsGuidanceComplete() && Flags.TakeFirst("LtRound1FirstClearLines")) // mostly in the round that its name tells of
        {
            MomentReports.Instance.LogFirstClearLine(playerData.PutBlockCount);
            if (roundId == 1)
                PlatformBridge.LogAppEvent("firstclear_place_count", playerData.PutBlockCount);
        }
        Tell(AfterPlacement, new(playerData, Day, roundId, streakNum, clearLines));
    }

    /// <summary>A placement is over, with all that it has brought.</summary>
    public void AfterPutBlock(PlayerData playerData) => Tell(AfterTurn, new(playerData, Day));

    public void Report300ScoreOnceClear()
    {
        if (Flags.TakeFirst("LT300ScoreOnceClear"))
            LogAFAndFirebase("lt_300score_once_clear");
    }

    /// <summary>The player has earned the reward of a video.</summary>
    public void ReportRewardVideo(RewardVideoPlayType type)
    {
        TellVideos("all", ++Flags.RewardVideoCount);
        if (type is RewardVideoPlayType.classic_revive or RewardVideoPlayType.journey_revive)
            TellVideos("revive", ++Flags.ReviveRewardVideoCount);
        if (type is RewardVideoPlayType.classic_proactively_add or RewardVideoPlayType.journey_proactively_add)
            TellVideos("booster", ++Flags.BoosterRewardVideoCount);
    }

    private static void TellVideos(string kind, int count)
    {
        if (VideoMilestones.Contains(count))
            LogAFAndFirebase($"{kind}_rewardvideo_{count}th");
    }

    private static void Tell(Milestone[] milestones, Progress now)
    {
        foreach (var milestone in milestones)
            if (milestone.IsReached(now) && Flags.TakeFirst(milestone.Flag))
                LogAFAndFirebase(milestone.Event);
    }

    /// <summary>The analytics service gets it twice: as the copy, and once by itself.</summary>
    private static void LogAFAndFirebase(string eventName)
    {
        MomentReports.TellAttribution(eventName);
        PlatformBridge.LogFirebaseEvent(eventName, null);
    }
}
