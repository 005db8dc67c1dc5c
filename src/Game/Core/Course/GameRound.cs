namespace Lumaret.Core;

/// <summary>How far a round has come.</summary>
public enum RoundStage
{
    /// <summary>It presents itself and cannot be played yet.</summary>
    Starting,

    /// <summary>The player's turn.</summary>
    Playing,

    /// <summary>Three groups have been dealt and are not shown yet. Nothing is judged meanwhile.</summary>
    AwaitingTray,

    /// <summary>Nothing fits, and the player may still save the round.</summary>
    AwaitingRevive,

    Over,

    /// <summary>Over, and the next round's data stand behind the form.</summary>
    Left,
}

/// <summary>
/// One round, or one attempt at a level. All that is delayed belongs to it and goes with it: an old round does nothing to the next.
/// </summary>
public sealed class GameRound : IOwner
{
    public RoundStage Stage { get; set; }

    /// <summary>Whether the last placement has paid out the pool, which takes a moment to be seen.</summary>
    public bool HasPaidPool { get; set; }

    /// <summary>Whether somebody has asked for the game-over form. One a round is enough.</summary>
    public bool IsFormRequested { get; set; }

    public bool IsDestroyed { get; private set; }

    public bool IsGaming => Stage is RoundStage.Playing or RoundStage.AwaitingTray or RoundStage.AwaitingRevive;

    public void After(float seconds, Action step) => Host.Current.Timers.Register(seconds, step, owner: this);

    public void Drop() => IsDestroyed = true;
}
