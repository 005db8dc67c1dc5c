/*
 * Brings up the stored data and the managers in OnInit, then on entry sets start values, records a
 * cold start and goes straight on to ProcedureConfig.
 */
using Lumaret.Ads;
using Lumaret.Analytics;
using Lumaret.Platform;

namespace Lumaret.Startup;

/// <summary>Reads what was kept about this installation and marks the start.</summary>
public sealed class ProcedureDataInit : Procedure
{
    protected override void OnInit() => Host.Try(
        static () => _ = GlobalGameData.Instance,
        static () => _ = GlobalPlayerData.Instance,
        static () => RevenueManager.Instance.CheckDay(),
        static () => NVAsyncEventManager.Instance.Init(),
        static () => IVTManager.Instance.Init());

    protected override void OnEnter()
    {
        Host.Try(
            static () => GameConfig.blackListSwitch = ConfigDataManager.Instance.getBlackListSwitch(),
            static () => GameConfig.BannerLocation = "bottom",
            CountStart);
        // Stands outside Host.Try and after it, so a step that fails there does not keep the game
        // from starting.
        ChangeState<ProcedureConfig>();
    }

    private static void CountStart()
    {
        var data = GlobalGameData.Instance;
        // Holds until MonoLifeCycle clears it on going to the background, which is how ComeBack
        // knows a warm return.
        data.IsColdRun = true;
        data.openAppTime = TimeTools.GetCurrentMSTime();
        data.ColdStartCount++;
        data.ActivateNumberDay = TimeTools.GetActivateDay();
    }
}
