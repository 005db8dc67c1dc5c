using Newtonsoft.Json;

namespace Lumaret.Features;

/// <summary>What the settings from outside say about a booster. What they leave out is as given here.</summary>
public class BoosterNvBase
{
    /// <summary>What a player has at first.</summary>
    [JsonProperty("initial_quantity")]
    public int InitialQuantity { get; init; } = 1;

    /// <summary>What a video brings.</summary>
    [JsonProperty("rv_reward")]
    public int RvReward { get; init; } = 3;

    /// <summary>How long a booster rests after a use.</summary>
    [JsonProperty("use_interval")]
    public int UseInterval { get; init; }
}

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
}
