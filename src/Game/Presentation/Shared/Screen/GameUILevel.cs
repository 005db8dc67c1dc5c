namespace Lumaret.Presentation.Shared;

/// <summary>How far the classic screen has heated up with the streak.</summary>
public enum GameUILevel
{
    Level1,
    Level2,
    Level3,
    Level4,
    Level5,

    /// <summary>No level yet.</summary>
    EndSign,
}

/// <summary>Heard within the call that changes the level.</summary>
public sealed class GameUILevelChangeEvent : GameEvent
{
    public GameUILevel Level { get; private set; }

    public static GameUILevelChangeEvent Create(GameUILevel level)
    {
        var happened = Host.Current.Pool.Acquire<GameUILevelChangeEvent>();
        happened.Level = level;
        return happened;
    }
}
