namespace Lumaret.Core;

public enum BoosterType
{
    None = 0,
    Random = 1,
    Undo = 2,
    Magnet = 3,
    Rotate = 4,
}

public static class BoosterTypeExtensions
{
    /// <summary>The name in reports and of the picture; empty for what is no booster.</summary>
    public static string GetName(this BoosterType type) => type is >= BoosterType.Random and <= BoosterType.Rotate ? type.ToString().ToLowerInvariant() : "";
}

/// <summary>How the player came by a booster.</summary>
public enum BoosterGetFromType
{
    None = 0,
    RewardVideo = 1,
    CollectionSystem = 2,
}
