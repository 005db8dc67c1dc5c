namespace Lumaret.Engine.Sound;

/// <summary>
/// A sound on its way through the <see cref="Mixer"/>. The game changes it and the sound card's thread reads it; single
/// numbers need no lock for that, and a change heard a moment later does no harm.
/// </summary>
internal sealed class Voice(Task<PackedSound?> sound, float volume, bool repeats, SoundGroup? group) : IVoice
{
    // So fast does loudness change at most: a jump would click.
    private const float StepASample = 1f / 256;

    private PackedSound.Reader? reader;
    private float? loudness; // null until it begins
    private bool isStopped;

    public bool IsMuted { get; set; }

    public bool IsPlaying => !IsOver && !isStopped;

    /// <summary>Whether nothing more is to be heard. One that was stopped still fades, for a moment.</summary>
    public bool IsOver { get; private set; }

    public bool IsWaiting => reader == null && !IsOver;

    /// <summary>Whether it has begun and has no end of its own, as music has.</summary>
    public bool GoesOn => repeats && reader != null;

    public void Stop()
    {
        isStopped = true;
        IsOver |= reader == null;
    }

    /// <summary>Begins when its sound is ready.</summary>
    /// <param name="start">The sample to begin with, if it repeats.</param>
    public void Update(long start = 0)
    {
        if (!IsWaiting || !sound.IsCompleted)
            return;
        if (start > 0)
            loudness = 0; // amid a note it would click
        if (sound.GetAwaiter().GetResult() is { } ready)
            reader = new PackedSound.Reader(ready, start);
        else
            Stop();
    }

    /// <summary>Adds its sound, left and right in turn.</summary>
    public void Mix(Span<float> output)
    {
        if (reader == null)
            return;
        float wanted = isStopped || IsMuted || group is { IsMuted: true } ? 0 : volume * (group?.Volume ?? 1);
        float now = loudness ?? wanted;
        for (int i = 0; i < output.Length && !IsOver; i += 2)
        {
            now = now < wanted ? Math.Min(now + StepASample, wanted) : Math.Max(now - StepASample, wanted);
            var (left, right) = reader.Next();
            output[i] += left * now;
            output[i + 1] += right * now;
            IsOver = (reader.IsAtStart && !repeats) || (isStopped && now == 0);
        }
        loudness = now;
    }
}
