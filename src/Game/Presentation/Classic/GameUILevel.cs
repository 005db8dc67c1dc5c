namespace Lumaret.Presentation.Classic;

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

public static class GameUILevelHelper
{
    public static int ToIndex(this GameUILevel level) => (int)level;

    public static GameUILevel ToGameUILevel(this int index) => (GameUILevel)index;
}
