using Lumaret.Core;
using Lumaret.Platform;

namespace Lumaret.Features;

/// <summary>Takes the last placement back, with the lines that it has cleared.</summary>
public sealed class UndoBoosterLogic(GameData gameData, UndoBoosterData boosterData) : BoosterLogic(gameData, boosterData), IRoundCompanion
{
    /// <summary>Stands for a cell that the placement had filled, in the board that tells what to change.</summary>
    public const int ToEmpty = -100;

    private readonly StreakScoreRule lastStreak = new();
    private int[,] lastBoard = new int[BoardMask.Size, BoardMask.Size];
    private BlockGroupData?[] lastTray = new BlockGroupData?[GameConfig.DepthCount];
    private int lastScore;

    /// <summary>Notes how everything is before a placement.</summary>
    public void BeforePut()
    {
        lastBoard = (int[,])GameData.GetChessBoard().Clone();
        lastTray = CopyOf(GameData.GetBottomBlocks());
        lastStreak.CopyFrom(GameData.GetStreakData());
        lastScore = GameData.GetRealTimeScore();
    }

    /// <summary>One placement can be taken back, as long as its tray is in use. After that, two more have to follow.</summary>
    public override bool CanUseBooster() =>
        BoosterData.LastUsedPutId + 1 < GameData.GetCurPutCount()
        && GameData.GetBottomBlocks().Contains(null)
        && lastTray.Any(group => group != null);

    public override void UseBooster()
    {
        var tray = GameData.GetBottomBlocks();
        BlockGroupData[] returned = [.. lastTray.Where((group, slot) => group != null && tray[slot] == null).OfType<BlockGroupData>()];
        int[,] changes = GetDiffData(GameData.GetChessBoard());
        Array.Copy(lastBoard, GameData.GetChessBoard(), lastBoard.Length);
        CopyOf(lastTray).CopyTo(tray, 0);
        if (boosterData.ScoreDeduction)
        {
            GameData.SetComboData(lastStreak);
            GameData.SetScore(lastScore);
        }
        GameData.SaveData();
        Fire(BoosterUndoStartEvent.Create(changes, returned));
        Fire(TopComboChangeEvent.Create(GameData.GetStreakLeft(), GameData.GetStreakNum()));
        Fire(TopScoreChangeEvent.CreateAddScore(0, GameData.GetRealTimeScore(), GameData.ScoreData.IsNewHigh));
        base.UseBooster();
    }

    private static BlockGroupData?[] CopyOf(BlockGroupData?[] tray) => [.. tray.Select(group => group?.DeepCopy())];

    /// <summary>What each cell has to become; 0 where nothing changes.</summary>
    private int[,] GetDiffData(int[,] board)
    {
        int[,] changes = new int[BoardMask.Size, BoardMask.Size];
        for (int x = 0; x < BoardMask.Size; x++)
            for (int y = 0; y < BoardMask.Size; y++)
                if (lastBoard[x, y] != board[x, y])
                    changes[x, y] = lastBoard[x, y] == BlockIds.Empty ? ToEmpty : lastBoard[x, y];
        return changes;
    }
}

/// <summary>What the player has of it.</summary>
public sealed class UndoBoosterData : BoosterDataBase
{
    public static readonly Setting<BoosterNvBase> Settings = new(
        new(NavrelTopic.BlockBooster, "undo_booster", """{"switch": 1, "initial_quantity": 1, "score_deduction": 1, "rv_reward": 30}"""), RecordJson.ReadSome<BoosterNvBase>);

    public override BoosterType boosterType => BoosterType.Undo;

    /// <summary>Whether score and streak go back, too.</summary>
    public bool ScoreDeduction { get; set; }
}

/// <summary>A booster takes placements back.</summary>
public sealed class BoosterUndoStartEvent : GameEvent
{
    public int[,] DiffChessBoard { get; private set; } = new int[0, 0];

    public IReadOnlyList<BlockGroupData> DiffGroupData { get; private set; } = [];

    public static BoosterUndoStartEvent Create(int[,] diffChess, IReadOnlyList<BlockGroupData> diffGroupData)
    {
        var happened = Host.Current.Pool.Acquire<BoosterUndoStartEvent>();
        (happened.DiffChessBoard, happened.DiffGroupData) = (diffChess, diffGroupData);
        return happened;
    }
}

/// <summary>The streak is another after that.</summary>
public sealed class TopComboChangeEvent : GameEvent
{
    public int LeftStreakStep { get; private set; }

    public int CurStreakNum { get; private set; }

    public static TopComboChangeEvent Create(int leftStreakStep, int curStreakNum)
    {
        var happened = Host.Current.Pool.Acquire<TopComboChangeEvent>();
        (happened.LeftStreakStep, happened.CurStreakNum) = (leftStreakStep, curStreakNum);
        return happened;
    }
}
