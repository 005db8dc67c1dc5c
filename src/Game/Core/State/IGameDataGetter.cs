namespace Lumaret.Core;

/// <summary>What views, boosters and reports may know of any game with a board and a tray.</summary>
public interface IBaseGameDataGetter
{
    bool ChessBoardIsEmpty(int x, int y);

    /// <summary>The board itself as [x, y], not a copy.</summary>
    int[,] GetChessBoard();

    /// <summary>The tray itself, not a copy. A used slot is null.</summary>
    BlockGroupData?[] GetBottomBlocks();

    /// <summary>The shapes in the tray, 0 for a used slot.</summary>
    int[] GetBottomIds();

    /// <summary>Whether a shape fits somewhere.</summary>
    bool BlockGroupCanPlace(int shapeId);
}

/// <summary>What views, boosters and reports may know of the classic round.</summary>
public interface IGameDataGetter : IBaseGameDataGetter
{
    PlayerData PlayerData { get; }

    ScoreData ScoreData { get; }

    DramaData DramaData { get; }

    BoardData BoardData { get; }

    /// <summary>Placements until the streak breaks, 0 without one.</summary>
    int GetStreakLeft();

    /// <summary>-1 without a streak, 0 after a first clear, one more after each that follows in time.</summary>
    int GetStreakNum();

    int GetHisBestScore();

    /// <summary>The board's complexity, rounded to two digits.</summary>
    float GetComplexity();

    int GetBoardBlockNum();

    int GetDramaId();

    /// <summary>The chapter that has made the last offer.</summary>
    int GetSegmentId();

    StreakScoreRule GetStreakData();

    /// <summary>Takes over an earlier streak. It is saved with the next placement.</summary>
    void SetComboData(StreakScoreRule lastStreakData);

    BasicData GetBasicData();

    /// <summary>The score of this round.</summary>
    int GetRealTimeScore();

    /// <summary>Sets the round's score and leaves the best one alone.</summary>
    void SetScore(int score);

    /// <summary>Placements of this round.</summary>
    int GetCurPutCount();

    /// <summary>Trays dealt in this round.</summary>
    int GetCurGenBlockCount();

    /// <summary>Lines cleared in this round.</summary>
    int GetClearCount();

    /// <summary>The most lines cleared at once since the last new tray.</summary>
    int GetCurRefreshMaxCombo();

    int GetRoundCount();

    /// <summary>Whether the player has been through the tutorial.</summary>
    bool IsGuidanceComplete();
}
