using Lumaret.Core;

namespace Lumaret.Features;

/// <summary>The boosters of the classic game. They are switched off.</summary>
public sealed class BoosterModuleManager : SingletonScript<BoosterModuleManager>
{
    public void Init(GameData gameData) { }

    public void OnEnterClassicGame(MainGameStateListener gameListener, GameData gameData) { }

    public void OnLeaveClassicGame() { }

    /// <summary>Whether the player may turn the groups of the tray just now.</summary>
    public bool IsInRotateState() => false;

    /// <summary>The chapter that a booster asks for; false and -1 when none does.</summary>
    public bool TryUseBoosterChapter(int putBlockCount, out int chapterId)
    {
        chapterId = -1;
        return false;
    }
}
