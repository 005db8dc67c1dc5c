namespace Lumaret.Journey;

/// <summary>The journey's game. It has no levels yet.</summary>
public sealed class RazazorArov
{
    public JGameData GameData { get; } = new();

    public void Init() { }

    public void Enter() { }

    public void Update() { }

    public void Leave() => GameData.SaveAllData();
}

/// <summary>What the journey keeps.</summary>
public sealed class JGameData
{
    public void SaveAllData() { }
}
