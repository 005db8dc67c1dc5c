using Lumaret.Core;

namespace Lumaret.Analytics;

/// <summary>Tells the install-attribution service of first successes. There is none yet.</summary>
public sealed class AFReporterManager : SingletonScript<AFReporterManager>
{
    public void AfterPutBlock(PlayerData playerData) { }

    public void Report300ScoreOnceClear() { }
}
