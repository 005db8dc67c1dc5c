namespace Lumaret.Features;

/// <summary>How hard a level looks.</summary>
public enum JourneyHardLevelType
{
    Normal = 0,
    Hard = 1,
    Super = 2,
}
