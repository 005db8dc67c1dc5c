using Lumaret.Core;
using Lumaret.Platform;

namespace Lumaret.Journey;

/// <summary>The whole state of the journey, saved after each event.</summary>
/// <param name="mode">Each kind of game that plays levels has a state of its own.</param>
public sealed partial class JGameData(GameMode mode = GameMode.Journey) : BaseGameData
{
    /// <summary>The streak, which levels show but do not pay.</summary>
    public StreakScoreRule JScoreBuffData { get; private set; } = new();

    public JLevelData JLevelData { get; private set; } = new();

    public JStrategyData JStrategyData { get; private set; } = new();

    public JPlayerData JPlayerData { get; private set; } = new();

    /// <summary>
    /// Whether a level waits to be taken up again. One without groups or goals would be over at once, and one with a goal that
    /// no block counts for never.
    /// </summary>
    public bool HasStartedLevel =>
        JLevelData.CurLevelState == LevelState.Started && Groups().Any() && JLevelData.GetTargetLevelProcessCount() > 0
        && JLevelData.CurCollectSetting.TrueForAll(static goal => JBlockHelper.Instance.HasTarget(goal.ItemId));

    public override int? SuccessfulWeapon => JStrategyData.CurWeaponSuccess ? JStrategyData.CurWeaponId : null;

    protected override string BasicDataKey => "GameJBasicData";

    public override string GetModuleKey() => $"JGameData{mode}";

    public override void Init()
    {
        base.Init();
        JScoreBuffData = GetData(nameof(JScoreBuffData), JScoreBuffData);
        JLevelData = GetData(nameof(JLevelData), JLevelData, out bool isWhole);
        JStrategyData = GetData(nameof(JStrategyData), JStrategyData);
        JPlayerData = GetData(nameof(JPlayerData), JPlayerData);
        if (isWhole && IsBasicDataWhole && JLevelData.IsSound && JPlayerData.GenBlockCount >= 0)
            return;
        // A level that a damaged file has left in parts begins afresh.
        (JLevelData.CurLevelState, JLevelData.CurCollectSetting) = (LevelState.None, []);
        JLevelData.ConfigLevelId = Math.Max(JLevelData.ConfigLevelId, 0);
        JPlayerData.GenBlockCount = Math.Max(JPlayerData.GenBlockCount, 0);
    }

    public override void SaveData()
    {
        base.SaveData();
        SaveData(nameof(JScoreBuffData), JScoreBuffData);
        SaveData(nameof(JLevelData), JLevelData);
        SaveData(nameof(JStrategyData), JStrategyData);
        SaveData(nameof(JPlayerData), JPlayerData);
    }

    /// <summary>Sets everything up for an attempt at a level. Its first tray is still to come.</summary>
    public void BeginLevel(DRLevelData level)
    {
        BasicData.ResetData();
        JScoreBuffData.Reset();
        JStrategyData.ResetData();
        int[,] board = level.GetLevelInitBoard(Host.Current.Random);
        Array.Copy(board, GetChessBoard(), board.Length);
        JLevelData.Begin(level);
        if (BringsGems)
            foreach (int block in board)
                if (GoalOf(block) is { } goal)
                    goal.ItemGenCount++;
    }

    /// <summary>Counts an attempt that is over, and empties board and tray.</summary>
    public void GameOver(bool isWin)
    {
        JStrategyData.OnGameOver(isWin);
        JPlayerData.GameOver(isWin);
        BasicData.ResetData();
    }

    /// <summary>The table is read at the first visit only. What it lacks is a plain block.</summary>
    protected override bool HasBlock(int id) => id > BlockIds.Empty;

    protected override int HitBlock(int id) => JBlockHelper.Instance.GetBlockSettingData(id).AfterHit;
}
