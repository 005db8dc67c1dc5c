using Lumaret.Core;

namespace Lumaret.Analytics;

/// <summary>Tells how the player gets on. Nobody listens yet; only the session is counted, because the rules ask for it.</summary>
public sealed class GameReporter : SingletonScript<GameReporter>
{
    public void InitGame(GameData gameData) => gameData.PlayerData.sessionCount++;
}
