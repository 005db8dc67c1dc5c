using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Lumaret.Generation.Weapons;

/// <summary>How long a weapon may search.</summary>
public sealed class WeaponSetting : Singleton<WeaponSetting>
{
    /// <summary>Milliseconds.</summary>
    public float Timeout { get; set; } = 200;

    /// <summary>Lets every search run to its end, however long that takes.</summary>
    public bool AllowtTimeout { get; set; }

    /// <summary>Takes the limit from the remote settings; a text without one changes nothing.</summary>
    public void RefreshTimeoutSetting(string text)
    {
        try
        {
            var limits = JObject.Parse(text)["weapon_timeout_limit"] as JArray ?? [];
            foreach (var limit in limits.Children<JObject>())
            {
                if (limit["default_limit"] is { Type: JTokenType.Integer } milliseconds)
                    Timeout = (float)milliseconds;
            }
        }
        catch (JsonException e)
        {
            Host.Current.Warn($"The time limit for weapons is unreadable and stays {Timeout} ms: {e.Message}");
        }
    }
}
