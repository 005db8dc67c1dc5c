namespace Lumaret.Analytics;

/// <summary>What every record of the event channel carries. No record is sent yet, so nothing is kept.</summary>
public sealed class EsCustomBaseDataManager : SingletonScript<EsCustomBaseDataManager>
{
    public void SetRoundCount(int roundCount) { }

    /// <summary>The share of the last puzzles against instinct that the player has solved.</summary>
    public void SetWeapon991SolveRate(float rate) { }

    public void RefreshNv() { }

    public void Save() { }
}
