namespace Lumaret.Core;

/// <summary>
/// The player's progress and what has been counted in this round, for reports, offers and boosters.
/// Saved by the names of its members. Those that could break a round take no value that no game can have saved.
/// </summary>
public sealed class PlayerData
{
    /// <summary>From this level on the tutorial is finished.</summary>
    public const int MaxGuideLevel = 200;

    /// <summary>Seconds played in this round.</summary>
    public float CurRoundTimeUsed { get; set; }

    /// <summary><see cref="CurRoundTimeUsed"/> at the last new tray.</summary>
    public float LastGenBlockPutTime { get; set; }

    /// <summary>Seconds that the tray before this one took.</summary>
    public float LastPutBlockTakeTime { get; set; }

    /// <summary>Placements of this round that cleared lines.</summary>
    public int ClearLineTime { get; set; }

    /// <summary>Lines cleared in this round.</summary>
    public int ClearLineCount { get; set; }

    /// <summary>How often so many lines were cleared at once.</summary>
    public Dictionary<int, int> MultLineClear { get; set; } = [];

    public int MaxLineOnceClear { get; set; }

    /// <summary>Streaks of this round that began right after a first clear.</summary>
    public int StreakTime { get; set; }

    /// <summary><see cref="ClearLineTime"/> at the last clear that was the first of its streak.</summary>
    public int LastNormalClearTime { get; set; }

    /// <summary>Clears of this round within a streak.</summary>
    public int StreakNumCount { get; set; }

    public int StreakClearLineCount { get; set; }

    public int StreakMaxNum { get; set; }

    /// <summary>Clears of this round with streak number 4 or more.</summary>
    public int Streak4Count { get; set; }

    public int Streak8Count { get; set; }

    public int Streak16Count { get; set; }

    /// <summary><see cref="PutBlockCount"/> at the first clear of this round.</summary>
    public int FirstClearLineBlockCount { get; set; }

    /// <summary>Placements of this round. The tutorial's do not count.</summary>
    public int PutBlockCount { get; set; }

    /// <summary>How often the board became empty in this round.</summary>
    public int ClearBoardCount { get; set; }

    /// <summary>The same over the player's life.</summary>
    public int LTClearBoardCount { get; set; }

    /// <summary>Trays dealt in this round.</summary>
    public int BlockGenCount { get; set; }

    /// <summary>For each slot, how often a fresh tray was begun there.</summary>
    public int[] RefreshBlockPreference
    {
        get;
        set => field = value.Length == GameConfig.DepthCount ? value : new int[GameConfig.DepthCount];
    } = new int[GameConfig.DepthCount];

    /// <summary><see cref="PutBlockCount"/> at the last clear.</summary>
    public int LastComboStep { get; set; }

    /// <summary>The same at the last clear of three lines or more.</summary>
    public int LastCombo3Step { get; set; }

    /// <summary>Placements without a clear before each clear of this round, together.</summary>
    public int TotalDistanceEachCombo { get; set; }

    /// <summary>Placements without a clear that came right after one with.</summary>
    public int BreakComboCount { get; set; }

    /// <summary>The board's complexity after each placement of this round.</summary>
    public List<float> RoundComplexityList { get; set; } = [];

    public List<float> RoundScoreList { get; set; } = [];

    /// <summary><see cref="PutBlockCount"/> at each revive of this round.</summary>
    public List<int> RoundReviveBlockPlacedList { get; set; } = [];

    /// <summary>Rounds that have brought points.</summary>
    public int RoundCount { get; set; }

    /// <summary>The round that the player gave up last, or -1.</summary>
    public int ReplayRound { get; set; } = -1;

    /// <summary>Seconds of classic play ever.</summary>
    public float AllTime { get; set; }

    public int RoundCountToday { get; set; }

    /// <summary>The tutorial's level; from <see cref="MaxGuideLevel"/> on it is finished.</summary>
    public int GuideLevel { get; set => field = Math.Max(value, 0); }

    /// <summary>2 while the first round goes on with the tutorial's board.</summary>
    public int GuideType { get; set; }

    /// <summary>The first start of this day.</summary>
    public DateTime lastLoginTime { get; set; }

    public int GameOverDialogCount { get; set; }

    public int sessionCount { get; set; }

    /// <summary>How often the character had a reason to laugh in this round.</summary>
    public int ManLaughTimes { get; set; }

    /// <summary>Groups that fitted nowhere and later did.</summary>
    public int GreyBlockSolvedCount { get; set; }

    /// <summary>Groups that have come to fit nowhere.</summary>
    public int GreyBlockCount { get; set; }

    /// <summary>Whole days since the game was first opened.</summary>
    public int ActiveDay { get; set; }

    public bool IsFirstClearLineCurRound { get; set; }

    /// <summary>Lines that the last placement has cleared.</summary>
    public int CurClearCount { get; set; }

    /// <summary>Whether nothing has been placed from this tray.</summary>
    public bool IsFirstDownBlockGroup { get; set; }

    public bool CurRoundIsSecondChange { get; set; }

    /// <summary><see cref="PutBlockCount"/> at the last revive.</summary>
    public int CurSecondChangeBlockPutCount { get; set; }

    /// <summary>The most lines cleared at once since the last new tray.</summary>
    public int CurRefreshMaxCombo { get; set; }

    /// <summary><see cref="CurRoundTimeUsed"/> at the last new tray.</summary>
    public float CurRefreshUsedTime { get; set; }

    public int CurGameOpenTimesJourney { get; set; }

    public int CurGameOpenTimesClassic { get; set; }

    public int CurRoundShowReviveCount { get; set; }

    /// <summary>Whether this round has ended and brought the player what it earned, although its board and numbers still stand.</summary>
    public bool IsRoundOver { get; set; }

    public bool IsGuidanceComplete() => GuideLevel >= MaxGuideLevel;

    /// <summary>Lines that went two or more at once.</summary>
    public int GetComboLineCount() => MultLineClear.Where(clear => clear.Key >= 2).Sum(clear => clear.Key * clear.Value);

    /// <summary>Counts a placement and the lines that it has cleared.</summary>
    /// <param name="curStreakCount">The streak's number after this placement.</param>
    public void SetClearLine(int lineCount, int curStreakCount)
    {
        MaxLineOnceClear = Math.Max(MaxLineOnceClear, lineCount);
        if (IsGuidanceComplete())
            PutBlockCount++;
        CurClearCount = lineCount;
        if (lineCount == 0)
        {
            if (PutBlockCount == LastComboStep + 1)
                BreakComboCount++;
            return;
        }

        if (lineCount >= 3)
            LastCombo3Step = PutBlockCount;
        CurRefreshMaxCombo = Math.Max(CurRefreshMaxCombo, lineCount);
        TotalDistanceEachCombo += PutBlockCount - LastComboStep - 1;
        LastComboStep = PutBlockCount;
        if (IsFirstClearLineCurRound && IsGuidanceComplete())
            (IsFirstClearLineCurRound, FirstClearLineBlockCount) = (false, PutBlockCount);
        ClearLineTime++;
        ClearLineCount += lineCount;
        MultLineClear[lineCount] = MultLineClear.GetValueOrDefault(lineCount) + 1;
        if (lineCount >= 5)
            ManLaughTimes++;
        CountStreak(lineCount, curStreakCount);
    }

    public void AddClearBoardCount()
    {
        ClearBoardCount++;
        LTClearBoardCount++;
        ManLaughTimes++;
    }

    public void AfterGenBlock()
    {
        LastPutBlockTakeTime = Math.Max(0, CurRoundTimeUsed - LastGenBlockPutTime);
        LastGenBlockPutTime = CurRefreshUsedTime = CurRoundTimeUsed;
        IsFirstDownBlockGroup = true;
        CurRefreshMaxCombo = 0;
    }

    public void AddSecondChance()
    {
        CurRoundIsSecondChange = true;
        CurSecondChangeBlockPutCount = PutBlockCount;
        RoundReviveBlockPlacedList.Add(PutBlockCount);
    }

    /// <summary>Starts the round's own counts again.</summary>
    public void ResetData()
    {
        CurRoundTimeUsed = 0;
        ClearLineTime = ClearLineCount = MaxLineOnceClear = BlockGenCount = PutBlockCount = ClearBoardCount = 0;
        StreakTime = StreakNumCount = StreakClearLineCount = StreakMaxNum = Streak4Count = Streak8Count = Streak16Count = 0;
        FirstClearLineBlockCount = LastComboStep = LastCombo3Step = TotalDistanceEachCombo = BreakComboCount = 0;
        GreyBlockCount = GreyBlockSolvedCount = ManLaughTimes = CurSecondChangeBlockPutCount = CurRoundShowReviveCount = 0;
        CurRoundIsSecondChange = IsRoundOver = false;
        RefreshBlockPreference = new int[GameConfig.DepthCount];
        MultLineClear.Clear();
        RoundComplexityList.Clear();
        RoundScoreList.Clear();
        RoundReviveBlockPlacedList.Clear();
    }

    private void CountStreak(int lineCount, int curStreakCount)
    {
        if (curStreakCount <= 0)
        {
            LastNormalClearTime = ClearLineTime;
            return;
        }
        StreakNumCount++;
        StreakClearLineCount += lineCount;
        Streak4Count += curStreakCount >= 4 ? 1 : 0;
        Streak8Count += curStreakCount >= 8 ? 1 : 0;
        Streak16Count += curStreakCount >= 16 ? 1 : 0;
        StreakMaxNum = Math.Max(StreakMaxNum, curStreakCount);
        if (ClearLineTime == LastNormalClearTime + 1)
            StreakTime++;
    }
}
