using Lumaret.Core;
using Lumaret.Generation.Weapons;

namespace Lumaret.Generation;

/// <summary>What the classic game's conditions are tested on.</summary>
public sealed class LumaretConditionData : BaseConditionData
{
    public int Score { get; set; }

    public float CurComplexity { get; set; }

    public int CurStreakNum { get; set; }

    /// <summary>Trays placed whole, whatever they were dealt for.</summary>
    public int StepNum { get; set; }

    public int StreakBest { get; set; }

    public int BestScore { get; set; }

    public int CurWeaponId { get; set; }

    public int HistoryBestScore { get; set; }

    public int RoundCount { get; set; }

    /// <summary>The board and the tray themselves, as they are when a condition is tested.</summary>
    public int[,] ChessBoard { get; set; } = new int[BoardMask.Size, BoardMask.Size];

    public IReadOnlyList<BlockGroupData?> BlockGroupDatas { get; set; } = [];

    public override float CurScore => Score;

    public void UpdateData(GameData game)
    {
        Score = game.ScoreData.CurScore;
        CurComplexity = game.BoardData.CurGenComplexity;
        CurStreakNum = game.GetStreakNum();
        StepNum = game.PlayerData.PutBlockCount / GameConfig.DepthCount;
        StreakBest = game.PlayerData.StreakMaxNum;
        BestScore = game.ScoreData.BestScore;
        CurWeaponId = game.DramaData.WeaponId;
        HistoryBestScore = game.ScoreData.HistoryBestScore;
        RoundCount = game.PlayerData.RoundCount;
        ChessBoard = game.GetChessBoard();
        BlockGroupDatas = game.GetBottomBlocks();
    }

    /// <summary>Whether some group of the tray fits nowhere.</summary>
    public bool IsContainsGrayBlock() => BlockGroupDatas.Any(g => g != null && !WeaponHelper.BlockCanPut(g.ShapeId, ChessBoard));
}

/// <summary>The classic game as the strategies see it.</summary>
public sealed class LumaretStrategyData : BaseStrategyData
{
    public LumaretConditionData LumaretConditionData { get; } = new();

    public override BaseConditionData BaseConditionData => LumaretConditionData;

    public override int GetRoundId => LumaretConditionData.RoundCount;
}
