namespace Lumaret.Presentation.Shared;

/// <summary>How one sound is played. A sound of a higher priority may take the place of another.</summary>
public sealed record PlaySoundParams(float VolumeInSoundGroup = 1, bool Loop = false, int Priority = 0, bool MuteInSoundGroup = false)
{
    public static readonly PlaySoundParams Default = new();
}
