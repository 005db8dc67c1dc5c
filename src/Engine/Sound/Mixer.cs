namespace Lumaret.Engine.Sound;

/// <summary>
/// Plays the sounds of a bank together. The game's thread asks for them; whatever takes the mixture, such as a sound
/// card's thread, calls <see cref="Mix"/>. All that repeats keeps time: what joins in is as far on as if it had been there
/// from the first beat.
/// </summary>
public sealed class Mixer(SoundBank bank)
{
    private readonly Lock gate = new();
    private readonly List<Voice> voices = [];
    private long musicTime; // the samples since something began to repeat

    public bool IsPaused { get; set; }

    public IVoice Play(string name, float volume, bool repeats, SoundGroup? group)
    {
        var voice = new Voice(bank.Get(name), volume, repeats, group);
        if (!repeats)
        {
            voice.Update();
            if (voice.IsWaiting)
                voice.Stop(); // it would come too late to mean anything, but music may begin later
        }
        if (voice.IsPlaying)
            lock (gate)
                voices.Add(voice);
        Update();
        return voice;
    }

    /// <summary>
    /// Lets music begin that has become ready, in the order in which it was asked for: so a song begins with its first bar.
    /// </summary>
    public void Update()
    {
        lock (gate)
            foreach (var voice in voices)
            {
                voice.Update(musicTime);
                if (voice.IsWaiting)
                    return;
            }
    }

    /// <summary>Writes the next moment, left and right in turn, each from -1 to 1.</summary>
    public void Mix(Span<float> output)
    {
        output.Clear();
        if (IsPaused)
            return;
        lock (gate)
        {
            musicTime = voices.Exists(static v => v.GoesOn) ? musicTime + output.Length / 2 : 0;
            foreach (var voice in voices)
                voice.Mix(output);
            voices.RemoveAll(static v => v.IsOver);
        }
        // Many loud sounds at once would crackle: what lies above 0.8 is bent, not cut.
        foreach (ref float sample in output)
            if (Math.Abs(sample) > 0.8f)
                sample = MathF.CopySign(0.8f + 0.2f * MathF.Tanh((Math.Abs(sample) - 0.8f) * 5), sample);
    }
}
