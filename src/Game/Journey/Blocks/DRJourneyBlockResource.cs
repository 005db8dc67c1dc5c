using Lumaret.Core;

namespace Lumaret.Journey;

public enum EliminateType
{
    Normal = 0,
    Count = 1,

    /// <summary>It stays, however often lines are cleared through it.</summary>
    DontDestroy = 2,
    Gather = 3,
}

/// <summary>
/// A kind of block. Hit points are a chain of ids: with each hit a block becomes the one with a point less, until the last
/// of them goes.
/// </summary>
public sealed record DRJourneyBlockResource
{
    public int Id { get; init; }

    public string JourneyType { get; init; } = "";

    public EliminateType EliminateType { get; init; }

    /// <summary>Its view, among those of entities.</summary>
    public string PrefabName { get; init; } = "Color2/block";

    /// <summary>The palette's name for the colour that its view takes.</summary>
    public string Colour { get; init; } = "";

    /// <summary>For a goal: what flies to its counter.</summary>
    public string CollectPrefabName { get; init; } = "";

    /// <summary>For a goal: its picture.</summary>
    public string TargetImageName { get; init; } = "";

    /// <summary>The layer. Only those on layer 0 lie on the board.</summary>
    public int Depth { get; init; }

    /// <summary>-1 for what never goes.</summary>
    public int HP { get; init; }

    /// <summary>What it becomes when it is hit and has points left.</summary>
    public int ConvertedId { get; init; }

    /// <summary>The goal that each hit on it counts for, or 0.</summary>
    public int TargetId { get; init; }

    /// <summary>Whether something for a goal is in it, perhaps in many layers.</summary>
    public bool IsGoal => TargetId != 0 || ConvertedId != 0;

    /// <summary>Whether trays can bring it.</summary>
    public bool IsGem => JourneyType == "tovrin";

    /// <summary>What is left of it after a line through it has been cleared.</summary>
    public int AfterHit => EliminateType == EliminateType.DontDestroy ? Id : HP < 2 ? BlockIds.Empty : ConvertedId;
}
