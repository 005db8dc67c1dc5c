namespace Lumaret.Journey;

/// <summary>Paces ads between levels. Nothing to do until there are levels.</summary>
public sealed class JourneyInterstitialStrategyManager : SingletonScript<JourneyInterstitialStrategyManager>
{
    public void InitNVConfig() { }
}
