using Lumaret.Platform;

namespace Lumaret.Core;

/// <summary>What the loop listens to. What comes at the wrong moment belongs to an earlier round and is left alone.</summary>
public partial class MainGameLoop
{
    protected void AddEvent()
    {
        var events = GameEntry.Event;
        events.Subscribe<BlockGroupPutEvent>(OnPut);
        events.Subscribe<GameOverEffectShowEndEvent>(OnGameOverShown);
        events.Subscribe<GameStartAnimatorEndEvent>(OnRoundPresented);
        events.Subscribe<BlockGroupGeneratorEndEvent>(OnTrayShown);
        events.Subscribe<GameReplayEvent>(OnReplay);
        events.Subscribe<StartNewGameEvent>(OnNewGame);
        events.Subscribe<GameOverFormShowEvent>(OnGameOverForm);
        events.Subscribe<SecondChanceRewardedEvent>(OnRevive);
        events.Subscribe<SecondChanceFailedEvent>(OnNoRevive);
        events.Subscribe<ClearChessBoardEvent>(OnClearBoard);
        events.Subscribe<GameReGenBlockEvent>(OnOtherTray);
        events.Subscribe<RotateBoosterUnSelectedEvent>(OnRotateEnd);
    }

    protected void RemoveEvent()
    {
        var events = GameEntry.Event;
        events.Unsubscribe<BlockGroupPutEvent>(OnPut);
        events.Unsubscribe<GameOverEffectShowEndEvent>(OnGameOverShown);
        events.Unsubscribe<GameStartAnimatorEndEvent>(OnRoundPresented);
        events.Unsubscribe<BlockGroupGeneratorEndEvent>(OnTrayShown);
        events.Unsubscribe<GameReplayEvent>(OnReplay);
        events.Unsubscribe<StartNewGameEvent>(OnNewGame);
        events.Unsubscribe<GameOverFormShowEvent>(OnGameOverForm);
        events.Unsubscribe<SecondChanceRewardedEvent>(OnRevive);
        events.Unsubscribe<SecondChanceFailedEvent>(OnNoRevive);
        events.Unsubscribe<ClearChessBoardEvent>(OnClearBoard);
        events.Unsubscribe<GameReGenBlockEvent>(OnOtherTray);
        events.Unsubscribe<RotateBoosterUnSelectedEvent>(OnRotateEnd);
    }

    /// <summary>Gives the round up for a new one.</summary>
    protected virtual void ReplayGame()
    {
        GameData.PlayerData.ReplayRound = GameData.PlayerData.RoundCount;
        if (Round.IsGaming && GameData.ScoreData.CurScore > 0)
        {
            Tell(static companion => companion.OnReplay());
            GameData.SettlementStreakPool();
            CountRound();
        }
        if (Round.Stage is not (RoundStage.Left or RoundStage.Starting))
            BeginNextRound();
        StartNewGame();
    }

    private void OnPut(object? sender, BlockGroupPutEvent happened)
    {
        if (Round.IsGaming)
            ReceiveInput(happened);
    }

    private void OnGameOverShown(object? sender, GameOverEffectShowEndEvent happened)
    {
        if (Round.Stage == RoundStage.Over)
            WaitForGameOverForm();
    }

    private void OnRoundPresented(object? sender, GameStartAnimatorEndEvent happened)
    {
        if (Round.Stage == RoundStage.Starting)
            StartGame();
    }

    private void OnTrayShown(object? sender, BlockGroupGeneratorEndEvent happened)
    {
        if (Round.Stage == RoundStage.AwaitingTray)
            GenBlockGroupEnd();
    }

    private void OnReplay(object? sender, GameReplayEvent happened) => ReplayGame();

    /// <summary>Views forget what they show at this event. A round that is still under way is shown again.</summary>
    private void OnNewGame(object? sender, StartNewGameEvent happened)
    {
        if (Round.Stage == RoundStage.Over)
            MoveOn(); // nobody has seen the form, behind which it is done otherwise
        StartNewGame();
    }

    private void OnGameOverForm(object? sender, GameOverFormShowEvent happened)
    {
        if (Round.Stage != RoundStage.Over)
            return;
        Round.Stage = RoundStage.Left;
        MoveOn();
    }

    private void MoveOn()
    {
        bool isWon = GameData.ScoreData.IsNewHigh;
        BeginNextRound();
        Tell(companion => companion.AfterRoundOver(isWon));
    }

    private void OnRevive(object? sender, SecondChanceRewardedEvent happened)
    {
        if (Round.Stage == RoundStage.AwaitingRevive)
            Revive();
    }

    private void OnNoRevive(object? sender, SecondChanceFailedEvent happened)
    {
        if (Round.Stage == RoundStage.AwaitingRevive)
            GameOver();
    }

    private void OnClearBoard(object? sender, ClearChessBoardEvent happened)
    {
        if (Round.IsGaming)
            TryClearLines();
    }

    private void OnOtherTray(object? sender, GameReGenBlockEvent happened)
    {
        if (!Round.IsGaming)
            return;
        GameData.RemoveAllBottomBlockGroup();
        // The old groups go before the new ones are dealt, or one could still be dropped in the place of a new one.
        GameEntry.Event.FireNow(this, BlockGroupReGeneratorEvent.Create(GameData.GetBottomBlocks()));
        DOGenBlockGroup();
    }

    /// <summary>Groups that only fitted when turned fit no more.</summary>
    private void OnRotateEnd(object? sender, RotateBoosterUnSelectedEvent happened)
    {
        if (Round.Stage == RoundStage.Playing)
            DOGameOver();
    }
}
