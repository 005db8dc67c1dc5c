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
        if (RemoteText.TryParse("weapon_timeout_limit", text, ReadLimits, out float[]? limits) && limits.Length > 0)
            Timeout = limits[^1];
    }

    private static float[] ReadLimits(string text) =>
        [.. (JsonTree.Parse(text)["weapon_timeout_limit"]?.Values ?? []).Select(static limit => limit["default_limit"]).OfType<JsonTree>().Select(LitJsonTool.GetFloatValue)];
}
