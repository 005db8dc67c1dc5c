namespace Lumaret.Journey;

/// <summary>An island as "Island/IslandSetting" describes it. A new one needs a row there and a template, no code.</summary>
public sealed class BeanIsLand
{
    /// <summary>Its place in the list, from 0.</summary>
    public int IslandId { get; set; }

    /// <summary>As the player reads it.</summary>
    public string IslandDisplayName { get; set; } = "";

    /// <summary>The objects of the island's template that are built, in order.</summary>
    public List<string> BuildingOrder { get; set; } = [];

    /// <summary>Each building's share of what the island costs.</summary>
    public List<int> BuildingWeight { get; set; } = [];

    /// <summary>The template.</summary>
    public string IslandPrefabPath { get; set; } = "";

    /// <summary>Whether it can be built at all.</summary>
    public bool IsSound(int place) =>
        IslandId == place && BuildingOrder.Count > 0 && BuildingWeight.Count == BuildingOrder.Count && BuildingWeight.TrueForAll(static w => w >= 0) && BuildingWeight.Sum() > 0;
}
