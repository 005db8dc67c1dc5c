namespace Lumaret.Journey;

/// <summary>How far the player has built. Saved by the names of its members. All costs and needs are counted in hammers.</summary>
public sealed class ThemeIslandData
{
    /// <summary>The complete islands, in the order in which they were completed.</summary>
    public List<int> CompletedBuildingIds { get; set; } = [];

    /// <summary>The island being built; behind the last one when all are complete.</summary>
    public int CurIslandId { get; set => field = Math.Max(value, 0); }

    public int CurBuildingIndex { get; set => field = Math.Max(value, 0); }

    public int CurBuildingItemNeed { get; set; } = 100;

    public int CurBuildingItemUsed { get; set; }

    public int CurIslandItemUsed { get; set; }

    public int CurIslandItemNeedTotal { get; set; } = 100;

    /// <summary>What a star brought when all this was counted. Nobody saved it as long as it was 10.</summary>
    public int HammersPerStar { get; set => field = Math.Max(value, 1); } = 10;

    public bool IsCompleteAllIsland { get; set; }

    /// <summary>Whether the player has held the build button once.</summary>
    public bool IsCompleteGuidance { get; set; }
}
