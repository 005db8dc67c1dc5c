namespace Lumaret.Features;

public enum BoosterType
{
    None = 0,
    Random = 1,
    Undo = 2,
    Magnet = 3,
    Rotate = 4,
}

/// <summary>How the player came by a booster.</summary>
public enum BoosterGetFromType
{
    None = 0,
    RewardVideo = 1,
    CollectionSystem = 2,
}
