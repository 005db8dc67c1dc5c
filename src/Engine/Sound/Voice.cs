namespace Lumaret.Engine.Sound;

/// <summary>
/// A sound on its way through the <see cref="Mixer"/>. The game changes it and the sound card's thread reads it; single
/// numbers need no lock for that, and a change heard a moment later does no harm.
/// </summary>
internal sealed class Voice(string name, SoundGroup? group) : IVoice
{
    // So fast does loudness change at most: a jump would click.
    private const float StepASample = 1f / 256;

    private short[]? samples;
    private double at; // in samples, each a left and a right one
    private float fade = 1, fadeTo = 1, fadeStep = 1, left, right;
    private bool isPaused, hasBegun, endsAfterFade, isOver;

    public string Name => name;

    public float Volume { get; set; } = 1;

    public bool IsMuted { get; set; }

    public float Pitch { get; set; } = 1;

    public float Pan { get; set; }

    public bool Repeats { get; set; }

    public float Time
    {
        get => (float)(at / SoundWave.Rate);
        set => at = Math.Clamp(value, 0, Length) * SoundWave.Rate;
    }

    public float Length => samples == null ? 0 : samples.Length / 2f / SoundWave.Rate;

    public bool IsPlaying => !isOver;

    public bool IsPaused => isPaused;

    public bool IsWaiting => samples == null && !isOver;

    public void Pause(float fadeSeconds = 0)
    {
        isPaused = true;
        FadeTo(0, fadeSeconds);
    }

    public void Resume(float fadeSeconds = 0)
    {
        isPaused = false;
        FadeTo(1, fadeSeconds);
    }

    public void Stop(float fadeSeconds = 0)
    {
        endsAfterFade = true;
        if (samples == null || (isPaused && fade == 0))
            isOver = true;
        FadeTo(0, fadeSeconds);
    }

    public void Begin(short[] samples) => this.samples = samples;

    /// <summary>Adds its sound, left and right in turn.</summary>
    public void Mix(Span<float> output, float master)
    {
        if (samples == null || isOver)
            return;
        float loud = IsMuted || group is { IsMuted: true } ? 0 : Volume * (group?.Volume ?? 1) * master;
        // Both sides are as loud as the sound itself while it is in the middle.
        float wantedLeft = loud * Math.Min(1, 1 - Pan), wantedRight = loud * Math.Min(1, 1 + Pan);
        if (!hasBegun)
            (left, right, hasBegun) = (wantedLeft, wantedRight, true);
        int count = samples.Length / 2;
        for (int i = 0; i < output.Length; i += 2)
        {
            fade = Towards(fade, fadeTo, fadeStep);
            if (fade == 0 && fadeTo == 0)
            {
                isOver = endsAfterFade;
                return; // paused, it stays where it is
            }
            if (at >= count)
            {
                if (!Repeats)
                {
                    isOver = true;
                    return;
                }
                at %= count;
            }
            int first = (int)at, second = first + 1 < count ? first + 1 : Repeats ? 0 : first;
            float part = (float)(at - first);
            left = Towards(left, wantedLeft, StepASample);
            right = Towards(right, wantedRight, StepASample);
            output[i] += float.Lerp(samples[2 * first], samples[2 * second], part) / 32768 * left * fade;
            output[i + 1] += float.Lerp(samples[2 * first + 1], samples[2 * second + 1], part) / 32768 * right * fade;
            at += Pitch;
        }
    }

    private void FadeTo(float loudness, float seconds)
    {
        fadeStep = seconds > 0 ? 1 / (seconds * SoundWave.Rate) : StepASample;
        fadeTo = loudness;
        if (samples == null)
            fade = loudness; // there is nothing yet that could fade
    }

    private static float Towards(float value, float goal, float step) => value < goal ? Math.Min(value + step, goal) : Math.Max(value - step, goal);
}
