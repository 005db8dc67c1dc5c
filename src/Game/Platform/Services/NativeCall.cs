namespace Lumaret.Platform;

/// <summary>Hears from the outside: messages come by name to the object "PlatformBridge".</summary>
public sealed class NativeCall : MonoSingleton<NativeCall>
{
    /// <summary>The player has agreed: who has waited for it may begin.</summary>
    public event Action? Granted;

    /// <summary>Whether it is an ad that takes the player away from the game.</summary>
    public bool ShowAdsIntoBackground { get; set; }

    /// <summary>The player lets reports be sent, now or at an earlier start. No service begins before.</summary>
    public void OnGDPRGranted()
    {
        PlatformBridge.logESEvent("Current_Session_Consent", new() { ["ConsentValue"] = PlatformBridge.GetGDPRStatus() });
        Host.Try([
            FirebaseManager.Instance.Init, AppsFlyerManager.Instance.InitAppsFlyer, AppsFlyerManager.Instance.InitFacebook,
            .. Delegate.EnumerateInvocationList(Granted)]);
    }

    public void OnNavrelChange() => GameEntry.Event.Fire(this, NavrelChangeEvent.Create());

    protected override void OnSingletonInit() => Object.Name = "PlatformBridge";
}

/// <summary>This player is in other variations of the experiments than before.</summary>
public sealed class NavrelChangeEvent : SignalEvent<NavrelChangeEvent>;
