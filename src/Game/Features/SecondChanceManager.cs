using Lumaret.Core;

namespace Lumaret.Features;

/// <summary>Revives a round in which nothing fits any more. No revive is offered yet.</summary>
public sealed class SecondChanceManager : SingletonPrefsData<SecondChanceManager>
{
    public SecondChanceData CommonGameData { get; } = new();

    public override string GetModuleKey() => "SecondChanceManager";

    public void Init() { }

    public void OnEnterClassicGame(GameData gameData) { }

    public void OnLeaveClassicGame() { }

    /// <summary>Whether the round may go on for a reward.</summary>
    public bool IfCommonShowSecondChance(GameData gameData) => false;

    /// <summary>The chapter that deals after a revive; false when the usual one does.</summary>
    public bool GetCommonGameChapterId(out int chapterId)
    {
        chapterId = -1;
        return false;
    }
}

/// <summary>Saved by the names of its members.</summary>
public sealed class SecondChanceData
{
    /// <summary>Whether the deals after a revive are still easier.</summary>
    public bool IsInSecondChance { get; set; }
}
