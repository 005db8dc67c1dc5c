namespace Lumaret.Ads;

/// <summary>Keeps how often ads may come, and knows the settings under which a player whose clicks look false sees none.</summary>
public sealed class InterAdsConfigManager : SingletonScript<InterAdsConfigManager>
{
    /// <summary>How often ads between rounds may come; none until the settings have been read.</summary>
    public InterAdsConfig? InterAdsConfig { get; private set; }

    /// <summary>A daily cap of 0 refuses every moment.</summary>
    public InterAdsConfig GenerateDefaultInterAdsConfig() =>
        new(0, new InterstitialBegin(0, 0, 0), new InterstitialEntranceConfig(new Entrance { startday = 1, startrate = 1, toprate = 1 }, new(), new(), new(), new()));

    /// <summary>Holds until the settings are read again.</summary>
    public void SetInterAdsConfig(InterAdsConfig interAdsConfig) => InterAdsConfig = interAdsConfig;
}
