using SkiaSharp;

namespace Lumaret.Journey.Presentation;

/// <summary>An island as far as it is built. Its template has an object with a <see cref="BuildingMono"/> for each name of its settings.</summary>
public sealed class IslandMono : Component
{
    /// <summary>How it sounds there.</summary>
    public string Sound { get; set; } = "";

    /// <summary>The name of the picture behind it. It is large, and drawn when the island comes into sight.</summary>
    public string Sky { get; set; } = "home/sky";

    /// <summary>The light on the clouds around it.</summary>
    public SKColor Clouds { get; set; } = SKColors.White;

    /// <summary>What is heard there: the place, and the buildings that are done.</summary>
    public IEnumerable<string> Sounds => Object.AllBelow<BuildingMono>().Where(static building => building.IsComplete).Select(static building => building.Sound).Prepend(Sound);

    /// <summary>Null for one that the template lacks: newer content may bring the settings first.</summary>
    public BuildingMono? Building(string name) => Object.Find(name)?.TryGet<BuildingMono>();

    /// <param name="current">The number of the building being built; all before it are done, all after it are still to come.</param>
    /// <param name="progress">Of that one, from 0 to 1.</param>
    public void Show(IReadOnlyList<string> order, int current, float progress)
    {
        foreach (var (i, name) in order.Index())
            if (i > current)
                Building(name)?.Hide();
            else
                Building(name)?.Show(i < current ? 1 : progress);
    }
}
