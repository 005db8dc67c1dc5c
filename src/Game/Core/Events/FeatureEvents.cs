/*
 * Announces what happens to boosters and collectibles, so that features and views can react
 * without calling each other. An event with data is made by its Create method, which takes an
 * object from the host's pool and writes every property before handing it out. The setters are
 * private, so a receiver can only read. As a pooled object may still hold values from earlier use,
 * a property added to one of these events must be written in Create too. The signal events carry
 * nothing beyond their type.
 */
namespace Lumaret.Core;

/// <summary>The player owns more of a booster.</summary>
public sealed class BoosterGetEvent : GameEvent
{
    public BoosterType BoosterType { get; private set; }

    public BoosterGetFromType BoosterGetFromType { get; private set; }

    public int GetCount { get; private set; }

    public static BoosterGetEvent Create(BoosterType boosterType, BoosterGetFromType getFromType, int getCount)
    {
        var happened = Host.Current.Pool.Acquire<BoosterGetEvent>();
        (happened.BoosterType, happened.BoosterGetFromType, happened.GetCount) = (boosterType, getFromType, getCount);
        return happened;
    }
}

public sealed class BoosterUseEvent : GameEvent
{
    public BoosterType BoosterType { get; private set; }

    public static BoosterUseEvent Create(BoosterType boosterType)
    {
        var happened = Host.Current.Pool.Acquire<BoosterUseEvent>();
        happened.BoosterType = boosterType;
        return happened;
    }
}

/// <summary>A booster explains itself, on a slot of the tray where it needs one.</summary>
public sealed class BoosterGuidanceShowEvent : GameEvent
{
    public BoosterType BoosterType { get; private set; }

    public int UseBlockGroupIndex { get; private set; }

    /// <summary>
    /// A caller that names no slot gets 0, which a receiver cannot tell from a deliberate choice of
    /// the first slot.
    /// </summary>
    public static BoosterGuidanceShowEvent Create(BoosterType boosterType, int useBlockGroupIndex = 0)
    {
        var happened = Host.Current.Pool.Acquire<BoosterGuidanceShowEvent>();
        (happened.BoosterType, happened.UseBlockGroupIndex) = (boosterType, useBlockGroupIndex);
        return happened;
    }
}

public sealed class BoosterGuidanceHideEvent : SignalEvent<BoosterGuidanceHideEvent>;

public sealed class RotateBoosterSelectedEvent : SignalEvent<RotateBoosterSelectedEvent>;

public sealed class RotateBoosterUnSelectedEvent : SignalEvent<RotateBoosterUnSelectedEvent>;

/// <summary>A booster wants another tray.</summary>
public sealed class GameReGenBlockEvent : SignalEvent<GameReGenBlockEvent>;

/// <summary>Cleared lines held collectibles.</summary>
public sealed class CollectEffectShowEvent : GameEvent
{
    public IReadOnlyDictionary<ChessPositionData, int> CollectBlock { get; private set; } = new Dictionary<ChessPositionData, int>();

    /// <summary>0 to 1, on the way to the next reward.</summary>
    public float Progress { get; private set; }

    /// <summary>
    /// Stores the caller's dictionary itself, not a copy: entries that the caller adds or removes
    /// later change what receivers of this event see.
    /// </summary>
    public static CollectEffectShowEvent Create(IReadOnlyDictionary<ChessPositionData, int> collectBlock, float progress)
    {
        var happened = Host.Current.Pool.Acquire<CollectEffectShowEvent>();
        (happened.CollectBlock, happened.Progress) = (collectBlock, progress);
        return happened;
    }
}

public sealed class CollectProgressRefreshEvent : GameEvent
{
    public float Progress { get; private set; }

    /// <summary>
    /// Carries the progress alone, for when the display must follow without any collected blocks to
    /// show.
    /// </summary>
    public static CollectProgressRefreshEvent Create(float progress)
    {
        var happened = Host.Current.Pool.Acquire<CollectProgressRefreshEvent>();
        happened.Progress = progress;
        return happened;
    }
}
