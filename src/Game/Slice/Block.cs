using Lumaret.Engine.Drawing;

namespace Lumaret.Slice;

/// <summary>One block in a colour of the palette. It can light up, as it does when its line is about to be cleared.</summary>
public sealed class Block : Component
{
    public required Image Face { get; set; }

    public required Image Light { get; set; }

    /// <summary>The colour it has by itself.</summary>
    public string Colour { get; private set; } = "";

    public void Paint(string colour)
    {
        Colour = colour;
        Show(colour, lit: false);
    }

    /// <summary>Shows it in another colour until it is shown in its own again.</summary>
    public void Show(string colour, bool lit)
    {
        Face.Sprite = Light.Sprite = Host.Assets.Get<Sprite>($"blocks/block:{colour}");
        Light.Object.Active = lit;
    }
}
