using Lumaret.Engine.Sound;
using Lumaret.Platform;

namespace Lumaret.Journey.Presentation;

/// <summary>What is heard of the island in sight: the place itself and its buildings, for as long as the player wants music.</summary>
public sealed class IslandSoundManager : Component
{
    private const int MostSounds = 5;
    private const float FadeSeconds = 0.3f;

    private readonly List<Loop> loops = [];

    /// <summary>Whether nothing is heard for a while.</summary>
    public bool IsSilent { get; set; }

    /// <summary>Fades to these, of which some may be heard already.</summary>
    public void Play(IEnumerable<string> names)
    {
        string[] wanted = [.. names.Where(static name => name != "").Distinct().Take(MostSounds)];
        foreach (var loop in loops)
            loop.IsWanted = wanted.Contains(loop.Name);
        foreach (string name in wanted)
            if (!loops.Exists(loop => loop.Name == name))
                loops.Add(new Loop(name, Host.Audio));
        Mute();
    }

    protected override void OnCreate() => Listen<OnBGMusicMuteStateChanged>((_, _) => Mute());

    protected override void OnUpdate()
    {
        float step = Time.RealDelta / FadeSeconds;
        for (int i = loops.Count - 1; i >= 0; i--)
            if (!loops[i].Fade(step, IsSilent))
                loops.RemoveAt(i);
    }

    protected override void OnDisable()
    {
        foreach (var loop in loops)
            loop.Stop();
        loops.Clear();
    }

    private void Mute()
    {
        foreach (var loop in loops)
            loop.IsMuted = !GameSetting.Instance.BgMusic;
    }

    /// <summary>A sound cannot fade by itself; a group of its own does it.</summary>
    private sealed class Loop(string name, IAudio audio)
    {
        private readonly SoundGroup group = new() { Volume = 0 };
        private IVoice? voice;

        public string Name => name;

        public bool IsWanted { get; set; } = true;

        public bool IsMuted { set => group.IsMuted = value; }

        /// <returns>False when it is over.</returns>
        public bool Fade(float step, bool isSilent)
        {
            group.Volume = Math.Clamp(group.Volume + (IsWanted && !isSilent ? step : -step), 0, 1);
            if (group.Volume > 0)
                voice ??= audio.Play(name, repeats: true, group: group);
            if (IsWanted || group.Volume > 0)
                return true;
            Stop();
            return false;
        }

        public void Stop() => voice?.Stop();
    }
}
