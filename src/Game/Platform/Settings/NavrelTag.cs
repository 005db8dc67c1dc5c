namespace Lumaret.Platform;

/// <summary>What experiments call the ad sets and campaigns that bring players.</summary>
public static class NavrelTag
{
    private sealed class Names
    {
        public JsonTree? AdSets { get; set; }

        public JsonTree? Campaigns { get; set; }
    }

    private static Names Known => Host.Current.Single<Names>();

    /// <summary>Called when it is known where the player comes from. The names are read once in the life of an installation.</summary>
    public static void SetCustomUserTag()
    {
        var data = GlobalGameData.Instance;
        if (data.CustomUserTag || !PlatformBridge.getConfigBoolean("Application.NavrelTag.Switch", true))
            return;
        Known.AdSets = Read("Application.NavrelTag.Adset");
        Known.Campaigns = Read("Application.NavrelTag.Campaign");
        data.CustomUserTag = true;
    }

    /// <summary>Empty for an unknown ad set.</summary>
    public static string GetAdSetValue(string key) => LitJsonTool.GetStringValue(Known.AdSets, key, "");

    /// <summary>How the campaign finds players, roughly and exactly; empty for an unknown one.</summary>
    public static (string Method, string SubMethod) GetCampaignVaue(string key)
    {
        var campaign = LitJsonTool.GetJsonDataValue(Known.Campaigns, key);
        return (LitJsonTool.GetStringValue(campaign, "campaign_method_tag", ""), LitJsonTool.GetStringValue(campaign, "campaign_submethod_tag", ""));
    }

    private static JsonTree? Read(string key) =>
        PlatformBridge.getConfigMap(key) is { Length: > 0 } map && RemoteText.TryParse(key, map, LitJsonTool.ToObject, out var names) ? names : null;
}
