/*
 * Listens for vibration events from its creation on and turns each into one or more keys for
 * VibratorManager, which looks up the pattern and decides whether the device is asked at all.
 * Types whose feel depends on a count or on the game mode have their own cases. The others go
 * through KeyOf, which names one fixed key or none. No state is kept here, so each event is
 * handled on its own.
 */
using Lumaret.Core;
using Lumaret.Platform;

namespace Lumaret.Presentation.Shared;

/// <summary>Turns what happens in the game into vibrations.</summary>
public sealed class VibratorEventTrigger : Component
{
    private const int MostLines = 5, LeastStreak = 3, MostStreak = 5;

    private static VibratorManager Vibrator => VibratorManager.Instance;

    protected override void OnCreate() => Listen<VibrationEvent>(OnVibration);

    private void OnVibration(object? sender, VibrationEvent happened)
    {
        int count = happened.TriggerTimes;
        switch (happened.TriggerType)
        {
            // In a journey the mode's own key is tried first, and a false result leads to the
            // shared one: three lines try "journey_combo3", then "combo3". A count outside 1 to 5
            // falls to the default case and stays silent.
            case VibrationTypeEnum.ClearCount when count is >= 1 and <= MostLines:
                if (GameEntry.GameMode != GameMode.Journey || !Vibrator.DoRibrator($"journey_combo{count}"))
                    Vibrator.DoRibrator($"combo{count}");
                break;
            // Streaks above 5 share the strongest key, so 7 gives "strike5", while a streak of 2
            // falls to the default case and gives nothing.
            case VibrationTypeEnum.ContinuousClear when count >= LeastStreak:
                Vibrator.DoRibrator($"strike{Math.Min(count, MostStreak)}");
                break;
            case VibrationTypeEnum.GetStar:
                Vibrator.DoRibrator("special_star_eliminate");
                Vibrator.DoRibrator("special_star");
                break;
            case VibrationTypeEnum.JourneyBirdCollect:
                Vibrator.DoRibrator("journey_mail_eliminate");
                // The count sets both the number of repetitions and the pause between them; 0
                // gives none.
                Vibrator.Repeat("journey_mail_collect", count);
                break;
            case VibrationTypeEnum.JourneyAppleCollect:
                Vibrator.DoRibrator("journey_apple_eliminate");
                Vibrator.Repeat("journey_apple_collect", count);
                break;
            case VibrationTypeEnum.JourneyRoundOver:
                if (!Vibrator.DoRibrator("journey_round_over"))
                    Vibrator.DoRibrator("round_over");
                break;
            default:
                // KeyOf returns null for types without a fixed key, which includes the counted
                // types whose guards above have failed.
                if (KeyOf(happened.TriggerType) is { } key)
                    Vibrator.DoRibrator(key);
                break;
        }
    }

    /// <summary>The key of what always vibrates in the same way.</summary>
    private static string? KeyOf(VibrationTypeEnum type) => type switch
    {
        VibrationTypeEnum.GetProgressBox => "special_getbox",
        VibrationTypeEnum.BonusEntranceDialogAtEnd => "bonus_popup",
        VibrationTypeEnum.NewRecord => "bestscore_ingame",
        VibrationTypeEnum.PickBlock => "pick_block",
        VibrationTypeEnum.PlaceBlockInBoard => "place_block_in_board",
        VibrationTypeEnum.BlockPutBack => "block_put_back",
        VibrationTypeEnum.PutInHolder => "put_in_holder",
        VibrationTypeEnum.EndClassicGame => "end_classic_game",
        VibrationTypeEnum.RoundOver => "round_over",
        VibrationTypeEnum.JourneyGemEliminate => "journey_gem_eliminate",
        VibrationTypeEnum.PrePareEliminate => "prepare_to_eliminate",
        VibrationTypeEnum.ButtonClick or VibrationTypeEnum.JourneyGemCollect or VibrationTypeEnum.BoosterDestroySingleBlock =>
            "general_button_click",
        _ => null,
    };
}
