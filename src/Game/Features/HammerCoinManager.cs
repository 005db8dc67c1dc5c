namespace Lumaret.Features;

/// <summary>Hammers for building, earned with the stars of a round. There is nothing to build yet.</summary>
public sealed class HammerCoinManager : SingletonScript<HammerCoinManager>
{
    public void Init() { }

    /// <summary>Stars collected in this round.</summary>
    public int GetRoundCollectedCount() => 0;

    public void ResetClassicCollectCount() { }

    public void ClassicGameOver() { }
}
