namespace Lumaret.Journey;

/// <summary>Says which levels are played, one after the other.</summary>
public interface ILevelSource
{
    /// <summary>The level to begin now; null when there is none to play.</summary>
    DRLevelData? GetLevel();

    /// <summary>Whether a level that the player has left still is what it was when it began.</summary>
    bool IsStillTheSame(DRLevelData? begun) => true;

    /// <summary>The level has been won.</summary>
    void MoveOn() { }
}
