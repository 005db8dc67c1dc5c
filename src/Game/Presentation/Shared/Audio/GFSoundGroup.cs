/*
 * Shares a fixed number of agents among the sounds of a group; each agent remembers the name,
 * priority and voice of the last sound it took. FindAgent picks one by the new sound's priority,
 * Play starts a voice and hands it over, and StopSound later finds it by name. Mute and volume
 * live in the engine's group, which every voice is started with.
 */
using Lumaret.Engine.Sound;

namespace Lumaret.Presentation.Shared;

/// <summary>Plays only so many sounds at a time. When all its agents are busy, a more important sound takes one over.</summary>
public sealed class GFSoundGroup(string name, int agentCount) : BaseSoundGroup(name)
{
    private readonly SoundGroup group = new();
    private readonly Agent[] agents = [.. Enumerable.Range(0, agentCount).Select(_ => new Agent())];

    /// <summary>Whether a sound keeps its agent from others of the same priority.</summary>
    public bool AvoidBeingReplacedBySamePriority { get; set; }

    public override bool Mute
    {
        get => group.IsMuted;
        set => group.IsMuted = value;
    }

    public override float Volume
    {
        get => group.Volume;
        set => group.Volume = value;
    }

    public override void PlaySound(string soundAssetName, PlaySoundParams playSoundParams)
    {
        // Without an agent the sound is dropped, not queued.
        if (FindAgent(playSoundParams.Priority) is not { } agent)
            return;
        agent.Stop();
        Play(agent, soundAssetName, playSoundParams);
    }

    public override void PlaySoundOneShot(string soundAssetName, PlaySoundParams playSoundParams)
    {
        // Unlike PlaySound, this does not stop the agent's old voice. That plays on beneath the
        // new one, but StopSound can no longer find it.
        if (FindAgent(playSoundParams.Priority) is { } agent)
            Play(agent, soundAssetName, playSoundParams);
    }

    public override bool StopSound(string soundAssetName)
    {
        var agent = Array.Find(agents, a => a.IsPlaying && a.SoundName == soundAssetName);
        agent?.Stop();
        return agent != null;
    }

    private void Play(Agent agent, string soundAssetName, PlaySoundParams wanted)
    {
        var voice = Host.Current.Audio.Play(Path.GetFileNameWithoutExtension(soundAssetName), wanted.VolumeInSoundGroup, wanted.Loop, group);
        voice.IsMuted = wanted.MuteInSoundGroup;
        agent.Take(soundAssetName, wanted.Priority, voice);
    }

    /// <summary>The first that is free, else the least important of those that may be disturbed.</summary>
    private Agent? FindAgent(int priority)
    {
        Agent? found = null;
        foreach (var agent in agents)
        {
            if (!agent.IsPlaying)
                return agent;
            // Busy agents of priority 1, 0 and 0 meet a new sound of 1: the first is taken as an
            // equal if the group allows it, the second replaces it for its 0, and the third
            // changes nothing.
            if (agent.Priority < (found?.Priority ?? priority) || (agent.Priority == priority && found == null && !AvoidBeingReplacedBySamePriority))
                found = agent;
        }
        return found;
    }

    private sealed class Agent
    {
        private IVoice? voice;

        public string SoundName { get; private set; } = "";

        public int Priority { get; private set; }

        public bool IsPlaying => voice is { IsPlaying: true };

        public void Take(string soundName, int priority, IVoice newVoice) => (SoundName, Priority, voice) = (soundName, priority, newVoice);

        public void Stop() => voice?.Stop();
    }
}
