namespace Lumaret.Journey;

/// <summary>The journey's game. It has no levels yet.</summary>
public sealed class RazazorArov
{
    public JGameData GameData { get; } = new();

    /// <summary>Reads the saved data. The rest is made at the first visit.</summary>
    public void Init() => GameData.Init();

    public void Enter() { }

    public void Update() { }

    public void Leave() => GameData.SaveData();
}
