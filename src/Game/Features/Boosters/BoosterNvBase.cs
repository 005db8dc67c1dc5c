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
