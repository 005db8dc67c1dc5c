using Lumaret.Ads;
using Lumaret.Analytics;
using Lumaret.Platform;

namespace Lumaret.Startup;

/// <summary>Reads what was kept about this installation and marks the start.</summary>
public sealed class ProcedureDataInit : Procedure
{
    protected override void OnInit()
    {
        _ = GlobalGameData.Instance;
        _ = GlobalPlayerData.Instance;
        RevenueManager.Instance.CheckDay();
        NVAsyncEventManager.Instance.Init();
        IVTManager.Instance.Init();
    }

    protected override void OnEnter()
    {
        GameConfig.blackListSwitch = ConfigDataManager.Instance.getBlackListSwitch();
        GameConfig.BannerLocation = ConfigDataManager.Instance.GetBannerLocation();
        var data = GlobalGameData.Instance;
        data.IsColdRun = true;
        data.openAppTime = TimeTools.GetCurrentMSTime();
        data.ColdStartCount++;
        data.ActivateNumberDay = TimeTools.GetActivateDay();
        ChangeState<ProcedureConfig>();
    }
}
