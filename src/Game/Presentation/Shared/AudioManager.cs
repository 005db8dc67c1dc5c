/*
 * Turns moments of the game into sound names and plays them through the host's audio, asking the
 * mute setting anew at each call.
 */
namespace Lumaret.Presentation.Shared;

/// <summary>The game's sounds by what they are for.</summary>
public sealed class AudioManager : SingletonScript<AudioManager>
{
    private const int MostClearSteps = 9;

    public void PlayBlockUpAudio() => Play("pick");

    public void PlayBlockPut() => Play("place");

    /// <param name="streakNum">Climbs a scale; nothing sounds below 0.</param>
    public void PlayDestroyAudio(int lineCount, int streakNum)
    {
        // A streak of 0 plays clear_0; from 9 on the step stays the same, so 12 plays clear_9.
        if (streakNum >= 0)
            Play($"clear_{Math.Min(streakNum, MostClearSteps)}");
    }

    public void PlayButtonClickAudio() => Play("click");

    public void PlayDefaultStartAudio() => Play("round_start");

    public void PlayGameOverAudio() => Play("game_over");

    public void PlayOldManLaugh() => Play("laugh");

    private static void Play(string name)
    {
        if (!GameSetting.Instance.Mute)
            Host.Current.Audio.Play(name);
    }
}
