using Lumaret.Analytics;
using Lumaret.Generation;

namespace Lumaret.Core;

/// <summary>How a round begins, ends and is taken up again.</summary>
public partial class GameData
{
    private const int BoardTextLength = BoardMask.Size * BoardMask.Size;

    /// <summary>Turns what the last round has counted into totals and makes everything ready for the next.</summary>
    public void StartNewGame()
    {
        if (ScoreData.CurScore > 0)
            SetRoundCount(PlayerData.RoundCount + 1);
        if (ScoreData.CurScore >= ScoreData.LastRoundScore)
            ScoreData.LastWinRoundId = PlayerData.RoundCount;
        ScoreData.AfterRoundOver();
        DramaData.AfterRoundOver();
        PlayerData.IsFirstClearLineCurRound = true;
        ResetStreak();
        ResetData();
        DramaScoreManager.Instance.AfterRoundOver(DramaScoreData.Create(this));
        DramaData.DramaScore = DramaScoreManager.Instance.GetScore(DramaScoreData.Create(this));
        TakeSpecialBoard();
        blockGenerator.StartNewGame(this);
        SaveData();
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
        DramaData.SessionCount = SessionManager.Instance.UpdateSessionCount(DramaData.SessionCount, new BlockGeneratorData().BuildData(this));
        if ((TimeTools.Now.Date - GlobalGameData.Instance.LastActivateDay).Days > 0)
            PlayerData.RoundCountToday = 0;
        else if (ScoreData.CurScore != 0)
            PlayerData.RoundCountToday++;
        UserLayeringManager.Instance.RoundOver();
        GameStrategyManager.Instance.RoundOver();
    }

    public void OnGameOverFormShow()
    {
        PlayerData.GameOverDialogCount++;
        SavePlayerData();
    }

    private void SetRoundCount(int roundCount)
    {
        PlayerData.RoundCount = roundCount;
        GlobalPlayerData.LTData.LTMainRoundId = roundCount;
        GlobalPlayerData.Instance.Save();
        EsCustomBaseDataManager.Instance.SetRoundCount(roundCount);
    }

    /// <summary>Some rounds begin on a board of their own, perhaps with a tray. It comes from outside: what is not sound is left out.</summary>
    private void TakeSpecialBoard()
    {
        if (!SpecialBoardManager.Instance.CheckSpecialBoard(new BlockGeneratorData().BuildData(this), out string board, out int[] shapeIds))
            return;
        if (board.Length == BoardTextLength && board.All(char.IsAsciiDigit))
            for (int i = 0; i < BoardTextLength; i++)
                BasicData.ChessBoardArr[i % BoardMask.Size, BoardMask.Size - 1 - i / BoardMask.Size] = board[i] - '0'; // the top row comes first
        if (shapeIds.Length == GameConfig.DepthCount && shapeIds.All(id => id is >= 1 and <= Shapes.Count))
            for (int slot = 0; slot < shapeIds.Length; slot++)
                BasicData.CurBottomBlocks[slot] = BlockGroupData.Create(slot, shapeIds[slot], -1, -1, BlockColorManager.Instance.GetColor(slot));
    }
}
