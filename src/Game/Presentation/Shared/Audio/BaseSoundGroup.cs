/*
 * Lets callers play, mute and stop sounds by group, whatever does the playing. A one-shot is
 * played like any other sound unless the group overrides it.
 */
using Lumaret.Platform;

namespace Lumaret.Presentation.Shared;

/// <summary>Sounds that are turned down or muted together.</summary>
public abstract class BaseSoundGroup(string name)
{
    public string Name => name;

    public abstract bool Mute { get; set; }

    public abstract float Volume { get; set; }

    public abstract void PlaySound(string soundAssetName, PlaySoundParams playSoundParams);

    public virtual void PlaySoundOneShot(string soundAssetName, PlaySoundParams playSoundParams) => PlaySound(soundAssetName, playSoundParams);

    public abstract bool StopSound(string soundAssetName);
}

/// <summary>Hands short sounds to the device, which plays them to their end.</summary>
public sealed class AndroidSoundGroup(string name) : BaseSoundGroup(name)
{
    public override bool Mute { get; set; }

    public override float Volume { get; set; } = 1;

    public override void PlaySound(string soundAssetName, PlaySoundParams playSoundParams)
    {
        // Mute is asked just as a sound starts, so setting it later does not reach one already
        // handed over. The volumes multiply: 0.5 for the group and 0.4 for the sound give 0.2.
        if (!Mute && !playSoundParams.MuteInSoundGroup)
            PlatformBridge.playSound(PlatformBridge.loadSound(soundAssetName), Volume * playSoundParams.VolumeInSoundGroup);
    }

    /// <summary>
    /// The answer is the same for every name, as no record is kept of what was played.
    /// </summary>
    public override bool StopSound(string soundAssetName) => true;
}
