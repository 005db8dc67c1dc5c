namespace Lumaret.Journey.Presentation;

/// <summary>What the player has built on the islands. There are none yet.</summary>
public sealed class JourneyThemeManager : SingletonScript<JourneyThemeManager>
{
    public void Init() { }
}
