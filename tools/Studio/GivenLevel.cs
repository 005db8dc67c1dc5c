using Lumaret.Journey;

namespace Lumaret.Studio;

/// <summary>The same level again and again, until another is given.</summary>
public sealed class GivenLevel(DRLevelData? level = null) : ILevelSource
{
    public DRLevelData? Level { get; set; } = level;

    public DRLevelData? GetLevel() => Level is { HasGoal: true } ? Level : null;
}
