using Lumaret.Analytics;
using Lumaret.Platform;

namespace Lumaret.Startup;

/// <summary>Waits for the player's answer about data, if the game has to ask, and chooses where to begin.</summary>
/// <param name="visit">Where a tool leads in place of the player's game, or null.</param>
public sealed class ProcedureEnterGame(Procedure? visit) : Procedure
{
    private const string GameStartTimesKey = "Game.GameStartTimes";

    /// <summary>Whether the player chooses first what to play. A new one does not: he learns to.</summary>
    public static bool GoesHome => NVDataManager.Instance.IsShowHomePage() && GameEntry.Procedure.GetProcedure<ProcedureGameMain>().IsGuidanceComplete();

    private static bool IsAsking => GameEntry.UI.IsLoadingUIForm(UIFormId.GDPRForm) || GameEntry.UI.HasUIForm(UIFormId.GDPRForm);

    protected override void OnEnter() =>
        Host.Try(LogEsGameStart, static () => MomentReports.Instance.LogAppOpen(), StartServices, AskForConsent);

    protected override void OnUpdate(float elapseSeconds, float realElapseSeconds)
    {
        if (IsAsking)
            return; // either answer begins the game
        if (visit != null)
        {
            Host.Procedures.ChangeState(visit);
            return;
        }
        if (GoesHome)
            ChangeState<ProcedureHomePage>();
        else
            ProcedureChangeGameMode.ChangeTo(GameMode.Common);
    }

    private static void StartServices()
    {
        if (PlatformBridge.GetGranted())
            NativeCall.Instance.OnGDPRGranted();
    }

    private void AskForConsent()
    {
        if (Host.Single<Consent>().MustAsk)
            GameEntry.UI.OpenUIForm(UIFormId.GDPRForm);
    }

    private void LogEsGameStart()
    {
        float now = TimeTools.GetCurrentMSTime(); // exact to two minutes, which is enough for hours
        float hours = (now - Host.Store.Get(GameStartTimesKey, now)) / 1000 / 60 / 60;
        PlatformBridge.logESEvent("App_Open", new()
        {
            ["RetentionIntervalHour"] = (int)Math.Max(hours, 0),
            ["WeightCaseID"] = ReportCases.Weight,
            ["FrameRateMax"] = StringTools.ToString(Host.Screen.RefreshRate),
            ["IsEnterFlare"] = "0",
        });
        Host.Store.Set(GameStartTimesKey, now);
    }
}
