namespace Lumaret.Presentation.Shared;

/// <summary>Asks the player for a rating. There is no store to rate in.</summary>
public sealed class RateManager : SingletonScript<RateManager>
{
    public void Init() { }
}
