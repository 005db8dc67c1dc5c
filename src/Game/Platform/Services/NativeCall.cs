namespace Lumaret.Platform;

/// <summary>Hears from the outside: messages come by name to the object "PlatformBridge".</summary>
public sealed class NativeCall : MonoSingleton<NativeCall>
{
    /// <summary>The player lets reports be sent, now or at an earlier start. No service begins before.</summary>
    public void OnGDPRGranted()
    {
        PlatformBridge.logESEvent("Current_Session_Consent", new() { ["ConsentValue"] = PlatformBridge.GetGDPRStatus() });
        FirebaseManager.Instance.Init();
        AppsFlyerManager.Instance.InitAppsFlyer();
        AppsFlyerManager.Instance.InitFacebook();
    }

    public void OnNavrelChange() => GameEntry.Event.Fire(this, NavrelChangeEvent.Create());

    protected override void OnSingletonInit() => Object.Name = "PlatformBridge";
}

/// <summary>This player is in other variations of the experiments than before.</summary>
public sealed class NavrelChangeEvent : SignalEvent<NavrelChangeEvent>;
