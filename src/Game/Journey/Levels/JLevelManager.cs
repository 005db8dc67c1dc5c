namespace Lumaret.Journey;

/// <summary>Knows the levels of the journey. There are no files of them yet: somebody has to set the one to be played.</summary>
public sealed class JLevelManager : SingletonScript<JLevelManager>
{
    private DRLevelData? curJourneyLevel;

    public void Init() { }

    public void FirstLoadLevel() { }

    /// <summary>How many levels the series has.</summary>
    public int GetJourneyLevelCount() => 0;

    public void SetCurJourneyLevel(DRLevelData level) => curJourneyLevel = level;

    /// <summary>Null when there is no such level, or none that can be won.</summary>
    public DRLevelData? GetLevelData(int level) => curJourneyLevel?.LevelId == level && curJourneyLevel.HasGoal ? curJourneyLevel : null;
}
