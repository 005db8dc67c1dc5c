namespace Lumaret.Journey;

/// <summary>Reads the levels of the journey. There are none yet.</summary>
public sealed class JLevelManager : SingletonScript<JLevelManager>
{
    public void Init() { }

    public void FirstLoadLevel() { }
}
