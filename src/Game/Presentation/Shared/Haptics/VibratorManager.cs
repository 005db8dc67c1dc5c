/*
 * Keeps the table of vibration patterns and plays one by key in the way the table's mode and the
 * pattern's repeat value choose. On its creation it refreshes setting and table, then adds the
 * VibratorEventTrigger that feeds it keys. The start of a round refreshes both again while the
 * outside switch is on. DoRibrator is the one gate to the device, and Repeat goes through it too.
 */
using Lumaret.Core;
using Lumaret.Platform;

namespace Lumaret.Presentation.Shared;

/// <summary>Lets the device vibrate, if it can and the player likes it.</summary>
public sealed class VibratorManager : MonoSingleton<VibratorManager>, IRoundCompanion
{
    private readonly RemoteSettings<VibratorTable> table = new("vibration_android", VibratorTable.Read, VibratorTopicData.DefaultShakeControl);

    /// <summary>A round begins. Settings from outside count while their switch is on.</summary>
    public void RefreshVibratorData()
    {
        if (VibratorTopicData.GetVibratorSwitch())
            Refresh(isOn: true);
    }

    void IRoundCompanion.OnRoundStart(bool isNew) => RefreshVibratorData();

    /// <returns>Whether the device was asked to vibrate.</returns>
    public bool DoRibrator(string key)
    {
        // The values are read in pairs, so an odd count would make GiveFeedback read past the end;
        // such a pattern is refused like an unknown key.
        if (!GameSetting.Instance.VibratorSwitch || !PlatformBridge.GetSetVibratorBtnIsShow()
            || !table.Value.Patterns.TryGetValue(key, out var pattern) || pattern.Values.Count == 0 || pattern.Values.Count % 2 != 0)
            return false;
        if (table.Value.Mode == "haptics")
            Run(GiveFeedback(pattern.Values));
        else if (pattern.Repeat == VibratorData.ByAmplitude)
            PlatformBridge.doAmplitudeVibrator(EverySecond(pattern, 0), EverySecond(pattern, 1), repeat: -1);
        else
            PlatformBridge.doRibrator(string.Join(',', pattern.Values), pattern.Repeat);
        return true;
    }

    /// <summary>Lets a vibration come several times.</summary>
    public void Repeat(string key, int count)
    {
        Run(Steps());

        IEnumerator<Wait> Steps()
        {
            // The pause is looked up once for the whole series: with delays [3, 200, 10, 100] and
            // a count of 5, the first bound that reaches 5 is 10, so 0.1 s. An unknown key gives
            // 0.
            float seconds = (table.Value.Patterns.GetValueOrDefault(key)?.GetDelay(count) ?? 0) / 1000f;
            for (int i = 0; i < count; i++)
            {
                // The gate is asked anew each time, so switching vibration off midway silences the
                // rest. The pause runs from the start of a repetition, not from its end.
                DoRibrator(key);
                yield return Wait.Seconds(Math.Max(seconds, 0));
            }
        }
    }

    protected override void OnSingletonInit()
    {
        Refresh(VibratorTopicData.GetVibratorSwitch());
        Object.Add<VibratorEventTrigger>();
    }

    private void Refresh(bool isOn)
    {
        var player = GlobalGameData.Instance;
        // Once the first-entry flag is cleared and the player has used the switch, their choice is
        // no longer overwritten; the table is refreshed regardless.
        if (player.FirstvibratorEnterGame || !player.IsClickVibratorSwitch)
            GameSetting.Instance.VibratorSwitch = isOn;
        player.FirstvibratorEnterGame = false;
        table.Refresh(VibratorTopicData.GetShakeControlData());
    }

    /// <param name="pattern">Pairs: a feedback, or 0 for none, and the ms until the next.</param>
    private static IEnumerator<Wait> GiveFeedback(IReadOnlyList<int> pattern)
    {
        for (int i = 0; i < pattern.Count; i += 2)
        {
            if (pattern[i] > 0)
                PlatformBridge.HapticFeedback((HapticFeedbackConstants)pattern[i]);
            yield return Wait.Seconds(Math.Max(pattern[i + 1], 0) / 1000f);
        }
    }

    /// <summary>
    /// Splits the pairs into two lists: 10, 20, 30, 40 gives "10,30" for first 0 and "20,40" for
    /// first 1.
    /// </summary>
    private static string EverySecond(VibratorData pattern, int first) => string.Join(',', pattern.Values.Where((_, i) => i % 2 == first));
}
