/*
 * Reads each switch through Kept, which is given its default, and writes it through Keep.
 */
namespace Lumaret.Foundation;

/// <summary>The player's three switches.</summary>
public sealed class GameSetting : SingletonPrefsData<GameSetting>
{
    public bool BgMusic { get => Kept(true); set => Keep(value); }

    /// <summary>Whether sound effects are off.</summary>
    public bool Mute { get => Kept(false); set => Keep(value); }

    /// <summary>
    /// Getter and setter must pass the same name.
    /// </summary>
    public bool VibratorSwitch { get => Kept(true, "Vibrator"); set => Keep(value, "Vibrator"); }

    public override string GetModuleKey() => "Lumaret.GameSetting";
}
