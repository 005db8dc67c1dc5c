using Lumaret.Engine.Sound;

namespace Lumaret.Platform;

/// <summary>The song that goes on through the whole game, while the settings and the player want it.</summary>
internal sealed class BackgroundMusic
{
    private const string Song = "meadow";

    private readonly SoundGroup group = new() { Volume = 0.5f };
    private IVoice? song;
    private bool isSwitchedOff;

    public BackgroundMusic() => GameEntry.Event.Subscribe<OnBGMusicMuteStateChanged>((_, _) => Update());

    /// <summary>Begins with the first call that wants to hear it: nobody else needs it in memory.</summary>
    public void SwitchOff(bool isOff)
    {
        isSwitchedOff = isOff;
        Update();
    }

    private void Update()
    {
        group.IsMuted = isSwitchedOff || !GameSetting.Instance.BgMusic;
        if (!group.IsMuted)
            song ??= Host.Current.Audio.Play(Song, repeats: true, group: group);
    }
}

/// <summary>The player has switched the music on or off.</summary>
public sealed class OnBGMusicMuteStateChanged : SignalEvent<OnBGMusicMuteStateChanged>;
