namespace Lumaret.Journey.Presentation;

/// <summary>The islands that the player builds up. Without their settings there are none.</summary>
public sealed class ThemeIslandManager : SingletonScript<ThemeIslandManager>
{
    public void Init() => RefreshNV();

    public void RefreshNV() { }

    public void OnResourceLoaded() { }
}
