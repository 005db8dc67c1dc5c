/*
 * Signals without data of their own, so the type alone tells listeners what is meant; each Create
 * takes its instance from the pool of the current host, which must exist by then.
 */
namespace Lumaret.Journey.Presentation;

public sealed class ShowHomePageEvent : GameEvent
{
    public static ShowHomePageEvent Create() => Host.Current.Pool.Acquire<ShowHomePageEvent>();
}

public sealed class HideHomePageEvent : GameEvent
{
    public static HideHomePageEvent Create() => Host.Current.Pool.Acquire<HideHomePageEvent>();
}

public sealed class ShowIslandEvent : GameEvent
{
    public static ShowIslandEvent Create() => Host.Current.Pool.Acquire<ShowIslandEvent>();
}

public sealed class HideIslandEvent : GameEvent
{
    public static HideIslandEvent Create() => Host.Current.Pool.Acquire<HideIslandEvent>();
}
