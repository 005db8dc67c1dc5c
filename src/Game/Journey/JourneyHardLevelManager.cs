namespace Lumaret.Journey;

/// <summary>Marks hard levels. Nothing to do until there are levels.</summary>
public sealed class JourneyHardLevelManager : SingletonScript<JourneyHardLevelManager>
{
    public void Init() { }
}
