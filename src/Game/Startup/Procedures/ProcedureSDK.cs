using Lumaret.Ads;
using Lumaret.Platform;

namespace Lumaret.Startup;

/// <summary>Starts the services outside the game and learns who plays.</summary>
public sealed class ProcedureSDK : Procedure
{
    protected override void OnInit()
    {
        AppLovinMediationAdapter.Instance.Init();
        AdEventChannel.Init();
        NativeDataManager.Instance.Init();
    }

    protected override void OnEnter()
    {
        PlatformBridge.LogAppEvent("coldstart");
        ChangeState<ProcedureInitResources>();
    }
}
