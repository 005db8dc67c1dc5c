namespace Lumaret.Analytics;

/// <summary>Counts the ads that the player has seen. Nobody asks yet.</summary>
public sealed class ADInfoDataManager : SingletonScript<ADInfoDataManager>
{
    public void Init() { }
}
