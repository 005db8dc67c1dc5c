namespace Lumaret.Foundation;

/// <summary>The style in use: which templates views are made of, and how they show numbers and taps.</summary>
public sealed class StyleManager : SingletonScript<StyleManager>
{
    /// <summary>How many colours of blocks are dealt.</summary>
    public int BlockColorCount { get; set; }

    /// <summary>Whether taps sparkle; 0 is off.</summary>
    public int ScreenTapType { get; set; }

    /// <summary>Whether scores have commas between thousands.</summary>
    public bool UseThousandSeparator { get; set; }

    public string BlockResource { get; set; } = "Color2/block";

    public string BlockGroupResource { get; set; } = "Color2/block_group";
}
