using Lumaret.Engine.Drawing;

namespace Lumaret.Presentation.Shared;

/// <summary>Gives an effect the colour of its level, or more at each level, so that one template serves all of them.</summary>
public sealed class LevelColourMono : Component
{
    // From cool to hot.
    private static readonly string[] Colours = ["blue", "purple", "red", "orange", "yellow"];

    /// <summary>A drawing that has a set of tones for each colour.</summary>
    public string Drawing { get; set; } = "";

    /// <summary>Show it.</summary>
    public Image[] Images { get; set; } = [];

    /// <summary>Of these the first level has one, and each further level one more.</summary>
    public SceneObject[] More { get; set; } = [];

    public void Take(GameUILevel level)
    {
        foreach (var image in Images)
            image.Sprite = Host.Assets.Get<Sprite>($"{Drawing}:{Colours[(int)level]}");
        foreach (var (i, item) in More.Index())
            item.Active = i <= (int)level;
    }
}
