using System.Globalization;
using Lumaret.Platform;

namespace Lumaret.Ads;

/// <summary>How the units of a format are tried one after the other, the dearest first, and how long a tier rests that has failed.</summary>
/// <param name="HighTimer">In seconds; -1 leaves the tier out. So too <paramref name="MidTimer"/>.</param>
/// <param name="ResetTimer">After so many seconds no tier rests any more.</param>
/// <param name="Units">Three dear ones, two in the middle, a cheap one. What the settings leave out is empty.</param>
public sealed record WaterfallConfig(int BackOffMultiplier, int ResetTimer, int HighTimer, int MidTimer, IReadOnlyList<string> Units)
{
    private static readonly (string Name, int Count)[] Tiers = [("H", 3), ("M", 2), ("L", 1)];

    /// <summary>Whether the settings want waterfalls. Without a word about it they do, with timers of 0.</summary>
    public static bool IsOn => Strategy is { } strategy && LitJsonTool.GetStringValue(strategy, "switch", "on") == "on";

    private static JsonTree? Strategy => Read("strategy", """{"switch":"off"}""");

    /// <param name="format">"interstitial" or "reward".</param>
    /// <param name="day">Days since the first start: units can differ by them.</param>
    public static WaterfallConfig Read(string format, int day)
    {
        var units = Read("ad_id", "{}");
        var usual = units?[format];
        var today = units?["waterfall"]?.Values.FirstOrDefault(band => IsFor(band, day))?[format];
        string[] ids = [.. Tiers.SelectMany(tier =>
        {
            var list = Texts(today, tier.Name);
            return list.Count == tier.Count ? list : Texts(usual, tier.Name).Concat(Enumerable.Repeat("", tier.Count)).Take(tier.Count);
        })];
        var strategy = Strategy;
        if (LitJsonTool.GetStringValue(strategy, "switch", "off") != "on")
            return new(0, 0, 0, 0, ids);
        var config = strategy?["config"];
        var timers = config?["cool_time"]?[format];
        return new(Number(config, "backoff_multiplier", 2), Number(config, "reset_timer", 43200), Number(timers, "hightimer", 300), Number(timers, "midtimer", 300), ids);
    }

    private static JsonTree? Read(string variation, string usual) =>
        RemoteText.TryParse(variation, PlatformBridge.GetStringToTestNow(NavrelTopic.WATERFALL_CUSTOMIZATION, variation, usual), LitJsonTool.ToObject, out var tree) ? tree : null;

    private static bool IsFor(JsonTree band, int day) => LitJsonTool.GetIntArrayValue(band, "age_day") is [var first, var end] && first <= day && (day < end || end == -1);

    private static List<string> Texts(JsonTree? tree, string key) => LitJsonTool.GetStringArrayValue(tree, key, null) ?? [];

    private static int Number(JsonTree? tree, string key, int usual) =>
        int.TryParse(tree?[key]?.Text, CultureInfo.InvariantCulture, out int number) ? number : usual;
}
