using Lumaret.Engine.Drawing;
using SkiaSharp;

namespace Lumaret.Features;

/// <summary>How the revive form looks in levels of one hardness. Its template has one for each.</summary>
public sealed class HardLevelLook : Component
{
    public JourneyHardLevelType Level { get; set; }

    public required Sprite Frame { get; set; }

    public required TextStyle Countdown { get; set; }

    // What the particles are tinted with
    public SKColor Point { get; set; }

    public SKColor Light { get; set; }

    public SKColor Circle { get; set; }
}
