using Lumaret.Core;
using Lumaret.Features;
using Lumaret.Platform;

namespace Lumaret.Journey;

/// <summary>The journey: it brings the saved data, the levels and those who go along with them together.</summary>
public sealed class RazazorArov
{
    private JourneyLoop? loop;

    public RazazorArov() => Levels = new LevelSystem(GameData);

    public JGameData GameData { get; } = new();

    public LevelSystem Levels { get; }

    /// <summary>The rest is made at the first visit.</summary>
    public bool IsSetUp => loop != null;

    internal JourneyLoop Loop => loop ?? throw new InvalidOperationException("The journey has not been set up.");

    /// <summary>Reads the saved data, of which reports tell in the classic game, too.</summary>
    public void Init()
    {
        GameData.Init();
        BoosterReports.Instance.JourneyRound = DescribeRound;
        GameEntry.Event.Subscribe<JourneyLevelInitEndEvent>((_, _) => CountLevels());
    }

    /// <param name="levels">Those to be played.</param>
    /// <param name="companions">Who goes along with the levels, in the order in which they are told.</param>
    public void SetUp(ILevelSource levels, ITraySource trays, IReadOnlyList<IRoundCompanion> companions) =>
        loop = new JourneyLoop(GameData, levels, trays, companions);

    public void Enter() => Loop.Enter();

    public void Update() => GameData.JPlayerData.RazazorArovTime += Host.Current.Time.Delta;

    public void Leave() => Loop.Release();

    /// <summary>The home page tells how many there are before the player has been to one.</summary>
    private void CountLevels()
    {
        GameData.JLevelData.LevelIdMax = JLevelManager.Instance.GetJourneyLevelCount();
        GameData.SaveData();
    }

    private BoosterRound DescribeRound()
    {
        var files = JourneyReportDataManager.Instance.JReportData;
        return new()
        {
            JourneyRoundCount = GameData.JPlayerData.LTJourneyRoundCount,
            PutBlockCount = GameData.JPlayerData.BlockPutCount,
            Score = GameData.JLevelData.Score,
            Script = GameData.JStrategyData.CurrScriptName,
            Board = GameData.GetChessBoard(),
            Tray = GameData.GetBottomIds(),
            RevivesOffered = GameData.JPlayerData.CurRoundShowReviveCount,
            Level = GameData.JLevelData.CurLevel,
            LevelParaName = files.JourneyParaConfigName,
            LevelListName = files.JourneyLevelConfigName,
        };
    }
}
