namespace Lumaret.Startup;

/// <summary>Names for the ads that brought the player here, loaded once in the life of the installation.</summary>
public sealed class NavrelTag : SingletonScript<NavrelTag>
{
    private JsonTree? adSets, campaigns;

    /// <summary>Called when the attribution service has told where the player came from.</summary>
    public void SetCustomUserTag()
    {
        if (GlobalGameData.Instance.CustomUserTag || !PlatformBridge.getConfigBoolean("Application.NavrelTag.Switch", true))
            return;
        adSets = Map("Application.NavrelTag.Adset");
        campaigns = Map("Application.NavrelTag.Campaign");
        GlobalGameData.Instance.CustomUserTag = true;
    }

    private static JsonTree? Map(string key)
    {
        string text = PlatformBridge.getConfigMap(key);
        return text != "" && RemoteText.TryParse(key, text, LitJsonTool.ToObject, out var map) ? map : null;
    }
}
