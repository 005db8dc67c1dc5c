using Lumaret.Analytics;
using Lumaret.Features;
using Lumaret.Platform;
using Lumaret.Presentation.Shared;

namespace Lumaret.Core;

/// <summary>
/// Runs the rounds of the classic game: it turns what the player does into steps on the game's data and tells everybody
/// what has come of them.
/// </summary>
public partial class MainGameLoop(GameData gameData) : BaseGameLoop
{
    public MainGameStateListener GameListener { get; } = new();

    /// <summary>The round under way, or the last one.</summary>
    public GameRound Round { get; private set; } = new() { Stage = RoundStage.Left };

    protected GameData GameData { get; } = gameData;

    private static BoosterModuleManager Boosters => BoosterModuleManager.Instance;

    private static CollectionManager Collection => CollectionManager.Instance;

    /// <summary>Begins to listen. The player is in the classic game.</summary>
    public virtual void OnEnterClassic()
    {
        AddEvent();
        Boosters.OnEnterClassicGame(GameListener, GameData);
        Collection.OnEnterGame();
    }

    public override void Release()
    {
        LeaveRound();
        RemoveEvent();
        Boosters.OnLeaveClassicGame();
    }

    /// <summary>Goes on with a saved round, unless there is none or it is stuck.</summary>
    public void FirstStartGame()
    {
        bool isTrayUsedUp = GameData.GetBottomBlocks().All(group => group == null); // saved right after its last drop
        if (GameData.ScoreData.CurScore > 0 && (isTrayUsedUp || !GameData.CheckGameOver()))
        {
            Round = new GameRound();
            StartGame();
            return;
        }
        GameData.StartNewGame();
        StartNewGame();
    }

    public override void StartNewGame()
    {
        Round.Drop();
        Round = new GameRound();
        Collection.StartNewGame();
        SecondChanceManager.Instance.CommonStartNewGame();
        HammerCoinManager.Instance.ResetClassicCollectCount();
        Fire(GameStartAnimatorStartEvent.Create(GameData));
        CountOpening();
        Recorder.StartNewRoundClassic();
        GameListener.StartNewGame?.Invoke();
    }

    /// <summary>Lets the player play: a saved board and tray if there are any, else a first tray.</summary>
    public override void StartGame()
    {
        Round.Stage = RoundStage.Playing;
        VibratorManager.Instance.RefreshVibratorData();
        GameData.CheckIsToday();
        Fire(GameStartEvent.Create(GameData));
        Fire(PreventClickImageHideEvent.Create());
        if (GameData.ContinueGame(out bool hasBlockGroup, out bool chessNotEmpty))
        {
            if (chessNotEmpty)
                Fire(ChessBlockInitEvent.Create(GameData.BasicData));
            if (hasBlockGroup)
                TakeUpTray();
            else
                GenBlockGroup();
            Recorder.LoadLatestRecord(CountOpening);
        }
        else
            base.StartGame();
        GameListener.GameStart?.Invoke();
    }

    /// <summary>Adds the time of a frame to the player's records.</summary>
    public void Update()
    {
        if (!Round.IsGaming)
            return;
        float seconds = Host.Current.Time.Delta;
        GameData.PlayerData.AllTime += seconds;
        GameData.PlayerData.CurRoundTimeUsed += seconds;
        GameReporter.Instance.ReportGameTime(GameData.PlayerData.AllTime);
    }

    /// <summary>The player goes elsewhere; a saved round waits.</summary>
    protected void LeaveRound()
    {
        Round.Drop();
        Round = new GameRound { Stage = RoundStage.Left };
    }

    protected void Fire(GameEvent happened) => GameEntry.Event.Fire(this, happened);

    private void TakeUpTray()
    {
        var tray = GameData.GetBottomBlocks();
        Fire(BlockGroupReGeneratorEvent.Create(tray));
        if (GameData.CheckGameOver())
        {
            GameOver(); // a board that begins like this is not worth a revive
            return;
        }
        // Only a full tray is reported back when it is shown.
        Round.Stage = tray.Contains(null) ? RoundStage.Playing : RoundStage.AwaitingTray;
        Fire(BlockGroupStateChangeEvent.Create(tray));
    }

    /// <summary>Counts how often a round that is under way was opened, for its record.</summary>
    private void CountOpening()
    {
        if (GameData.PlayerData.PutBlockCount == 0)
        {
            Recorder.HaveRecordOptData = true;
            GameData.PlayerData.CurGameOpenTimesClassic = 0;
            Recorder.SetStartNewRoundDate();
            Recorder.SetStartTotalTimes();
        }
        else if (Recorder.HaveRecordOptData)
            GameData.PlayerData.CurGameOpenTimesClassic++;
    }
}
