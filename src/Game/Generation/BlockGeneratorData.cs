using Lumaret.Core;

namespace Lumaret.Generation;

/// <summary>
/// What the offers know about the classic round. All rules for scripts, chapters, endless mode, special boards, revives
/// and collectibles are tested on it. It is true at the moment of <see cref="BuildData"/> and ages from then on.
/// </summary>
public sealed class BlockGeneratorData
{
    public int HistoryBestScore { get; set; }

    public int TodayBestScoreChangeCount { get; set; }

    public int CurScore { get; set; }

    public int RoundCount { get; set; }

    public int ActiveDay { get; set; }

    /// <summary>Complexity of the board that the next tray is made for.</summary>
    public float CurGenComplexity { get; set; }

    /// <summary>Sides of filled cells that face an empty cell, on the same board.</summary>
    public int CurGenEdgeNum { get; set; }

    /// <summary>Seconds that the player took for the previous tray.</summary>
    public float LastPutBlockTakeTime { get; set; }

    /// <summary>Trays dealt in this round so far.</summary>
    public int BlockGenCount { get; set; }

    public int PutBlockCount { get; set; }

    /// <summary>Placements that cleared something; <see cref="ClearLineCount"/> counts the lines.</summary>
    public int ClearLineTime { get; set; }

    public int ClearLineCount { get; set; }

    public int ClearBoardCount { get; set; }

    /// <summary>Most lines cleared by one placement.</summary>
    public int ComboMaxNum { get; set; }

    /// <summary>Streaks of this round.</summary>
    public int StreakNum { get; set; }

    public int StreakNumMax { get; set; }

    public int ManLaughTime { get; set; }

    public int GreyBlockSolvedCount { get; set; }

    /// <summary>Groups that were dropped back into the tray.</summary>
    public int BlockPutBackTime { get; set; }

    /// <summary>Placements until the round's first clear.</summary>
    public int FirstClearBlockCount { get; set; }

    /// <summary>The round's target score, -1 until it has been chosen.</summary>
    public int DramaScore { get; set; } = -1;

    /// <summary>The round's script, -1 until its first offer by a script.</summary>
    public int DramaId { get; set; } = -1;

    public int LastWeaponId { get; set; }

    /// <summary>From this score on the endless chapter deals; below 1 it never does.</summary>
    public int EndlessScore { get; set; } = -1;

    public int EndlessChapterId { get; set; }

    /// <summary>The chapter that a booster asks for, or -1.</summary>
    public int BoosterChapterId { get; set; } = -1;

    /// <summary>The chapter that helps after a revive, before all others.</summary>
    public int? ReviveChapterId { get; set; }

    // The maps below are those of the round's own record: what is counted here is counted there.

    /// <summary>Rounds that matched a special rule since it last fired, by rule.</summary>
    public Dictionary<int, int> SessionCount { get; set; } = [];

    public Dictionary<int, int> SessionSpecialDramaUsedCount { get; set; } = [];

    /// <summary>Offers of this round by weapon + chapter × 10000.</summary>
    public Dictionary<long, int> WeaponInScoreTotal { get; set; } = [];

    /// <summary>How often each shape was offered in this round.</summary>
    public Dictionary<int, int> BlocksCount { get; set; } = [];

    /// <returns>This object.</returns>
    public BlockGeneratorData BuildData(IGameDataGetter game)
    {
        var (score, player, drama) = (game.ScoreData, game.PlayerData, game.DramaData);
        HistoryBestScore = score.HistoryBestScore;
        TodayBestScoreChangeCount = score.TodayBestScoreChangeCount;
        CurScore = score.CurScore;
        RoundCount = player.RoundCount;
        ActiveDay = player.ActiveDay;
        CurGenComplexity = game.BoardData.CurGenComplexity;
        CurGenEdgeNum = drama.CurGenEdgeNum;
        LastPutBlockTakeTime = player.LastPutBlockTakeTime;
        BlockGenCount = player.BlockGenCount;
        PutBlockCount = player.PutBlockCount;
        ClearLineTime = player.ClearLineTime;
        ClearLineCount = player.ClearLineCount;
        ClearBoardCount = player.ClearBoardCount;
        ComboMaxNum = player.MaxLineOnceClear;
        StreakNum = player.StreakTime;
        StreakNumMax = player.StreakMaxNum;
        ManLaughTime = player.ManLaughTimes;
        GreyBlockSolvedCount = player.GreyBlockSolvedCount;
        BlockPutBackTime = GlobalGameData.Instance.BlockBackBottomCount;
        FirstClearBlockCount = player.FirstClearLineBlockCount;
        DramaScore = drama.DramaScore;
        DramaId = drama.DramaId;
        LastWeaponId = drama.WeaponId;
        EndlessScore = drama.CurRoundEndlessScore;
        EndlessChapterId = drama.CurRoundEndlessChapterId;
        BoosterChapterId = drama.BoosterChapterId;
        ReviveChapterId = drama.ReviveChapterId;
        SessionCount = drama.SessionCount;
        SessionSpecialDramaUsedCount = drama.SessionSpecialDramaUsedCount;
        WeaponInScoreTotal = drama.WeaponInScoreTotal;
        BlocksCount = drama.BlockIdCount;
        return this;
    }

    public int GetWeaponCount(int chapterId, int weaponId) => WeaponInScoreTotal.GetValueOrDefault(DramaData.KeyOf(weaponId, chapterId));
}
