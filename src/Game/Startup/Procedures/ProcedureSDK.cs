/*
 * Hands three initialisers to one Host.Try call when the procedure is initialised; each entry then
 * logs the event coldstart and passes straight on to ProcedureInitResources.
 */
using Lumaret.Ads;
using Lumaret.Platform;

namespace Lumaret.Startup;

/// <summary>Starts the services outside the game and learns who plays.</summary>
public sealed class ProcedureSDK : Procedure
{
    protected override void OnInit() => Host.Try(
        static () => AppLovinMediationAdapter.Instance.Init(),
        AdEventChannel.Init,
        static () => NativeDataManager.Instance.Init());

    protected override void OnEnter()
    {
        Host.Try(static () => PlatformBridge.LogAppEvent("coldstart"));
        ChangeState<ProcedureInitResources>();
    }
}
