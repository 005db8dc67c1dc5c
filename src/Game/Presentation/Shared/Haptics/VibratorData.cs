namespace Lumaret.Presentation.Shared;

/// <summary>How one vibration feels.</summary>
/// <param name="Values">In ms, or pairs of a feedback and a pause; the device's way decides.</param>
/// <param name="Repeat">Handed to the device; <see cref="ByAmplitude"/> asks for the pattern with strengths.</param>
/// <param name="MultipleVibrationDelay">Pairs: up to so many repetitions, so many ms lie between two.</param>
public sealed record VibratorData(IReadOnlyList<int> Values, int Repeat, IReadOnlyList<int> MultipleVibrationDelay)
{
    public const int ByAmplitude = -2;

    private const int AnyCount = 100;

    public static VibratorData Read(JsonTree entry) => new(
        LitJsonTool.GetIntArrayValue(entry, "mode"),
        LitJsonTool.GetIntValue(entry, "repeat", ByAmplitude),
        entry["multiple_vibration_delay"] is { Kind: JsonKind.Int }
            ? [AnyCount, LitJsonTool.GetIntValue(entry, "multiple_vibration_delay", 0)]
            : LitJsonTool.GetIntArrayValue(entry, "multiple_vibration_delay"));

    /// <summary>The ms between two repetitions when there are so many.</summary>
    public int GetDelay(int count)
    {
        for (int i = 0; i + 1 < MultipleVibrationDelay.Count; i += 2)
            if (MultipleVibrationDelay[i] >= count)
                return MultipleVibrationDelay[i + 1];
        return MultipleVibrationDelay.Count > 0 ? MultipleVibrationDelay[^1] : 0;
    }
}
