/*
 * Passes the weapon timeout from NVDataManager to WeaponSetting and keeps the drag handling
 * itself, where the properties read it anew at each access.
 */
using Lumaret.Generation.Weapons;
using Lumaret.Platform;
using Newtonsoft.Json;

namespace Lumaret.Analytics;

/// <summary>Settings of presentation and offers that are read again after each round.</summary>
public sealed class NVConfigManager : SingletonScript<NVConfigManager>
{
    private sealed record Handling
    {
        /// <summary>
        /// Fields missing from the JSON leave 0 here and 1 below, and with these IsUseLerp and
        /// IsUseDistanceMultiplier are both false.
        /// </summary>
        [JsonProperty("drag_lerp_factor")]
        public float LerpFactor { get; init; }

        [JsonProperty("drag_distance_multiplier")]
        public float DistanceMultiplier { get; init; } = 1;
    }

    private readonly RemoteSettings<Handling> handling = new("colorui_basic_handling", RecordJson.ReadSome<Handling>, "{}");

    public float DragLerpFactor => handling.Value.LerpFactor;

    public float DragDistanceMultiplier => handling.Value.DistanceMultiplier;

    public bool IsUseLerp => DragLerpFactor > 0;

    /// <summary>
    /// Tells whether the multiplier differs from 1 beyond float noise: 1.0000005 counts as 1, 1.01
    /// does not.
    /// </summary>
    public bool IsUseDistanceMultiplier => MathF.Abs(1 - DragDistanceMultiplier) >= 1e-6f * MathF.Max(MathF.Abs(DragDistanceMultiplier), 1);

    public void RefreshNvConfig()
    {
        WeaponSetting.Instance.RefreshTimeoutSetting(NVDataManager.Instance.GetWeaponTimeout());
        handling.Refresh(NVDataManager.Instance.GetColorBasicHandling());
    }
}
