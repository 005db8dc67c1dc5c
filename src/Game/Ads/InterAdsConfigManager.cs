using Lumaret.Platform;

namespace Lumaret.Ads;

/// <summary>Keeps how often ads between rounds may come.</summary>
public sealed class InterAdsConfigManager : SingletonScript<InterAdsConfigManager>
{
    /// <summary>None until the settings have been read.</summary>
    public InterAdsConfig? InterAdsConfig { get; private set; }

    /// <summary>Reads the settings anew. Unless all of them are sound, those read last stay.</summary>
    public void Refresh()
    {
        var settings = NVDataManager.Instance;
        if (RemoteText.TryParse("interstitial_begin", settings.GetStartTimeTopic(), RecordJson.ReadSome<InterstitialBegin>, out var begin)
            && RemoteText.TryParse("interstitial_entrance", settings.GetEntrancePlanConfig(), RecordJson.ReadSome<InterstitialEntranceConfig>, out var entrances))
            InterAdsConfig = new(settings.GetCoolTimeTopic(), begin, entrances);
    }

    /// <summary>For a player whose clicks look false. It holds until the settings are read again.</summary>
    public void RefuseAll() => InterAdsConfig = new(0, new(0, 0, 0), new());
}
