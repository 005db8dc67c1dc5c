namespace Lumaret.Core;

/// <summary>What every kind of game listens to. What comes at the wrong moment belongs to an earlier round and is left alone.</summary>
public abstract partial class BaseGameLoop
{
    protected virtual void AddEvent()
    {
        var events = Host.Current.Events;
        events.Subscribe<BlockGroupPutEvent>(OnPut);
        events.Subscribe<GameReplayEvent>(OnReplay);
        events.Subscribe<StartNewGameEvent>(OnNewGame);
        events.Subscribe<SecondChanceRewardedEvent>(OnRevive);
        events.Subscribe<SecondChanceFailedEvent>(OnNoRevive);
        events.Subscribe<RotateBoosterUnSelectedEvent>(OnRotateEnd);
    }

    protected virtual void RemoveEvent()
    {
        var events = Host.Current.Events;
        events.Unsubscribe<BlockGroupPutEvent>(OnPut);
        events.Unsubscribe<GameReplayEvent>(OnReplay);
        events.Unsubscribe<StartNewGameEvent>(OnNewGame);
        events.Unsubscribe<SecondChanceRewardedEvent>(OnRevive);
        events.Unsubscribe<SecondChanceFailedEvent>(OnNoRevive);
        events.Unsubscribe<RotateBoosterUnSelectedEvent>(OnRotateEnd);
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
