namespace Lumaret.Engine.Sound;

/// <summary>
/// A sound on its way through the <see cref="Mixer"/>. The game changes it and the sound card's thread reads it; single
/// numbers need no lock for that, and a change heard a moment later does no harm.
/// </summary>
internal sealed class Voice(Task<short[]?> sound, float volume, bool repeats, SoundGroup? group) : IVoice
{
    // So fast does loudness change at most: a jump would click.
    private const float StepASample = 1f / 256;

    private short[]? samples; // left and right in turn
    private int at;
    private float? loudness; // null until it begins
    private bool isStopped;

    public bool IsMuted { get; set; }

    public bool IsPlaying => !IsOver && !isStopped;

    /// <summary>Whether nothing more is to be heard. One that was stopped still fades, for a moment.</summary>
    public bool IsOver { get; private set; }

    public bool IsWaiting => samples == null && !IsOver;

    public void Stop()
    {
        isStopped = true;
        IsOver |= samples == null;
    }

    /// <summary>Begins when its sound is ready.</summary>
    public void Update()
    {
        if (!IsWaiting || !sound.IsCompleted)
            return;
        samples = sound.GetAwaiter().GetResult();
        if (samples == null)
            Stop();
    }

    /// <summary>Adds its sound, left and right in turn.</summary>
    public void Mix(Span<float> output)
    {
        if (samples == null)
            return;
        float wanted = isStopped || IsMuted || group is { IsMuted: true } ? 0 : volume * (group?.Volume ?? 1);
        float now = loudness ?? wanted;
        for (int i = 0; i < output.Length && !IsOver; i += 2)
        {
            now = now < wanted ? Math.Min(now + StepASample, wanted) : Math.Max(now - StepASample, wanted);
            output[i] += samples[at] / 32768f * now;
            output[i + 1] += samples[at + 1] / 32768f * now;
            at = (at + 2) % samples.Length;
            IsOver = (at == 0 && !repeats) || (isStopped && now == 0);
        }
        loudness = now;
    }
}
