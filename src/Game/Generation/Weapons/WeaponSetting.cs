using Newtonsoft.Json.Linq;

namespace Lumaret.Generation.Weapons;

/// <summary>How long a weapon may search.</summary>
public sealed class WeaponSetting : SingletonScript<WeaponSetting>
{
    /// <summary>Milliseconds.</summary>
    public float Timeout { get; set; } = 200;

    /// <summary>Lets every search run to its end, however long that takes.</summary>
    public bool AllowtTimeout { get; set; }

    /// <summary>Takes the limit from the remote settings; a text without one changes nothing.</summary>
    public void RefreshTimeoutSetting(string text)
    {
        if (RemoteText.TryParse("weapon_timeout_limit", text, ReadLimits, out int[]? limits) && limits.Length > 0)
            Timeout = limits[^1];
    }

    private static int[] ReadLimits(string text) =>
        [.. from limit in JObject.Parse(text)["weapon_timeout_limit"]?.Children<JObject>() ?? []
            where limit.ContainsKey("default_limit")
            select (int)limit["default_limit"]!];
}
