using Lumaret.Ads;
using Lumaret.Generation.Weapons;
using Lumaret.Startup;
using Newtonsoft.Json;

namespace Lumaret.Analytics;

/// <summary>Settings of presentation and ads that are read again after each round.</summary>
public sealed class NVConfigManager : SingletonScript<NVConfigManager>
{
    private sealed record Handling
    {
        [JsonProperty("drag_lerp_factor")]
        public float LerpFactor { get; init; }

        [JsonProperty("drag_distance_multiplier")]
        public float DistanceMultiplier { get; init; } = 1;
    }

    private Handling handling = new();

    public float DragLerpFactor => handling.LerpFactor;

    public float DragDistanceMultiplier => handling.DistanceMultiplier;

    public bool IsUseLerp => DragLerpFactor > 0;

    public bool IsUseDistanceMultiplier => MathF.Abs(1 - DragDistanceMultiplier) >= 1e-6f * MathF.Max(MathF.Abs(DragDistanceMultiplier), 1);

    /// <summary>How often ads between rounds may come; none until the settings have been read.</summary>
    public InterAdsConfig? InterAdsConfig { get; set; }

    public void RefreshNvConfig()
    {
        WeaponSetting.Instance.RefreshTimeoutSetting(NVDataManager.Instance.GetWeaponTimeout());
        try
        {
            handling = JsonConvert.DeserializeObject<Handling>(NVDataManager.Instance.GetColorBasicHandling()) ?? new Handling();
        }
        catch (JsonException e)
        {
            Host.Current.Warn($"The drag settings cannot be read: {e.Message}");
        }
    }
}
