namespace Lumaret.Core;

/// <summary>How a round begins, ends and is taken up again.</summary>
public partial class GameData
{
    /// <summary>Turns what the last round has counted into totals, and empties board and tray.</summary>
    public void StartNewGame()
    {
        if (ScoreData.CurScore > 0)
            CountRound();
        if (ScoreData.CurScore >= ScoreData.LastRoundScore)
            ScoreData.LastWinRoundId = PlayerData.RoundCount;
        ScoreData.AfterRoundOver();
        DramaData.AfterRoundOver();
        PlayerData.IsFirstClearLineCurRound = true;
        ResetStreak();
        BoardData.ResetData();
        DramaData.ResetData();
        PlayerData.ResetData();
        GlobalGameData.Instance.BlockBackBottomCount = 0;
        ScoreData.ResetData();
        BasicData.ResetData();
    }

    /// <summary>The tutorial's last board is the player's now. His round counts from here on; score, board and tray stay.</summary>
    public void BeginCounting()
    {
        PlayerData.ResetData();
        PlayerData.IsFirstClearLineCurRound = true;
        ResetStreak();
    }

    /// <summary>Whether there is a board or a tray to go on with.</summary>
    public bool ContinueGame(out bool hasBlockGroup, out bool chessNotEmpty)
    {
        hasBlockGroup = BasicData.CurBottomBlocks.Any(group => group != null);
        chessNotEmpty = !BasicData.ChessIsEmpty();
        return hasBlockGroup || chessNotEmpty;
    }

    /// <summary>Starts the day's own counts again when a day has begun.</summary>
    public void CheckIsToday()
    {
        if (TimeTools.IsToday(PlayerData.lastLoginTime))
            return;
        PlayerData.lastLoginTime = TimeTools.Now;
        PlayerData.RoundCountToday = 0;
        ScoreData.NewDayStart();
    }

    /// <summary>Counts a round that is over or was given up.</summary>
    public void GameOver()
    {
        PlayerData.IsRoundOver = true;
        if ((TimeTools.Now.Date - GlobalGameData.Instance.LastActivateDay).Days > 0)
            PlayerData.RoundCountToday = 0;
        else if (ScoreData.CurScore != 0)
            PlayerData.RoundCountToday++;
    }

    public void OnGameOverFormShow()
    {
        PlayerData.GameOverDialogCount++;
        SaveData();
    }

    private void CountRound()
    {
        GlobalPlayerData.LTData.LTMainRoundId = ++PlayerData.RoundCount;
        GlobalPlayerData.Instance.Save();
    }
}
