using Lumaret.Core;
using Newtonsoft.Json;

namespace Lumaret.Features;

/// <summary>A gift box: the stars that it needs, and its boosters.</summary>
public readonly record struct CollectRewardSetting(int NeedCount, int RewardType, int RewardNum)
{
    [JsonIgnore]
    public BoosterType Booster => (BoosterType)RewardType;
}

/// <summary>A box that the player has filled and not emptied yet.</summary>
/// <param name="NeedShowADButton">Whether a video may multiply what is in it.</param>
public sealed record FilledBox(CollectRewardSetting RewardSetting, bool NeedShowADButton);

/// <summary>How far the player is with the stars, saved by the names of its members.</summary>
public sealed class CollectionData
{
    /// <summary>Stars for the present box. What one box had too many is there for the next.</summary>
    public int CollectedCount { get; set; }

    /// <summary>Whether this round has stars.</summary>
    public bool CollectSwitch { get; set; }

    /// <summary>The present box, all 0 before the first.</summary>
    public CollectRewardSetting RewardSetting { get; set; }

    /// <summary>Boxes filled ever.</summary>
    public int RewardBoxTimes { get; set => field = Math.Max(value, 0); }

    /// <summary>Stars for each group of the tray.</summary>
    public int[] NeedDistributeCount { get; set; } = new int[GameConfig.DepthCount];

    /// <summary>The next group to get its stars.</summary>
    public int HadDistributeIndex { get; set; }

    /// <summary>Whether no box has been filled yet.</summary>
    public bool IsFirstCollect { get; set; } = true;

    /// <summary>Boxes filled on the <see cref="ActiveDay"/>.</summary>
    public int TodayRewardCount { get; set; }

    public int ActiveDay { get; set; } = -1;

    /// <summary>Clicks on a button of the box on that day.</summary>
    public int TodayClickCount { get; set; }

    /// <summary>Boxes of this round that a video has multiplied.</summary>
    public int RoundShowRvCount { get; set; }

    /// <summary>Stays until its boosters are the player's, so that a game that ends meanwhile offers it again.</summary>
    public FilledBox? FilledBox { get; set; }
}
