using Newtonsoft.Json;

namespace Lumaret.Features;

/// <summary>For boosters after which a chapter of their own deals for a while.</summary>
public sealed class ChapterBoosterNv : BoosterNvBase
{
    /// <summary>The chapter for the deal right after a use.</summary>
    [JsonProperty("strategy_use")]
    public int StrategyUse { get; init; } = -1;

    /// <summary>The chapter for the deals that follow.</summary>
    [JsonProperty("strategy_owr")]
    public int StrategyOwr { get; init; } = -1;

    /// <summary>The least number of such deals, and the first that is too many.</summary>
    [JsonProperty("refresh_count")]
    public IReadOnlyList<int> RefreshCount { get; init; } = [];

    /// <summary>Up to, but not, the last of the numbers.</summary>
    internal static int AnyFrom(IReadOnlyList<int> range) =>
        range.Count == 0 ? 0 : Host.Current.Random.Next(range[0], Math.Max(range[0], range[^1]));
}
