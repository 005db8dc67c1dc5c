using System.Globalization;
using Lumaret.Analytics;
using Lumaret.Journey;
using Lumaret.Platform;

namespace Lumaret.Startup;

/// <summary>
/// Saves what must survive when the player turns away, counts sessions, and notes that the player is back. One step that
/// fails skips none of the others, and the round is saved whatever happens.
/// </summary>
public sealed class MonoLifeCycle : Component
{
    private const string SessionCountKey = "session_count";
    private const string SessionTimeKey = "session_update_timestamp";
    private const long SessionPauseMs = 122_000;

    private static bool IsLoading => GameEntry.Scene.ActiveName is null or nameof(Scenes.LoadingScene) && GameEntry.Procedure.Current is not ProcedureHomePage;

    protected override void OnStart()
    {
        ComebackReports.Instance.NewUserAfEvent();
        GameConfig.FirsetOpenApp = false;
        Run(TellOfLosses());
    }

    protected override void OnApplicationPause(bool pauseStatus)
    {
        if (pauseStatus)
            Host.AtEndOfFrame(GoToBackground);
        else
            Host.AtEndOfFrame(ComeBack);
    }

    /// <summary>The player hears of it each time that it begins.</summary>
    private IEnumerator<Wait> TellOfLosses()
    {
        while (true)
        {
            yield return Wait.Until(() => Host.Store.IsLosing && !IsLoading);
            GameEntry.UI.OpenUIForm(UIFormId.MsgTip, "Your progress cannot be saved");
            yield return Wait.Until(() => !Host.Store.IsLosing);
        }
    }

    /// <summary>The host writes the store to the disk after this.</summary>
    private void GoToBackground() => Host.Try(
        static () => GlobalGameData.Instance.IsColdRun = false,
        static () => GlobalGameData.Instance.AppBackStartTime = TimeTools.Now,
        static () => GlobalPlayerData.Instance.Save(),
        static () => EsCustomBaseDataManager.Instance.Save(),
        static () => WeaponReports.Instance.OnApplicationPause(),
        static () => JourneyReportDataManager.Instance.SaveReportData(),
        static () => GameEntry.Procedure.GetProcedure<ProcedureRazazorArov>().OnApplicationPause(),
        static () => GameEntry.Procedure.GetProcedure<ProcedureGameMain>().OnApplicationPause(),
        UpdateSession);

    /// <summary>A new session is one that begins long enough after the last that was counted.</summary>
    private void UpdateSession()
    {
        var store = Host.Store;
        long now = TimeTools.GetUtcMilliseconds();
        _ = long.TryParse(store.Get(SessionTimeKey, "0"), CultureInfo.InvariantCulture, out long last);
        if (last > 0 && now - last is >= 0 and < SessionPauseMs)
            return;
        store.Set(SessionCountKey, store.Get(SessionCountKey, 0) + 1);
        store.Set(SessionTimeKey, now.ToString(CultureInfo.InvariantCulture));
    }

    private void ComeBack()
    {
        if (IsLoading)
            return;
        var data = GlobalGameData.Instance;
        if (!data.IsColdRun)
        {
            PlatformBridge.logESEvent("HotStart", new() { ["OfflineTimeInterval"] = (TimeTools.Now - data.AppBackStartTime).TotalSeconds });
            PlatformBridge.LogAppEvent("warmstart");
        }
        RevenueManager.Instance.CheckDay();
        GameConfig.FirsetOpenApp = false;
        ComebackReports.Instance.NewUserAfEvent();
        if (!NativeCall.Instance.ShowAdsIntoBackground)
            PlatformBridge.submitBaseData();
    }
}
