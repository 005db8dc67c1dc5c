namespace Lumaret.Journey;

/// <summary>The player goes building.</summary>
public sealed class ShowIslandBuilderEvent : SignalEvent<ShowIslandBuilderEvent>;

public sealed class HideIslandBuilderEvent : SignalEvent<HideIslandBuilderEvent>;

/// <summary>The last building of an island stands. Whoever shows the feast says when it is over.</summary>
public sealed class IslandBuildCompleteEvent : GameEvent
{
    public Action CallBack { get; private set; } = static () => { };

    public static IslandBuildCompleteEvent Create(Action callBack)
    {
        var happened = Host.Current.Pool.Acquire<IslandBuildCompleteEvent>();
        happened.CallBack = callBack;
        return happened;
    }
}

/// <summary>After the feast there is another island to build.</summary>
public sealed class ChangeToNextIslandEvent : SignalEvent<ChangeToNextIslandEvent>;

/// <summary>After the last feast there is none yet.</summary>
public sealed class ShowComingSoonIslandEvent : SignalEvent<ShowComingSoonIslandEvent>;
