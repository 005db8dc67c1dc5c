using Lumaret.Core;

namespace Lumaret.Analytics;

/// <summary>Tells how rounds go. Nobody listens yet; only the session is counted, because the rules ask for it.</summary>
public sealed class GameReporter : SingletonScript<GameReporter>
{
    public void InitGame(GameData gameData) => gameData.PlayerData.sessionCount++;

    /// <param name="allTime">Seconds of classic play so far.</param>
    public void ReportGameTime(float allTime) { }

    public void BeforePutBlock(GameData gameData) { }

    public void AfterPutBlockBeforeDataReset(GameData gameData) { }

    public void AfterPutBlock() { }

    public void AfterClearLine(IReadOnlyCollection<int> clearLines) { }

    public void GuidanceStart(int playerDataGuideLevel) { }

    public void GuidanceStepComplete(int playerDataGuideLevel, bool isClearLine) { }

    public void GuidanceOver(int level) { }
}
