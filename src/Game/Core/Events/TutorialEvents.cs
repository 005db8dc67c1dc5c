namespace Lumaret.Core;

/// <summary>The tutorial asks for a group to be dragged to a cell.</summary>
public sealed class GuidanceShowEvent : GameEvent
{
    /// <summary>The slot of the tray where the finger starts.</summary>
    public int FingerStartBlockGroupIndex { get; private set; }

    /// <summary>The cell for the group's origin.</summary>
    public ChessPositionData FingerEndBlockPos { get; private set; }

    public BlockGroupData BlockGroupData { get; private set; } = new();

    public int GuidanceType { get; private set; }

    public static GuidanceShowEvent Create(int slot, ChessPositionData cell, BlockGroupData group, int guidanceType)
    {
        var happened = Host.Current.Pool.Acquire<GuidanceShowEvent>();
        (happened.FingerStartBlockGroupIndex, happened.FingerEndBlockPos) = (slot, cell);
        (happened.BlockGroupData, happened.GuidanceType) = (group, guidanceType);
        return happened;
    }
}

public sealed class GuidanceCompleteEvent : SignalEvent<GuidanceCompleteEvent>;

/// <summary>The player does not want the tutorial.</summary>
public sealed class GuidanceSkipEvent : SignalEvent<GuidanceSkipEvent>;

public enum TutorialStep
{
    Begun,
    Solved,

    /// <summary>Finished or skipped.</summary>
    Over,
}

/// <summary>How far the player has come in the tutorial.</summary>
public sealed class TutorialStepEvent : GameEvent
{
    public TutorialStep Step { get; private set; }

    public int Level { get; private set; }

    /// <summary>Whether the last placement of a solved level has cleared something.</summary>
    public bool HasCleared { get; private set; }

    /// <summary>What the player is told; it can be empty.</summary>
    public string Words { get; private set; } = "";

    public static TutorialStepEvent Create(TutorialStep step, int level, bool hasCleared, string words)
    {
        var happened = Host.Current.Pool.Acquire<TutorialStepEvent>();
        happened.Step = step;
        happened.Level = level;
        happened.HasCleared = hasCleared;
        happened.Words = words;
        return happened;
    }
}
