using Lumaret.Platform;

namespace Lumaret.Generation.Weapons;

/// <summary>How long a weapon may search.</summary>
public sealed class WeaponSetting : SingletonScript<WeaponSetting>
{
    private static readonly Setting<float[]> Limits =
        new(new(NavrelTopic.WeaponStrategy, "weapon_timeout_limit", """{"weapon_timeout_limit": [{"default_limit": 200}]}"""), ReadLimits);

    /// <summary>Milliseconds. The last limit counts.</summary>
    public float Timeout => Limits.Value[^1];

    /// <summary>Lets every search run to its end, however long that takes.</summary>
    public bool AllowtTimeout { get; set; }

    private static float[] ReadLimits(string text)
    {
        var found = (JsonTree.Parse(text)["weapon_timeout_limit"]?.Values ?? []).Select(static limit => limit["default_limit"]);
        float[] limits = [.. found.OfType<JsonTree>().Select(LitJsonTool.GetFloatValue)];
        return limits.Length > 0 ? limits : throw new FormatException("There is no limit.");
    }
}
