namespace Lumaret.Analytics;

/// <summary>What is counted in a round about its weapons. Saved by the names of its members.</summary>
public sealed class WeaponReportData
{
    /// <summary>Offers by weapon.</summary>
    public Dictionary<int, int> WeaponInRound { get; set; } = [];

    public Dictionary<int, int> WeaponSuccessInRound { get; set; } = [];

    /// <summary>The score at the first offer of each segment that chooses by itself.</summary>
    public Dictionary<int, int> SegmentBeginScore { get; set; } = [];

    /// <summary>The trays dealt before that offer.</summary>
    public Dictionary<int, int> SegmentBeginRefresh { get; set; } = [];

    /// <summary>How often each state of such a segment began, by segment × 100 + state.</summary>
    public Dictionary<int, int> StateEnterCount { get; set; } = [];

    public int CurRefreshCount { get; set; }

    /// <summary>Whether a booster was used since the last offer.</summary>
    public bool IsUserBooster { get; set; }

    /// <summary>Whether the player has solved the last puzzles against instinct. They outlive the round.</summary>
    public List<bool> Weapon991SolveResult { get; set; } = [];

    public void ResetRound()
    {
        WeaponInRound.Clear();
        WeaponSuccessInRound.Clear();
        SegmentBeginScore.Clear();
        SegmentBeginRefresh.Clear();
        StateEnterCount.Clear();
        CurRefreshCount = 0;
    }
}

/// <summary>How the round stood when a segment's present state began. Saved by the names of its members.</summary>
public sealed record WeaponStateEnterData
{
    public int ChapterID { get; init; }

    public int StateID { get; init; }

    public int CurScore { get; init; }

    public float Complexity { get; init; }

    public int RefreshCount { get; init; }
}

public sealed partial class WeaponReports
{
    /// <summary>The last offer and how the round stood then. Saved by the names of its members.</summary>
    public sealed record WeaponResultData
    {
        public int WeaponId { get; init; } = -1;

        public int LastWeaponId { get; init; } = -1;

        public bool IsSuccess { get; init; }

        public bool IsTimeOut { get; init; }

        /// <summary>The three shapes, separated by commas.</summary>
        public string GenBlockData { get; init; } = "";

        public int ClearCount { get; init; }

        public float Complexity { get; init; }

        public int StreakNum { get; init; }

        public int SegmentId { get; init; }

        public string RefreshBoard { get; init; } = "";

        public int Score { get; init; }

        public int BlockGenCount { get; init; }

        public int GreyBlockSolvedCount { get; init; }

        /// <summary>Whether it was made to help after a revive.</summary>
        public bool IsSecondChance { get; init; }
    }
}
