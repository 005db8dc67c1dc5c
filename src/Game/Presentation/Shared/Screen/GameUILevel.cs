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
