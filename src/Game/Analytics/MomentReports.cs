/*
 * Gives moments of play their event names and fields and hands them to PlatformBridge. No report
 * is held back here: a condition that is not met simply sends nothing. Nothing here remembers what
 * has been told, so a caller that wants an event once must see to that itself; the one number
 * raised here is the journey count in GlobalGameData. TellAttribution is also the way out for the
 * milestone and revenue classes, so a change to it reaches their events too.
 */
using Lumaret.Core;
using Lumaret.Platform;

namespace Lumaret.Analytics;

/// <summary>Turns moments of play into reports. Numbers stand for yes and no.</summary>
public sealed class MomentReports : SingletonScript<MomentReports>
{
    /// <summary>
    /// Serves both the count of all interstitials and the journey count, so a new number here adds
    /// an event to both series.
    /// </summary>
    private static readonly int[] InterstitialMilestones = [1, 3, 5, 7, 10, 15, 20];

    /// <summary>Tells everything about a round that has ended. A round without a placement is none.</summary>
    public void roundOverData(GameData gameData, int collectedStars = 0, int usedBoosters = 0)
    {
        if (gameData.PlayerData.PutBlockCount > 0)
            new RoundEndReports(gameData, collectedStars, usedBoosters).Send();
    }

    public void roundStartData(GameData gameData) => PlatformBridge.logESEvent("RoundStart", new() { ["LTRoundCount"] = gameData.PlayerData.RoundCount });

    /// <summary>
    /// A streak of 3 with a combo of 2 goes out as the single text "streak3,combo2".
    /// </summary>
    public void LogHighScoreClear(int score, int streak, int combo) => PlatformBridge.logESEvent("HighScoreClear", new()
    {
        ["CurrentClearScore"] = score,
        ["HighScoreClearType"] = $"streak{streak},combo{combo}",
        ["NvCaseID"] = ReportCases.Nv,
    });

    public void LogFirstClearLine(int blockCount) => PlatformBridge.logESEvent("FirstGameLineClear", new() { ["ClearPlaceBlockCount"] = blockCount });

    /// <summary>
    /// The launch time is the milliseconds from the bridge's start time to this call, so calling it
    /// later reports a longer launch.
    /// </summary>
    public void LogAppOpen() => PlatformBridge.logESEvent("AppLaunch", new() { ["AppLaunchTime"] = TimeTools.GetCurrentMSTime() - PlatformBridge.getStartTime() });

    public void LogSession(int count)
    {
        // The first session is not told. The ending is "th" for every number, so the names run
        // session_2th, session_3th and on to session_10th.
        if (count is >= 2 and <= 10)
            TellAttribution($"session_{count}th");
    }

    public void LogRoundOverPlaceBlock(int sumPlaceBlockCount)
    {
        // Compares for equality, so the count must come in at each placement: a jump from 99 to
        // 101 would pass over 100.
        if (sumPlaceBlockCount is 100 or 200 or 400 or 700 or 1200)
            TellAttribution($"roundover_placeblock_{sumPlaceBlockCount}");
    }

    /// <param name="seconds">600, 1100, 2300, 3400 or 5800 seconds of play in one round.</param>
    public void LogInningTime(int seconds) => TellAttribution($"roundover_inningtime_lt_{seconds}");

    /// <param name="count">The streak's number after a clear.</param>
    public void SendContinueClear(int count)
    {
        // A streak of 1 is not told, 2 to 4 have their own names, and 5, 6 or 20 all become
        // streak5. A 0 would too, so call this only after a clear.
        if (count != 1)
            PlatformBridge.LogAppEvent(count is 2 or 3 or 4 ? $"streak{count}" : "streak5");
    }

    public void setting_click()
    {
        TellEverybody("setting_click");
        PlatformBridge.logESEvent("SettingClick");
    }

    public void setting_replay_click() => TellEverybody("setting_replay_click");

    public void roundover_page_show() => PlatformBridge.LogAppEvent("roundover_page_show");

    public void best_roundover_page_show() => PlatformBridge.LogAppEvent("best_roundover_page_show");

    public void AddBlackListEvent() => PlatformBridge.logESEvent("AddBlackList");

    public void SecondAddBlackListEvent() => PlatformBridge.logESEvent("SecondAddBlackList");

    public void ShowInsert() => PlatformBridge.logESEvent("show_interstitial_ad");

    public void Showinterstitial(string entrance) => PlatformBridge.logESEvent("showinterstitial", InterstitialFields(entrance));

    public void Showinterstitialend(string entrance) => PlatformBridge.logESEvent("showinterstitialend", InterstitialFields(entrance));

    /// <param name="count">Interstitials shown in the life of this installation.</param>
    public void LogAFInterstitialShowCount(int count)
    {
        if (InterstitialMilestones.Contains(count))
            TellAttribution($"interstitial_{count}th");
        if (GameEntry.GameMode != GameMode.Journey)
            return;
        // The total comes from the caller but the journey count is raised here, so call this just
        // once for each interstitial shown. One ad can send two events: the tenth of all, if it is
        // the third in journey mode, sends interstitial_10th and journey_interstitial_3th.
        int inJourney = ++GlobalGameData.Instance.JourneyShowIntAdCount;
        if (InterstitialMilestones.Contains(inJourney))
            TellAttribution($"journey_interstitial_{inJourney}th");
    }

    internal static void TellAttribution(string eventName) => PlatformBridge.logAFEvent(eventName, null, logFB: true);

    /// <summary>Tells the social service, when it is ready.</summary>
    internal static void TellSocialService(string eventName) => OutsideServices.Tell(Host.Current.Single<OutsideServices>().Social, social =>
    {
        // Asked only when the event is passed on: if the service is not initialized by then, the
        // event is dropped.
        if (social.IsInitialized)
            social.LogAppEvent(eventName);
    });

    internal static void TellEverybody(string eventName)
    {
        PlatformBridge.LogAppEvent(eventName);
        TellAttribution(eventName);
        TellSocialService(eventName);
    }

    private static Dictionary<string, object> InterstitialFields(string entrance) => new() { ["interstitialentrance"] = entrance, ["InterstitialCase"] = 1 };
}
