using System.Globalization;

namespace Lumaret.Platform;

/// <summary>Where this installation came from, as the attribution service tells it, bit by bit.</summary>
public sealed class AppsFlyerHelper : SingletonScript<AppsFlyerHelper>
{
    private const string InstallTimeFormat = "yyyy-MM-dd HH:mm:ss.fff";

    private readonly Dictionary<string, string> cache = [];

    public string Channel => Get("af_channel");

    /// <summary>Empty until the service has told something; a player of whom it knows no source has come by himself.</summary>
    public string MediaSource { get; private set; } = "";

    public string Campaign => Get("campaign");

    public string CampaignId => Get("campaign_id", Get("af_c_id"));

    public string AdSet => Get("af_adset");

    public string AdSetId => Get("adset_id");

    public string Account => Get("network_account_id");

    public string Agency => Get("agency");

    public string AfSiteId => Get("af_siteid");

    public string AdId => Get("af_ad_id");

    /// <summary>In ms since 1970, or 0 while it is not known.</summary>
    public long InstallTimeInMs { get; private set; }

    /// <summary>Newer values win; what a later text leaves out stays. A text that is no JSON object changes nothing.</summary>
    public void UpdateCache(string conversionData)
    {
        if (!RemoteText.TryParse("attribution", conversionData, LitJsonTool.ToObject, out var data))
            return;
        foreach (string key in data.Keys)
            if (data[key] is { } value)
                cache[key] = value.Text;
        MediaSource = Get("media_source", "organic");
        if (DateTime.TryParseExact(Get("install_time"), InstallTimeFormat, CultureInfo.InvariantCulture, DateTimeStyles.AssumeLocal, out var installed))
            InstallTimeInMs = TimeTools.GetUtcMilliseconds(installed);
    }

    private string Get(string key, string fallback = "") => cache.GetValueOrDefault(key, fallback);
}
