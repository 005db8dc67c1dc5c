namespace Lumaret.Platform;

/// <summary>Starts the services that may know where a player comes from, once the player has agreed.</summary>
public sealed class AppsFlyerManager : SingletonScript<AppsFlyerManager>
{
    /// <summary>The game ships no attribution service.</summary>
    public void InitAppsFlyer() { }

    public void InitFacebook() => FacebookSDKManager.Instance.InitFaceBook();
}
