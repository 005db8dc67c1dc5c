using Lumaret.Core;
using Lumaret.Platform;

namespace Lumaret.Analytics;

/// <summary>Tells how the player gets on.</summary>
public sealed class GameReporter : SingletonScript<GameReporter>
{
    /// <summary>Counts a new session. The attribution service hears of it as soon as it is there.</summary>
    public void InitGame(GameData gameData)
    {
        int count = ++gameData.PlayerData.sessionCount;
        AppsFlyerManager.Instance.WhenReady(() => EventDataManger.Instance.LogSession(count));
    }
}
