using Lumaret.Platform;

namespace Lumaret.Presentation.Shared;

/// <summary>Plays sounds by file name, in groups that have a volume of their own.</summary>
public sealed class MySoundComponent
{
    private const int UIAgents = 12;

    private readonly Dictionary<string, BaseSoundGroup> groups = [];

    public MySoundComponent()
    {
        AddSoundGroup(new GFSoundGroup(SoundUtility.UISoundGroup, UIAgents));
        AddSoundGroup(new GFSoundGroup(SoundUtility.PraiseSoundGroup, agentCount: 1));
        AddSoundGroup(new AndroidSoundGroup(SoundUtility.AndroidSoundGroup));
    }

    /// <returns>False when there is a group of that name already.</returns>
    public bool AddSoundGroup(BaseSoundGroup group) => groups.TryAdd(group.Name, group);

    public BaseSoundGroup GetSoundGroup(string soundGroupName) =>
        groups.GetValueOrDefault(soundGroupName) ?? throw new ArgumentException($"Sound group '{soundGroupName}' is not exist.");

    public void PlaySound(string soundAssetName, string soundGroupName, PlaySoundParams? playSoundParams = null) =>
        GetSoundGroup(soundGroupName).PlaySound(soundAssetName, playSoundParams ?? PlaySoundParams.Default);

    /// <summary>Plays a sound over whatever sounds already.</summary>
    public void PlaySoundOneShot(string soundAssetName, string soundGroupName, PlaySoundParams? playSoundParams = null) =>
        GetSoundGroup(soundGroupName).PlaySoundOneShot(soundAssetName, playSoundParams ?? PlaySoundParams.Default);

    /// <summary>Stops the first that plays the sound.</summary>
    /// <returns>Whether there was one.</returns>
    public bool StopSound(string soundAssetName, string soundGroupName) => GetSoundGroup(soundGroupName).StopSound(soundAssetName);
}

public static class SoundService
{
    extension(GameEntry)
    {
        public static MySoundComponent Sound => Host.Current.Single<MySoundComponent>();
    }
}
