namespace Lumaret.Core;

/// <summary>What every kind of game listens to. What comes at the wrong moment belongs to an earlier round and is left alone.</summary>
public abstract partial class BaseGameLoop
{
    private Action? endListening;

    protected virtual void AddEvent()
    {
        Listen<BlockGroupPutEvent>(OnPut);
        Listen<GameReplayEvent>(OnReplay);
        Listen<StartNewGameEvent>(OnNewGame);
        Listen<SecondChanceRewardedEvent>(OnRevive);
        Listen<SecondChanceFailedEvent>(OnNoRevive);
        Listen<RotateBoosterUnSelectedEvent>(OnRotateEnd);
    }

    /// <summary>
    /// Hears of an event until the player leaves. The game is saved after each, so that no step has to think of it. What comes
    /// without one saves itself: what a round has put off, a form that closes.
    /// </summary>
    protected void Listen<T>(EventHandler<T> handler) where T : GameEvent
    {
        var events = Host.Current.Events;
        events.Subscribe<T>(Hear);
        endListening += () => events.Unsubscribe<T>(Hear);

        void Hear(object? sender, T happened)
        {
            try
            {
                handler(sender, happened);
            }
            finally
            {
                data.SaveData(); // a step that fails takes nothing with it that was done before
            }
        }
    }

    /// <summary>Gives the round up for a new one.</summary>
    protected abstract void ReplayGame();

    /// <summary>Views forget what they show when the player wants the next round. One that is still under way is shown again.</summary>
    protected abstract void ShowNextRound();

    /// <summary>Goes on with a stuck round that the player has saved.</summary>
    protected abstract void Revive();

    private void OnPut(object? sender, BlockGroupPutEvent happened)
    {
        if (Round.IsGaming)
            ReceiveInput(happened);
    }

    private void OnReplay(object? sender, GameReplayEvent happened) => ReplayGame();

    private void OnNewGame(object? sender, StartNewGameEvent happened) => ShowNextRound();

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

    /// <summary>Groups that only fitted when turned fit no more.</summary>
    private void OnRotateEnd(object? sender, RotateBoosterUnSelectedEvent happened)
    {
        if (Round.Stage == RoundStage.Playing)
            DOGameOver();
    }
}
