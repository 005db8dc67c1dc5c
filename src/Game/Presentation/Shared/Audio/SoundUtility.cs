namespace Lumaret.Presentation.Shared;

/// <summary>The groups that sounds are played in.</summary>
public static class SoundUtility
{
    public const string UISoundGroup = "UISound";

    /// <summary>Only one of it is heard at a time.</summary>
    public const string PraiseSoundGroup = "Praise";

    /// <summary>The short sounds of every move.</summary>
    public const string AndroidSoundGroup = "Android";
}
