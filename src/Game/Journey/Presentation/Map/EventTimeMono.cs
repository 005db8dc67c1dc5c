/*
 * Writes the time left into the label once a second, reading the player's data afresh each turn so
 * that a changed start or duration shows at the next one.
 */
using Lumaret.Engine.Drawing;

namespace Lumaret.Journey.Presentation;

/// <summary>Tells how long the journey's event still lasts.</summary>
public sealed class EventTimeMono : Component
{
    public required Label TimeText { get; set; }

    protected override void OnEnable() => Run(Tell());

    private IEnumerator<Wait> Tell()
    {
        while (true)
        {
            var player = GlobalPlayerData.LTData;
            var left = player.EventStartTime.AddDays(player.EventDurationDays) - TimeTools.Now;
            // Once the event has ended the difference is negative, and zero is shown instead.
            TimeText.Text = TimeTools.UniversalSecondsToTimeStr(left > TimeSpan.Zero ? left : TimeSpan.Zero);
            yield return Wait.Seconds(1);
        }
    }
}
