namespace Lumaret.Core;

/// <summary>Points and streaks, in the order in which a turn asks for them.</summary>
public partial class GameData
{
    /// <summary>A placement that brings as much is a feat.</summary>
    public const int HighScore = 300;

    private const int ClearScreenScore = 300, FirstPutWithClearScreenScore = 11;

    public void AddStreakStep(bool isClearLine) => scoreManager.AddStep(isClearLine);

    public void ResetStreak() => scoreManager.Reset();

    /// <summary>A point for each cell of the placed group.</summary>
    public int AddPutScore(BlockGroupPutEvent moveData)
    {
        int score = moveData.BlockGroupEntityData.BlocksPosition.Count;
        ScoreData.AddScore(score);
        return score;
    }

    /// <summary>Adds the points for the lines that the last placement has cleared, and answers them.</summary>
    /// <param name="putScore">What the placement itself has brought.</param>
    public int AddClearScore(int putScore)
    {
        var clear = GetStreakData().GetScore(PlayerData.CurClearCount);
        ScoreData.AddScore(clear.Total);
        ScoreData.CountPlacement(putScore, clear, GetStreakNum());
        if (putScore + clear.Total >= HighScore)
            PlayerData.ManLaughTimes++;
        return clear.Total;
    }

    /// <summary>Pays out what has been collected in the pool, once no streak runs.</summary>
    public bool TryAddStreakScorePool(out int score)
    {
        score = IsInStreak() ? 0 : ScoreData.CollectStreakPoolScore();
        return score > 0;
    }

    /// <summary>Pays the pool out to a player who gives the round up, and ends the streak.</summary>
    public void SettlementStreakPool()
    {
        if (ScoreData.StreakScorePool <= 0)
            return;
        ResetStreak();
        ScoreData.CollectStreakPoolScore();
    }

    /// <summary>The bonus for an empty board, which a round's first placements cannot earn.</summary>
    public int GetAndAddClearScreenScore(out bool isClearScreen)
    {
        isClearScreen = BasicData.ChessIsEmpty() && PlayerData.PutBlockCount >= FirstPutWithClearScreenScore;
        if (!isClearScreen)
            return 0;
        ScoreData.AddScore(ClearScreenScore);
        return ClearScreenScore;
    }

    /// <summary>Whether this placement beats the best score for the first time in a round. The very first round has no best score to beat.</summary>
    public bool IsShowBestEffectScore() => ScoreData.IsNewHigh && ScoreData.LastShowNewBestRound != PlayerData.RoundCount;

    /// <summary>Notes that this round has celebrated its new best score.</summary>
    public void RefreshHisScore()
    {
        if (ScoreData.IsNewHigh)
            ScoreData.LastShowNewBestRound = PlayerData.RoundCount;
    }
}
