namespace Lumaret.Platform;

public enum HapticFeedbackConstants
{
    VIRTUAL_KEY = 1,
    CONFIRM = 2,
    LONG_PRESS = 3,
}

/// <summary>What the player notices around the game: sounds, vibration, pages that open elsewhere.</summary>
public static partial class PlatformBridge
{
    private const string StorePageKey = "Application.Rate.StorePage";

    private static ShortSounds Sounds => Host.Current.Single<ShortSounds>();

    /// <returns>The number to play it by, or -1 for no name.</returns>
    public static int loadSound(string? soundName) => string.IsNullOrEmpty(soundName) ? -1 : Sounds.Load(soundName);

    public static void playSound(int soundId, float volume) => Sounds.Play(soundId, volume);

    /// <summary>Background music begins with the first call.</summary>
    public static void isBGMMuted(bool mute) => Host.Current.Single<BackgroundMusic>().SwitchOff(mute);

    /// <summary>Whether the device can vibrate. A desktop cannot; tests pretend.</summary>
    public static bool GetSetVibratorBtnIsShow() => getConfigBoolean("Application.Vibration.IsThere", false);

    /// <param name="data">Times, with commas between them.</param>
    public static void doRibrator(string data, int repeat) => Reports.Add(ReportKind.Haptics, data, repeat);

    public static void doAmplitudeVibrator(string data, string amplitudes, int repeat) => Reports.Add(ReportKind.Haptics, $"{data}/{amplitudes}", repeat);

    public static void HapticFeedback(HapticFeedbackConstants feedback) => Reports.Add(ReportKind.Haptics, feedback.ToString());

    /// <summary>Shows a short message.</summary>
    public static void showToast(string toast) => GameEntry.UI.OpenUIForm(UIFormId.MsgTip, toast);

    /// <summary>Opens the game's page in the store, if it is sold in one.</summary>
    public static void gotoMarket() => Browser.Open(getConfigString(StorePageKey, ""));
}
