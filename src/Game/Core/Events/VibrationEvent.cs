/*
 * Describes an occasion for a vibration by its kind and a count, in a pooled event. Create takes
 * the object and sets the kind, and SetTriggerTimes adds the count before the event is fired.
 */
namespace Lumaret.Core;

/// <summary>The numbers stand in tables of patterns.</summary>
public enum VibrationTypeEnum
{
    GameOverDialog = 0,
    ClearCount = 1,
    ContinuousClear = 2,
    GetStar = 3,
    GetProgressBox = 4,
    BonusEntranceDialogAtEnd = 5,
    NewRecord = 6,
    PickBlock = 7,
    PlaceBlockInBoard = 8,
    BlockPutBack = 9,
    PutInHolder = 10,
    ButtonClick = 11,
    EndClassicGame = 12,
    JourneyGemCollect = 13,
    JourneyBirdCollect = 14,
    JourneyAppleCollect = 15,
    RoundOver = 16,
    JourneyRoundOver = 17,
    BoosterDestroySingleBlock = 18,
    JourneyGemEliminate = 19,
    PrePareEliminate = 20,
}

/// <summary>Something that a player may feel.</summary>
public sealed class VibrationEvent : GameEvent
{
    public VibrationTypeEnum TriggerType { get; private set; }

    public int TriggerTimes { get; private set; }

    public static VibrationEvent Create(VibrationTypeEnum triggerType)
    {
        var happened = Host.Current.Pool.Acquire<VibrationEvent>();
        happened.TriggerType = triggerType;
        return happened;
    }

    /// <summary>
    /// Changes this event and returns it, so the call can follow Create directly:
    /// Create(VibrationTypeEnum.ClearCount).SetTriggerTimes(2) yields one event with kind 1 and
    /// count 2.
    /// </summary>
    public VibrationEvent SetTriggerTimes(int triggerTimes)
    {
        TriggerTimes = triggerTimes;
        return this;
    }
}
