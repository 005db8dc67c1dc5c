/*
 * Sends the analytics events of island building. ReportBuildStart keeps the hammers and progress
 * at the start of a visit, and ReportBuildEnd subtracts them from what holds then, so it needs a
 * start before it. ReportIslandComplete uses neither.
 */
using Lumaret.Core;
using Lumaret.Features;
using Lumaret.Platform;

namespace Lumaret.Journey;

/// <summary>Tells how far each visit to the islands has brought the player.</summary>
public sealed class IslandReports : SingletonScript<IslandReports>
{
    private int startHummerCount;
    private float startProgress;

    /// <summary>In islands: 1.5 is half of the second.</summary>
    private static float Progress => ThemeIslandManager.Instance.GetCompleteIslandId().Count + ThemeIslandManager.Instance.GetCurIslandProgress();

    private static string Mode => GameDefault.GetGameModeName(GameEntry.GameMode);

    /// <param name="hammers">Those that the player brings.</param>
    public void ReportBuildStart(int hammers)
    {
        (startHummerCount, startProgress) = (hammers, Progress);
        PlatformBridge.logESEvent("BuildStart", new()
        {
            ["islandName"] = ThemeIslandManager.Instance.GetIslandName(),
            ["buildResource"] = hammers,
            ["LMRGameMode"] = Mode,
        });
    }

    public void ReportBuildEnd(string islandName)
    {
        // Completing an island adds one to the count and sets the current share back to 0, so the
        // difference holds across islands: from 1.5 to 2.25 gives 0.75.
        float progress = Progress - startProgress;
        PlatformBridge.logESEvent("BuildEnd", new()
        {
            ["islandName"] = islandName,
            ["progress"] = progress,
            ["buildResource"] = startHummerCount - HammerCoinManager.Instance.GetWaitBuildCollectionCount(),
            ["LMRGameMode"] = Mode,
        });
        PlatformBridge.LogAppEvent("build_end", progress);
    }

    /// <summary>
    /// The name is passed in because ThemeIslandManager has already moved on to the next island
    /// when it calls this.
    /// </summary>
    public void ReportIslandComplete(string islandName)
    {
        int rounds = MainGameManager.Instance.MainGameDataGetter?.GetRoundCount() ?? 0;
        PlatformBridge.logESEvent("AreaComplete", new() { ["islandName"] = islandName, ["sumClassicRound"] = rounds });
        PlatformBridge.LogAppEvent("area_complete", rounds);
    }
}
