using Lumaret.Features;
using Newtonsoft.Json;

namespace Lumaret.Journey;

public enum LevelState
{
    None = 0,

    /// <summary>Won, and the numbers have moved on.</summary>
    Restart = 1,

    /// <summary>Under way. It is taken up again as it stands.</summary>
    Started = 2,
    LevelWin = 3,
    LevelLose = 4,
}

/// <summary>A goal: so many of one kind.</summary>
public sealed class CollectItemInfo
{
    /// <summary>Blocks count for it by their <see cref="DRJourneyBlockResource.TargetId"/>.</summary>
    public int ItemId { get; set; }

    public int ItemNeedCount { get; set; }

    /// <summary>It can go beyond the need.</summary>
    public int ItemCollectedCount { get; set; }

    /// <summary>Those that lay on the first board or have come with trays.</summary>
    public int ItemGenCount { get; set; }

    /// <summary>How many are still to come.</summary>
    [JsonIgnore]
    public int Missing => Math.Max(ItemNeedCount - ItemCollectedCount, 0);
}

/// <summary>The level being played, saved by the names of its members.</summary>
public sealed class JLevelData
{
    /// <summary>How far the player is, from 0. He sees one more.</summary>
    public int CurLevel { get; set; }

    /// <summary>The level's number in its file.</summary>
    public int ConfigLevelId { get; set; }

    /// <summary>How many levels that file has.</summary>
    public int LevelIdMax { get; set; }

    /// <summary>The level as it was when it began.</summary>
    public DRLevelData? CurLevelConfig { get; set; }

    public JLevelMode CurMode { get; set; }

    public JourneyHardLevelType CurHardLevelType { get; set; }

    public LevelState CurLevelState { get; set; }

    public int Score { get; set; }

    /// <summary>The points that a score level asks for.</summary>
    public int CurNeedScore { get; set; }

    /// <summary>The goals of a collection level.</summary>
    public List<CollectItemInfo> CurCollectSetting { get; set; } = [];

    /// <summary>Whether a game can have saved it.</summary>
    public bool IsSound =>
        ConfigLevelId >= 0 && Enum.IsDefined(CurHardLevelType) && CurCollectSetting.TrueForAll(static goal => goal != null);

    /// <summary>In whole per cent.</summary>
    public int ProgressPercent => GetTargetLevelProcessCount() is > 0 and var target ? GetCurLevelProcessCount() * 100 / target : 0;

    public bool IsReached => GetCurLevelProcessCount() >= GetTargetLevelProcessCount();

    public void Begin(DRLevelData level)
    {
        (CurLevelConfig, CurMode, CurLevelState) = (level, level.GetLevelMode(), LevelState.Started);
        (Score, CurNeedScore, CurCollectSetting) = CurMode == JLevelMode.Score ? (0, level.GetLevelScoreTarget(), []) : (0, 0, level.GetCollectTargetSetting());
    }

    /// <summary>How much of the goals is reached, as far as it counts.</summary>
    public int GetCurLevelProcessCount() => CurMode == JLevelMode.Score
        ? Math.Min(Score, CurNeedScore)
        : CurCollectSetting.Sum(goal => Math.Min(goal.ItemCollectedCount, goal.ItemNeedCount));

    /// <summary>How much the goals ask for; 0 when they are not whole.</summary>
    public int GetTargetLevelProcessCount() => CurMode == JLevelMode.Score ? CurNeedScore : CurCollectSetting.Sum(goal => goal.ItemNeedCount);
}
