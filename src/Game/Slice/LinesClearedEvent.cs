/*
 * Carries the points of a clearing placement from Round.LayDown to Round.Celebrate.
 */
namespace Lumaret.Slice;

public sealed class LinesClearedEvent : GameEvent
{
    public int Points { get; set; }
}
