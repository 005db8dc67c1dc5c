using Newtonsoft.Json;

namespace Lumaret.Core;

/// <summary>What the offers of this round were and what they have to remember, saved by the names of its members.</summary>
public sealed class DramaData
{
    /// <summary>The round's script, or -1 until the first offer chooses one.</summary>
    public int DramaId { get; set; } = -1;

    /// <summary>The score that the offers aim at, or -1.</summary>
    public int DramaScore { get; set; } = -1;

    /// <summary>Offers by weapon and chapter; see <see cref="KeyOf"/>.</summary>
    public Dictionary<long, int> WeaponInScoreTotal { get; set; } = [];

    /// <summary>Limited offers by weapon, which weapons count themselves.</summary>
    public Dictionary<int, int> WeaponInRoundTotal { get; set; } = [];

    /// <summary>The complexities of the board at which weapons came to the rescue last. They outlive the round.</summary>
    public List<float> RandomRescueComplexity { get; set; } = [];

    /// <summary>Offers by weapon.</summary>
    public Dictionary<int, int> StrategyIdCount { get; set; } = [];

    public int ChapterId { get; set; }

    /// <summary>The weapon that has made the last offer.</summary>
    public int WeaponId { get; set; }

    public bool WeaponSuccess { get; set; }

    public bool WeaponTimeOut { get; set; }

    public int IsUseSpecialWeapon { get; set; }

    /// <summary>The inner edges of the board at the last offer.</summary>
    public int CurGenEdgeNum { get; set; }

    /// <summary>For each special script, the rounds that have asked for it since it came last.</summary>
    public Dictionary<int, int> SessionCount { get; set; } = [];

    /// <summary>For each special script, how often it came.</summary>
    public Dictionary<int, int> SessionSpecialDramaUsedCount { get; set; } = [];

    /// <summary>How often each shape was offered.</summary>
    public Dictionary<int, int> BlockIdCount { get; set; } = [];

    /// <summary>The score from which on this round has no end in sight, or -1.</summary>
    public int CurRoundEndlessScore { get; set; } = -1;

    public int CurRoundEndlessChapterId { get; set; } = 9999;

    /// <summary>The chapter that a booster has asked for, or -1.</summary>
    public int BoosterChapterId { get; set; } = -1;

    /// <summary>The chapter that helps after a revive, for the next tray alone.</summary>
    [JsonIgnore]
    public int? ReviveChapterId { get; set; }

    public bool IsDramaScoreChange { get; set; }

    public bool IsDramaChange { get; set; }

    public int LastDramaScore { get; set; } = -1;

    public int LastDramaID { get; set; } = -1;

    public static long KeyOf(int weaponId, int chapterId) => weaponId + chapterId * 10000L;

    public void AfterRoundOver()
    {
        (IsDramaScoreChange, IsDramaChange) = (DramaScore != LastDramaScore, DramaId != LastDramaID);
        (LastDramaScore, LastDramaID) = (DramaScore, DramaId);
    }

    public void ResetData()
    {
        WeaponSuccess = WeaponTimeOut = false;
        DramaId = CurRoundEndlessScore = -1;
        WeaponId = ChapterId = IsUseSpecialWeapon = 0;
        CurRoundEndlessChapterId = 9999;
        StrategyIdCount.Clear();
        WeaponInScoreTotal.Clear();
        WeaponInRoundTotal.Clear();
        BlockIdCount.Clear();
    }
}
