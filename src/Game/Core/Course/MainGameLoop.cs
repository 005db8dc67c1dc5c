namespace Lumaret.Core;

/// <summary>
/// Runs the rounds of the classic game: it turns what the player does into steps on the game's data and tells everybody
/// what has come of them.
/// </summary>
public partial class MainGameLoop(GameData gameData, ITraySource trays, IReadOnlyList<IRoundCompanion> companions) : BaseGameLoop(gameData, trays, companions)
{
    private bool isNewRound;

    protected GameData GameData { get; } = gameData;

    /// <summary>Begins to listen. The player is in the classic game.</summary>
    public virtual void OnEnterClassic()
    {
        AddEvent();
        Tell(static companion => companion.OnEnterGame());
    }

    /// <summary>Goes on with a saved round, unless there is none or it is over. One that was left stuck ends now.</summary>
    public void FirstStartGame()
    {
        if (GameData.ScoreData.CurScore > 0 && !GameData.PlayerData.IsRoundOver)
        {
            ChangeRound(RoundStage.Starting);
            StartGame();
        }
        else
        {
            BeginNextRound();
            StartNewGame();
        }
        GameData.SaveData();
    }

    public override void StartNewGame()
    {
        ChangeRound(RoundStage.Starting);
        isNewRound = true;
        Tell(static companion => companion.OnNewRound());
        Fire(GameStartAnimatorStartEvent.Create(GameData));
    }

    /// <summary>Lets the player play: a saved board and tray if there are any, else a first tray.</summary>
    public override void StartGame()
    {
        Round.Stage = RoundStage.Playing;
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
        }
        else
            base.StartGame();
        bool isNew = isNewRound;
        isNewRound = false;
        Tell(companion => companion.OnRoundStart(isNew));
        if (hasBlockGroup && GameData.CheckGameOver(out _))
            GameOver(); // a revive was offered when it got stuck, and a board that begins like this is not worth one
        else if (Round.Stage == RoundStage.Playing)
            Tell(static companion => companion.OnIdle()); // a tray with a gap is not judged again
    }

    /// <summary>Adds the time of a frame to the player's records.</summary>
    public void Update()
    {
        if (!Round.IsGaming)
            return;
        float seconds = Host.Current.Time.Delta;
        GameData.PlayerData.AllTime += seconds;
        GameData.PlayerData.CurRoundTimeUsed += seconds;
    }

    /// <summary>Closes the books on the last round and sets everything up for the next.</summary>
    private void BeginNextRound()
    {
        GameData.StartNewGame();
        Trays.RoundBegins();
    }

    private void TakeUpTray()
    {
        var tray = GameData.GetBottomBlocks();
        Fire(BlockGroupReGeneratorEvent.Create(tray));
        // Only a full tray is reported back when it is shown.
        Round.Stage = tray.Contains(null) ? RoundStage.Playing : RoundStage.AwaitingTray;
        Fire(BlockGroupStateChangeEvent.Create(tray));
    }
}
