namespace Lumaret.Platform;

/// <summary>What a rewarded video pays for. Reports carry these names.</summary>
public enum RewardVideoPlayType
{
    classic_revive = 0,
    classic_box = 1,
    classic_proactively_add = 2,
    journey_revive = 3,
    journey_box = 4,
    journey_proactively_add = 5,
}
