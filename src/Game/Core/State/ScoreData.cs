namespace Lumaret.Core;

/// <summary>The scores of this round and the best ones, saved by the names of their members.</summary>
public sealed class ScoreData
{
    public int CurScore { get; set; }

    /// <summary>The best score ever. It grows while a round is played.</summary>
    public int BestScore { get; set; }

    /// <summary>The points of this round for clears of several lines at once.</summary>
    public int ComboingScoreCount { get; set; }

    /// <summary>The points of this round for clears within a streak.</summary>
    public int StreakScoreCount { get; set; }

    /// <summary>The same from streak number 4 on.</summary>
    public int Streak4ScoreCount { get; set; }

    public int Streak8ScoreCount { get; set; }

    /// <summary>The most points that one placement of this round has brought.</summary>
    public int MaxScoreOnceClear { get; set; }

    /// <summary>Placements of this round worth 300 points or more, whatever the name says: reports know it by this name.</summary>
    public int Over500OnceClear { get; set; }

    /// <summary>The best score as it stood when the last round ended.</summary>
    public int HistoryBestScore { get; set; } = 1;

    /// <summary>The weekday on which <see cref="WeeklyBestScore"/> started again, or -1.</summary>
    public int CurSaveWeek { get; set; } = -1;

    public int WeeklyBestScore { get; set; } = 1;

    public int LastRoundScore { get; set; } = 1;

    /// <summary>The number of the last round that did not score below the one before it.</summary>
    public int LastWinRoundId { get; set; }

    /// <summary>Whether this round has beaten the best score.</summary>
    public bool IsNewHigh { get; set; }

    /// <summary>Placements of this round worth so many points.</summary>
    public int ClearScore100Count { get; set; }

    public int ClearScore200Count { get; set; }

    public int ClearScore300Count { get; set; }

    public int ClearScore500Count { get; set; }

    public int ClearScore1000Count { get; set; }

    /// <summary>Rounds of this day that ended with a new best score.</summary>
    public int TodayBestScoreChangeCount { get; set; }

    public int BestScoreChangeCount { get; set; }

    /// <summary>The round that has celebrated its new best score last.</summary>
    public int LastShowNewBestRound { get; set; }

    /// <summary>Points that are paid out when the streak ends. Nothing adds to them at present.</summary>
    public int StreakScorePool { get; set; }

    public void Init(DayOfWeek today)
    {
        if (CurSaveWeek != (int)today)
            (CurSaveWeek, WeeklyBestScore) = ((int)today, 0);
    }

    public void AddScore(int points)
    {
        CurScore += points;
        if (CurScore > BestScore)
            (BestScore, IsNewHigh) = (CurScore, true);
    }

    /// <summary>Pays the pool out and answers what was in it.</summary>
    public int CollectStreakPoolScore()
    {
        int pool = StreakScorePool;
        AddScore(pool);
        StreakScorePool = 0;
        return pool;
    }

    /// <summary>Counts what a placement has brought.</summary>
    public void CountPlacement(int putScore, ClearScore clear, int streakNum)
    {
        int total = putScore + clear.Total;
        ComboingScoreCount += clear.Combo;
        MaxScoreOnceClear = Math.Max(MaxScoreOnceClear, total);
        ClearScore100Count += total >= 100 ? 1 : 0;
        ClearScore200Count += total >= 200 ? 1 : 0;
        ClearScore300Count += total >= 300 ? 1 : 0;
        Over500OnceClear += total >= 300 ? 1 : 0;
        ClearScore500Count += total >= 500 ? 1 : 0;
        ClearScore1000Count += total >= 1000 ? 1 : 0;
        StreakScoreCount += streakNum >= 1 ? clear.Total : 0;
        Streak4ScoreCount += streakNum >= 4 ? clear.Total : 0;
        Streak8ScoreCount += streakNum >= 8 ? clear.Total : 0;
    }

    public void AfterRoundOver()
    {
        WeeklyBestScore = Math.Max(WeeklyBestScore, CurScore);
        LastRoundScore = CurScore;
        if (HistoryBestScore < BestScore)
        {
            TodayBestScoreChangeCount++;
            BestScoreChangeCount++;
        }
        HistoryBestScore = BestScore;
    }

    /// <summary>Starts the round's own counts again.</summary>
    public void ResetData()
    {
        IsNewHigh = false;
        CurScore = StreakScorePool = 0;
        ClearScore100Count = ClearScore200Count = ClearScore300Count = ClearScore500Count = ClearScore1000Count = 0;
        ComboingScoreCount = StreakScoreCount = Streak4ScoreCount = Streak8ScoreCount = MaxScoreOnceClear = Over500OnceClear = 0;
    }

    public void NewDayStart() => TodayBestScoreChangeCount = 0;
}
