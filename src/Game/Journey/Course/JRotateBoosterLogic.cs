/*
 * Logs a use of the rotate booster under the journey's own event name.
 */
using Lumaret.Features;
using Lumaret.Platform;

namespace Lumaret.Journey;

public sealed class JRotateBoosterLogic(JGameData data, RotateBoosterData boosterData) : RotateBoosterLogic(data, boosterData)
{
    protected override void ReportUse() => PlatformBridge.LogAppEvent("journey_rotate_use");
}
