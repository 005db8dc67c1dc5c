using Lumaret.Platform;

namespace Lumaret.Ads;

/// <summary>Keeps how often ads between rounds may come.</summary>
public sealed class InterAdsConfigManager : SingletonScript<InterAdsConfigManager>
{
    private static readonly Parameter
        Begin = new(NavrelTopic.InterstitialStrategy, "interstitial_begin",
            """{"interstitial_begin_round": 0, "interstitial_begin_day": -1, "interstitial_begin_session": -1}"""),
        CoolDown = new(NavrelTopic.InterstitialStrategy, "interstitial_cooldown", """{"interstitial_cooldown": 0}"""),
        Entrances = new(NavrelTopic.InterstitialStrategy, "interstitial_entrance");

    /// <summary>None until the settings have been read.</summary>
    public InterAdsConfig? InterAdsConfig { get; private set; }

    /// <summary>Reads the settings anew. Unless all of them are sound, those read last stay.</summary>
    public void Refresh()
    {
        if (RemoteText.TryParse(Begin.Variation, Begin.Text, RecordJson.ReadSome<InterstitialBegin>, out var begin)
            && RemoteText.TryParse(Entrances.Variation, Entrances.Text, RecordJson.ReadSome<InterstitialEntranceConfig>, out var entrances))
            InterAdsConfig = new(CoolDown.Float("interstitial_cooldown", 0), begin, entrances);
    }

    /// <summary>For a player whose clicks look false. It holds until the settings are read again.</summary>
    public void RefuseAll() => InterAdsConfig = new(0, new(0, 0, 0), new());
}
